namespace QN.Core.Utils;

/// <summary>Lets nothing through.</summary>
public sealed class ConsoleLogger : ILogger
{
    public void Trace(int tag, string message) { }

    public void TraceWarning(int tag, string message) { }

    public void TraceError(int tag, string message) { }

    public void TraceFormat(int tag, string format, params object?[] arguments) { }

    public void TraceWarningFormat(int tag, string format, params object?[] arguments) { }

    public void TraceErrorFormat(int tag, string format, params object?[] arguments) { }
}
