namespace Tillory.Engine;

/// <summary>
/// The one world of this process. A host steps it once a frame; everything in it runs on the host's thread, in the order of <see cref="Step"/>.
/// </summary>
public static class World
{
    /// <summary>The longest that a program which ends waits for others. Milliseconds.</summary>
    private const int LastMoment = 2000;

    /// <summary>Whoever keeps something of a world in a static forgets it here.</summary>
    public static event Action? Cleared;

    /// <summary>Starts with an empty world; whatever an earlier one left behind is gone.</summary>
    public static void Start() => Reset();

    /// <summary>One frame, up to drawing. <paramref name="seconds"/> have passed since the last one.</summary>
    public static void Step(float seconds)
    {
        using MainThread.Scope scope = MainThread.Enter();
        Time.Advance(seconds);
        Audio.Advance(seconds);
        Scenes.OpenPending();
        Pointer.BeginFrame();
        Keys.BeginFrame();
        EventSystem.Run();
        Hooks.EarlyUpdate();
        Hooks.Update();
        MainThread.Run();
        FrameWait.Run();
        Routine.Run();
        Motions.Run();
        Hooks.Animate();
        Hooks.LateUpdate();
        Camera.TellChanges();
        Canvas.FitAll();
        Layouts.Settle();
    }

    /// <summary>Lists what all cameras see. The list is ready to be shown afterwards.</summary>
    public static void Draw(DrawList list)
    {
        using MainThread.Scope scope = MainThread.Enter();
        list.Clear();
        Camera.DrawAll(list);
        Gui.DrawAll(list);
        list.Finish();
    }

    /// <summary>What is left to do after drawing.</summary>
    public static void EndFrame()
    {
        using MainThread.Scope scope = MainThread.Enter();
        PromiseBase.ReportFaults();
        Screen.FinishCaptures();
        Graveyard.Empty();
    }

    /// <summary>The program ends: the game saves, then every object is destroyed.</summary>
    public static void Quit()
    {
        using MainThread.Scope scope = MainThread.Enter();
        App.TellQuitting();
        if (App.HasLastWork) FinishLastWork();
        Reset();
    }

    /// <summary>Awaited tasks go on, and nothing else: the game stands still, and nobody sees or hears it.</summary>
    private static void FinishLastWork()
    {
        Audio.Reset();
        for (long end = Environment.TickCount64 + LastMoment; App.HasLastWork && Environment.TickCount64 < end; Thread.Sleep(1))
        {
            Time.Advance(0);
            MainThread.Run();
            FrameWait.Run();
            Routine.Run();
        }
    }

    private static void Reset()
    {
        Scenes.Reset();
        Hooks.Reset();
        Audio.Reset();
        DrawOrder.Reset();
        Camera.Reset();
        Layouts.Reset();
        Gui.Reset();
        Canvas.Reset();
        Screen.Reset();
        EventSystem.Reset();
        Button.Reset();
        Colliders.Reset();
        Pointer.Reset();
        Keys.Reset();
        Clipboard.Host = null;
        Links.Opener = null;
        Graveyard.Reset();
        Assets.Close();
        Fonts.Reset();
        FrameWait.Reset();
        Routine.Reset();
        PromiseBase.Reset();
        Motions.Reset();
        MainThread.Reset();
        App.Reset();
        Time.Reset();
        Chance.Reset();
        Report.Reset();
        Cleared?.Invoke();
    }
}
