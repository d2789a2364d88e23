namespace QN.Utils.Logger;

/// <summary>An extended logger that keeps nothing.</summary>
public sealed class EmptyLogger : IExtendedLogger
{
    public void TraceMessage(TraceType type, string message) { }

    public void TraceException(Exception exception, bool important) { }
}
