namespace QN.Core.Utils;

/// <summary>Lets only errors through to the log.</summary>
public sealed class EngineConsoleLogger : ILogger
{
    public void Trace(int tag, string message) { }

    public void TraceWarning(int tag, string message) { }

    public void TraceError(int tag, string message) => Log.TraceError(tag, message);

    public void TraceFormat(int tag, string format, params object?[] arguments) { }

    public void TraceWarningFormat(int tag, string format, params object?[] arguments) { }

    public void TraceErrorFormat(int tag, string format, params object?[] arguments) => Log.TraceErrorFormat(tag, format, arguments);
}
