namespace QN.Utils;

/// <summary>Passes every record on to several loggers, in their order.</summary>
public sealed class CrashLogger(params IExtendedLogger[] loggers) : IExtendedLogger
{
    public void TraceMessage(TraceType type, string message)
    {
        foreach (IExtendedLogger logger in loggers) logger.TraceMessage(type, message);
    }

    public void TraceException(Exception exception, bool important)
    {
        foreach (IExtendedLogger logger in loggers) logger.TraceException(exception, important);
    }

    /// <summary>The first logger of a type, or null.</summary>
    public T? GetLogger<T>() where T : class => loggers.OfType<T>().FirstOrDefault();
}
