namespace QN.Utils;

/// <summary>The base of results that have more to tell than a value.</summary>
public abstract class CustomResult(bool success, Exception? exception)
{
    public bool Success { get; } = success;

    public Exception? Exception { get; } = exception;
}
