using System.Diagnostics.CodeAnalysis;

namespace QN.Utils;

/// <summary>The outcome of something that has no value: done, or the error that was met.</summary>
public readonly struct EmptyResult
{
    private EmptyResult(Exception exception) => Exception = exception;

    public Exception? Exception { get; }

    [MemberNotNullWhen(false, nameof(Exception))]
    public bool Success => Exception == null;

    public static EmptyResult Ok() => default;

    public static EmptyResult Of(Exception exception) => new(exception);
}
