namespace Tillory.Engine;

/// <summary>What happens to the program as a whole. The host tells, the game listens.</summary>
public static class App
{
    /// <summary>True when the window is minimised, false when it is back.</summary>
    public static event Action<bool>? Paused;

    public static event Action<bool>? FocusChanged;

    private static readonly List<Task> LastWork = [];

    /// <summary>The last chance to save: synchronous work is finished before the program ends, and a moment is left for <see cref="Finish"/>.</summary>
    public static event Action? Quitting;

    public static bool IsPaused { get; private set; }

    public static bool HasFocus { get; private set; } = true;

    /// <summary>Set when the program is to end; the host closes after the current frame.</summary>
    public static bool WantsToQuit { get; private set; }

    internal static bool HasLastWork => LastWork.Exists(static work => !work.IsCompleted);

    public static void Quit() => WantsToQuit = true;

    /// <summary>While the program ends: it waits for this work, at most two seconds.</summary>
    public static void Finish(Task work) => LastWork.Add(work);

    public static void SetPaused(bool paused)
    {
        if (IsPaused == paused) return;
        IsPaused = paused;
        Tell(Paused, paused);
    }

    public static void SetFocus(bool focus)
    {
        if (HasFocus == focus) return;
        HasFocus = focus;
        Tell(FocusChanged, focus);
    }

    internal static void TellQuitting()
    {
        foreach (Delegate listener in Quitting?.GetInvocationList() ?? []) Guard((Action)listener);
    }

    internal static void Reset()
    {
        Paused = null;
        FocusChanged = null;
        Quitting = null;
        LastWork.Clear();
        IsPaused = WantsToQuit = false;
        HasFocus = true;
    }

    private static void Tell(Action<bool>? listeners, bool value)
    {
        foreach (Delegate listener in listeners?.GetInvocationList() ?? []) Guard(() => ((Action<bool>)listener)(value));
    }

    // One listener's failure must not cost the others their chance to save.
    private static void Guard(Action action)
    {
        try
        {
            action();
        }
        catch (Exception exception)
        {
            Report.Exception(exception, action.Target);
        }
    }
}
