namespace Tillory.Engine;

/// <summary>Where the engine layer tells of what went wrong. Nothing reported here stops the frame.</summary>
public static class Report
{
    private static readonly HashSet<string> Told = [];

    /// <summary>Gets every exception that a hook, step, task or callback let escape, with the object it came from.</summary>
    public static event Action<Exception, object?>? ExceptionThrown;

    /// <summary>Gets every error that is no exception: a missing asset, a reference that leads nowhere.</summary>
    public static event Action<string>? ErrorFound;

    public static void Exception(Exception exception, object? source = null)
    {
        if (ExceptionThrown is { } listeners) listeners(exception, source);
        else EngineConsole.WriteException(exception, source as EngineObject);
    }

    public static void Error(string message)
    {
        if (ErrorFound is { } listeners) listeners(message);
        else EngineConsole.WriteError(message);
    }

    /// <summary>For faults that would come back every frame.</summary>
    public static void ErrorOnce(string message)
    {
        lock (Told)
        {
            if (!Told.Add(message)) return;
        }
        Error(message);
    }

    internal static void Reset()
    {
        ExceptionThrown = null;
        ErrorFound = null;
        lock (Told) Told.Clear();
    }
}
