using Tillory.Autotest;

namespace Tillory.Playtester;

/// <summary>The game without a window, testing itself. It goes as fast as this machine lets it, and tells a server how its levels went.</summary>
public sealed class SelfPlayingGame : IDisposable
{
    private const float FrameTime = 1 / 30f;
    private const int Farewell = 1000;

    private readonly string _data = Directory.CreateTempSubdirectory("autotest").FullName;
    private readonly Headless _game;

    /// <param name="server">The address of who hears of the test.</param>
    public SelfPlayingGame(string server)
    {
        File.WriteAllText(Path.Combine(_data, "save.xml"), """<root client="35000017" version="25"><comics shown="true"/><progress farm="America" level="1"/></root>""");
        Environment.SetEnvironmentVariable("TILLORY_" + nameof(ConfigSettings.TestBackendAddress), server);
        _game = Campaign.OpenGame(_data, new PlayerClock());
        Configs.SetBuildType(BuildType.DEV);
        Scenes.Load("EntryPoint");
        RunUntil(static () => FarmContext.Instance is { LoadingService.IsActive: false } && Scenes.Find<MainMenuStarter>() != null);
    }

    /// <summary>Seconds that levels have lasted, on their own clocks.</summary>
    public double LevelTime { get; private set; }

    public void Dispose()
    {
        _game.Dispose();
        Directory.Delete(_data, true);
    }

    /// <summary>Begins a test, and lets the game go on until it has ended.</summary>
    public void Play()
    {
        MainThread.Post(static () => AutotestManager.Create()?.StartAutotest());
        _game.Step();
        RunUntil(static () => !AutotestManager.IsInstanceExists);
        // The last words are still on their way.
        for (long end = Environment.TickCount64 + Farewell; Environment.TickCount64 < end; Thread.Yield()) _game.Step(1, FrameTime);
    }

    public void RunUntil(Func<bool> isDone)
    {
        while (!isDone())
        {
            _game.Step(1, FrameTime);
            if (FarmContext.Instance.LoadingService.IsActive) Thread.Yield();
            else if (Scenes.Find<FarmStarter>()?.Level is { FarmManager.IsLevelActive: true } level) LevelTime += level.PauseManager.CurDeltaTime;
        }
    }
}
