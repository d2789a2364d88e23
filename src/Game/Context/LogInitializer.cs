using QN.Init;

namespace Tillory.Context;

/// <summary>Lets libraries that do not know the game's log report their errors to it. What else they say is of no use to the game.</summary>
public static class LogInitializer
{
    public static LogExceptionCallback LogExceptionCallback { get; } = static exception => Log.TraceException(exception);

    public static LogCallback LogCallback(int tag) => (type, message) =>
    {
        if (type == TraceType.Error) Log.TraceError(tag, message);
    };

    public static LogFormatCallback LogFormatCallback(int tag) => (type, format, arguments) =>
    {
        if (type == TraceType.Error) Log.TraceErrorFormat(tag, format, arguments);
    };
}
