namespace Tillory.Common;

/// <summary>Somebody wanted to play a sound that is not there. Logged, never thrown.</summary>
public sealed class ClipNullException(string message) : Exception(message);
