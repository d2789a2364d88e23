namespace QN.Utils.Logger;

/// <summary>Writes nothing.</summary>
public sealed class EmptyTraceHandler : ITraceHandler
{
    public void Init() { }

    public void Trace(int tag, TraceType type, string message) { }

    public void Trace(int tag, TraceType type, EngineObject? context, string message) { }

    public void TraceException(Exception exception, bool important) { }
}
