/*
 * Carries either a value or an exception, and the absence of an exception alone decides which. A
 * default instance therefore counts as a success that holds the default value.
 */
using System.Diagnostics.CodeAnalysis;

namespace QN.Utils;

/// <summary>A value, or the error that was met instead.</summary>
public readonly struct Result<T>
{
    private Result(T? value, Exception? exception)
    {
        Value = value;
        Exception = exception;
    }

    public T? Value { get; }

    public Exception? Exception { get; }

    /// <summary>
    /// Tells the compiler which property is not null after a check of Success, so that
    /// ValueOrDefault needs no further test.
    /// </summary>
    [MemberNotNullWhen(false, nameof(Exception))]
    [MemberNotNullWhen(true, nameof(Value))]
    public bool Success => Exception == null;

    public static Result<T> Of(T value) => new(value, null);

    public static Result<T> Of(Exception exception) => new(default, exception);

    public T ValueOrDefault(T defaultValue) => Success ? Value : defaultValue;
}
