using System.Diagnostics;
using System.Globalization;
using Tillory.Service.Loading;

/// <summary>
/// Runs inside the real program, where the runtime starts it before the program itself. So the game needs nothing for its own measuring,
/// and one build can be measured beside another.
/// </summary>
internal static class StartupHook
{
    private const int Levels = 10;

    private static double _longest;

    public static void Initialize() => new Thread(AwaitFirstFrame) { IsBackground = true }.Start();

    private static void AwaitFirstFrame()
    {
        while (!AppDomain.CurrentDomain.GetAssemblies().Any(static assembly => assembly.GetName().Name == "Tillory.Game") || !IsRunning()) Thread.Sleep(5);
        MainThread.Post(static () =>
        {
            WatchFrames().Forget();
            MeasureAndQuit().Forget();
        });
    }

    private static bool IsRunning() => Time.Frame > 0;

    private static async Task WatchFrames()
    {
        while (true)
        {
            long start = Stopwatch.GetTimestamp();
            await Frames.Next();
            _longest = Math.Max(_longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
    }

    private static async Task MeasureAndQuit()
    {
        try
        {
            await Measure();
        }
        finally
        {
            App.Quit();
        }
    }

    /// <summary>Goes through the game as a player would: the menu, a level, and back.</summary>
    private static async Task Measure()
    {
        await Frames.Until(CanStartLevel);
        Tell("ms until a level can be started", (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds);
        await Rest("in the menu");
        await Press("PlayButton", "NextLevel/Play");
        Tell("ms of the longest frame with the first window", _longest);
        for (int i = 1; i <= Levels; i++)
        {
            if (i > 1) await Press("PlayButton", "NextLevel/Play");
            await Press("NextLevel/Play", "HideButton");
            await Loaded();
            if (i == 1) await Rest("in a level");
            FarmContext.Instance.LoadingService.LoadMainMenu(AfterLevelLoadingPayload.FromLevel(new LevelId("America", 20), false, false, false));
            await Frames.Until(CanStartLevel);
        }
        await Rest($"after {Levels} levels");
    }

    private static bool CanStartLevel() => FarmContext.Instance is { LoadingService.IsActive: false } && Scenes.FindAll("PlayButton").Count > 0;

    private static async Task Loaded() => await Frames.Until(static () => !FarmContext.Instance.LoadingService.IsActive);

    /// <summary>Tells the longest of the frames that follow a loading screen, and then what lies in memory.</summary>
    private static async Task Rest(string where)
    {
        _longest = 0;
        await Frames.Delay(3);
        Tell($"ms of the longest frame after the loading screen, {where}", _longest);
        await Frames.Delay(5);
        using Process self = Process.GetCurrentProcess();
        Tell($"MB, {where}", self.WorkingSet64 / 1e6);
    }

    private static async Task Press(string name, string next)
    {
        // Events open windows by themselves, one after the other, on some days of the year.
        while (name == "PlayButton" && FarmContext.Instance.WindowManager.HasWindows)
        {
            FarmContext.Instance.WindowManager.HideAllWindows(force: true);
            await Frames.Delay(1);
        }
        // Looking for it takes a moment too.
        Node button = EventSystem.ObjectAt(Headless.PointOn(name))!;
        await Frames.Next();
        _longest = 0;
        EventSystem.Click(button);
        await Frames.Delay(1);
        double longest = _longest;
        await Frames.Until(() => Scenes.FindAll(next).Count > 0);
        _longest = longest;
    }

    private static void Tell(string what, double value) => Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"measured = {what} = {value:0.0}"));
}
