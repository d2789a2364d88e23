namespace Tillory.Core.Controller;

public readonly record struct FacebookLoginResult(bool IsCancelled, string Error, string RawResult);
