namespace QN.Utils.Logger;

/// <summary>Hands each record to several handlers, in their order.</summary>
public sealed class CompositeTraceHandler(params ITraceHandler[] handlers) : ITraceHandler
{
    private readonly ITraceHandler[] _handlers = [.. handlers];

    public void Init()
    {
        foreach (ITraceHandler handler in _handlers) handler.Init();
    }

    public void Trace(int tag, TraceType type, string message)
    {
        foreach (ITraceHandler handler in _handlers) handler.Trace(tag, type, message);
    }

    public void Trace(int tag, TraceType type, EngineObject? context, string message)
    {
        foreach (ITraceHandler handler in _handlers) handler.Trace(tag, type, context, message);
    }

    public void TraceException(Exception exception, bool important)
    {
        foreach (ITraceHandler handler in _handlers) handler.TraceException(exception, important);
    }

    public override string ToString() => $"[{string.Join<ITraceHandler>(", ", _handlers)}]";
}
