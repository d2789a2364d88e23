using System.Diagnostics;

namespace QN.Utils;

/// <summary>
/// The base of these libraries' errors. Many are logged without ever being thrown, so each remembers where it was made.
/// </summary>
public class WrapperException : Exception
{
    private readonly string _entryStackTrace = GetEntryStackTrace();

    public WrapperException(string? message) : base(message) { }

    public WrapperException(string? message, Exception? innerException) : base(message, innerException) { }

    private WrapperException(Exception innerException)
        : this($"Exception of type '{innerException.GetType().Name}' with missing stacktrace (trace frames recorded).", innerException) { }

    public override string? StackTrace => base.StackTrace is { Length: > 0 } thrown ? thrown : _entryStackTrace;

    /// <summary>Gives an exception that was never thrown the place where it is reported.</summary>
    public static WrapperException Wrap(Exception exception) => new(exception);

    private static string GetEntryStackTrace()
    {
        StackFrame[] frames = new StackTrace(fNeedFileInfo: true).GetFrames();
        return new StackTrace(frames.SkipWhile(IsOwnFrame)).ToString().TrimEnd();
    }

    // The constructors, and the logger when it is the one who wraps: neither says where the trouble began.
    private static bool IsOwnFrame(StackFrame frame) =>
        frame.GetMethod()?.DeclaringType is { } type && (type.IsAssignableTo(typeof(Exception)) || type.Namespace == typeof(Logger.Log).Namespace);
}
