using System.Diagnostics;

namespace Tillory.Playtester;

/// <summary>The game without a window, testing itself. It goes as fast as this machine lets it, and tells a server how its levels went.</summary>
public sealed class SelfPlayingGame : IDisposable
{
    private const float FrameTime = 1 / 30f;
    private const int Farewell = 1000;
    private static readonly TimeSpan LongestStart = TimeSpan.FromMinutes(2);
    private const string AddressSetting = "TILLORY_" + nameof(ConfigSettings.TestBackendAddress);

    private readonly Headless _game;

    public SelfPlayingGame()
    {
        File.WriteAllText(Path.Combine(Data, "save.xml"),
            """<root client="35000017" version="25"><comics shown="true"/><progress farm="America" level="1"/></root>""");
        _game = Campaign.OpenGame(Data, new PlayerClock());
        Configs.SetBuildType(BuildType.DEV);
        Scenes.Load("EntryPoint");
        RunUntil("The menu", LongestStart, static () => FarmContext.Instance is { LoadingService.IsActive: false } && Scenes.Find<MainMenuStarter>() != null);
    }

    /// <summary>Seconds that levels have lasted, on their own clocks.</summary>
    public double LevelTime { get; private set; }

    /// <summary>Where the player's saves lie.</summary>
    public string Data { get; } = Directory.CreateTempSubdirectory("autotest").FullName;

    public void Dispose()
    {
        _game.Dispose();
        Environment.SetEnvironmentVariable(AddressSetting, null);
        Directory.Delete(Data, true);
    }

    /// <summary>The level that is being played is the last one. May be called from anywhere.</summary>
    public static void Stop() => MainThread.Post(static () => AutotestManager.Instance?.StopAutotest());

    /// <summary>Begins a test, and lets the game go on until it has ended.</summary>
    /// <param name="server">The address of whoever hears of it. Empty for nobody.</param>
    /// <param name="limit">How long it may last on this machine. Endless for a test of any length.</param>
    public void Play(string server, TimeSpan limit)
    {
        Environment.SetEnvironmentVariable(AddressSetting, server);
        Configs.SetBuildType(BuildType.DEV);
        MainThread.Post(static () => AutotestManager.Create()?.StartAutotest());
        _game.Step();
        RunUntil("The end of the test", limit, static () => !AutotestManager.IsInstanceExists);
        // The last words are still on their way.
        for (long end = Environment.TickCount64 + Farewell; Environment.TickCount64 < end; Thread.Yield()) _game.Step(1, FrameTime);
    }

    private void RunUntil(string what, TimeSpan limit, Func<bool> isDone)
    {
        var watch = Stopwatch.StartNew();
        while (!isDone())
        {
            if (limit != Timeout.InfiniteTimeSpan && watch.Elapsed > limit)
                throw new TimeoutException($"{what} did not come within {limit.TotalMinutes} minutes. The game is in {Scenes.Active.Name}.");
            _game.Step(1, FrameTime);
            if (FarmContext.Instance.LoadingService.IsActive) Thread.Yield();
            else if (Scenes.Find<FarmStarter>()?.Level is { FarmManager.IsLevelActive: true } level) LevelTime += level.PauseManager.CurDeltaTime;
        }
    }
}
