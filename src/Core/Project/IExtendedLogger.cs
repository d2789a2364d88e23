namespace QN.Utils.Logger;

/// <summary>The project's own logger: gets every record and exception that the console gets, on the thread that logs.</summary>
public interface IExtendedLogger
{
    void TraceMessage(TraceType type, string message);

    void TraceException(Exception exception, bool important);
}
