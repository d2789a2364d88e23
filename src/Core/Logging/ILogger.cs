namespace QN.Core.Utils;

/// <summary>The little of the log that the config serializer needs.</summary>
public interface ILogger
{
    void Trace(int tag, string message);
    void TraceWarning(int tag, string message);
    void TraceError(int tag, string message);
    void TraceFormat(int tag, string format, params object?[] arguments);
    void TraceWarningFormat(int tag, string format, params object?[] arguments);
    void TraceErrorFormat(int tag, string format, params object?[] arguments);
}
