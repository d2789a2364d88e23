namespace QN.Utils;

/// <summary>Passes every record on to several loggers, in their order. Others may join while any thread logs.</summary>
public sealed class CrashLogger(params IExtendedLogger[] loggers) : IExtendedLogger
{
    private volatile IExtendedLogger[] _loggers = [.. loggers];

    public void Add(IExtendedLogger logger)
    {
        lock (this) _loggers = [.. _loggers, logger];
    }

    public void Remove(IExtendedLogger logger)
    {
        lock (this) _loggers = [.. _loggers.Where(known => known != logger)];
    }

    public void TraceMessage(TraceType type, string message)
    {
        foreach (IExtendedLogger logger in _loggers) logger.TraceMessage(type, message);
    }

    public void TraceException(Exception exception, bool important)
    {
        foreach (IExtendedLogger logger in _loggers) logger.TraceException(exception, important);
    }

    /// <summary>The first logger of a type, or null.</summary>
    public T? GetLogger<T>() where T : class => _loggers.OfType<T>().FirstOrDefault();
}
