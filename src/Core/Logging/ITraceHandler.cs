namespace QN.Utils.Logger;

/// <summary>Writes the records that have passed the filter. Called on the thread that logs.</summary>
public interface ITraceHandler
{
    void Init();

    void Trace(int tag, TraceType type, string message);

    /// <param name="context">The scene object that the record is about.</param>
    void Trace(int tag, TraceType type, EngineObject? context, string message);

    /// <param name="important">Recorded by the crash reporter even when it takes only what is important.</param>
    void TraceException(Exception exception, bool important);
}
