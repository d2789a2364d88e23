namespace QN.Utils.Logger;

/// <summary>Writes to the engine's console and passes everything on to the project's own logger.</summary>
public sealed class EngineConsoleTraceHandler(LogTagUtility tags, IExtendedLogger? extendedLogger) : ITraceHandler
{
    public void Init() { }

    public void Trace(int tag, TraceType type, string message) => Trace(tag, type, null, message);

    public void Trace(int tag, TraceType type, EngineObject? context, string message)
    {
        if (tag == LogTag.System) return;
        EngineConsole.Write((ConsoleKind)type, tags.GetName(tag), message, context.Alive());
        extendedLogger?.TraceMessage(type, message);
    }

    public void TraceException(Exception exception, bool important)
    {
        if (string.IsNullOrEmpty(exception.StackTrace)) exception = WrapperException.Wrap(exception);
        EngineConsole.WriteException(exception);
        extendedLogger?.TraceException(exception, important);
    }

    public override string ToString() => "Console";
}
