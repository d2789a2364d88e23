namespace Tillory.Tests.Gameplay;

/// <summary>How a level begins, stands still and ends, whatever comes between.</summary>
public sealed class SessionTests : KitchenTest
{
    private const string TwoSeconds = $"<level timer='true' time='2s' spawn='9h' wait='9h'><target type='Points' count='1'/>{Orders}</level>";

    [Fact]
    public void A_level_has_one_result()
    {
        Open(TwoSeconds);
        Step();
        var results = new List<bool>();
        EventManager.Subscribe<LevelFinished>(this, finished => results.Add(finished.LevelWon));
        Level.FarmManager.AddPoints(1);
        Step(.1f, 22);
        Level.FarmManager.LoseLevel(LevelLimitType.None, preemptively: true);
        Level.FarmManager.TryUseLoseBooster(LevelLimitType.None, fromAdvertisement: false);
        Step(.1f, 20);
        Assert.Equal([true], results);
        Assert.Equal(["win"], Windows.Opened);
        Assert.False(Level.FarmManager.IsLevelActive);
    }

    /// <summary>The back key and the pause button ask the same, and so does a player who looks elsewhere.</summary>
    [Fact]
    public void Only_an_open_level_can_be_paused()
    {
        Open(TwoSeconds);
        Assert.Empty(Windows.Opened);
        Step();
        Windows.HasWindows = true;
        Assert.False(Level.FarmManager.TryShowPauseWindow());
        App.SetFocus(false);
        Assert.Empty(Windows.Opened);
        Windows.HasWindows = false;
        Step();
        Assert.Equal(["pause"], Windows.Opened);
        App.SetFocus(true);
        App.SetFocus(false);
        Assert.Equal(["pause", "pause"], Windows.Opened);
        Step(.1f, 22);
        Assert.Equal((false, false), (Level.FarmManager.IsLevelActive, Level.FarmManager.TryShowPauseWindow()));
    }

    /// <summary>A scene that ends while a level is won, lost or played leaves nothing behind that goes on.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(30)]
    public void A_level_ends_with_its_scene(int frames)
    {
        Open(TwoSeconds);
        Step(.1f, frames);
        TestWindows windows = Windows;
        FarmManager session = Level.FarmManager;
        Scenes.Load("Menu");
        Step(.1f, 60);
        Assert.Empty(windows.Opened);
        Assert.Equal(frames < 20, session.IsLevelActive);
    }

    /// <summary>What goes wrong on the way out costs only what it would have shown.</summary>
    [Theory]
    [InlineData(false, "suggestion, replay Zen")]
    [InlineData(true, "suggestion, replay Unknown")]
    public async Task After_a_loss_the_level_is_always_offered_again(bool fails, string windows)
    {
        Open();
        Step();
        Level.FarmManager.LoseLevel(LevelLimitType.None, preemptively: true);
        Windows.IsBroken = fails;
        var exit = new FarmLevelExitWindowsManager(GameState.Instance, Level.CurLevelInfoProvider, FarmContext.Instance.LoadingService)
        {
            Windows = Windows,
        };
        await exit.ShowLevelLoseWindows(preemptively: true, LevelLimitType.None);
        Assert.Equal(windows, string.Join(", ", Windows.Opened));
    }

    [Fact]
    public void The_level_stands_still_while_anybody_holds_it()
    {
        Open();
        Step();
        FarmPauseManager pause = Level.PauseManager;
        var told = new List<string>();
        pause.OnPauseChanged.Subscribe(this, isPaused => told.Add($"{isPaused} {Audio.IsPaused}"));
        object first = new(), second = new();
        pause.UnpauseBy(first);
        pause.PauseBy(first);
        pause.PauseBy(second);
        pause.UnpauseBy(first);
        Step(1);
        Assert.Equal(0, pause.CurDeltaTime);
        pause.UnpauseBy(second);
        Assert.Equal(["True True", "True True", "False False"], told);
        Assert.Equal(1, pause.CurDeltaTime);

        pause.PauseBy(first);
        Scenes.Load("Menu");
        Step();
        Assert.Equal((false, false, true), (FarmPauseManager.HasInstance, Audio.IsPaused, ManualTweenUpdater.Instance.LevelTime == null));
    }

    [Fact]
    public void A_level_can_run_faster()
    {
        Open();
        Step();
        FarmPauseManager pause = Level.PauseManager;
        var told = new List<float>();
        pause.OnCurTimeScaleChanged.Subscribe(this, told.Add);
        pause.DecTimeScale();
        pause.DecTimeScale();
        for (int i = 0; i < 12; i++) pause.IncTimeScale();
        Assert.Equal([.1f, 10.1f, 20.1f], told.Take(3));
        Assert.Equal((100f, 11), (pause.CurTimeScale, told.Count));
    }

    /// <summary>The camera of a window of each shape: its place, and half the height of what it shows.</summary>
    [Theory]
    [InlineData(2600, 1200, 0, -38, 768)]
    [InlineData(1950, 900, 0, -38, 768)]
    [InlineData(1600, 900, -50, -38, 768)]
    [InlineData(1400, 900, -50, -19, 829)]
    [InlineData(1200, 900, -50, 0, 890)]
    [InlineData(900, 900, -50, 0, 890)]
    public void The_kitchen_fits_every_window(int width, int height, float x, float y, float size)
    {
        Open();
        Camera camera = new Node("Camera").Add<Camera>();
        Step();
        Screen.SetSize(1000, 500);
        Screen.SetSize(width, height);
        Assert.Equal((x, y, size), (camera.Node.Position.X, camera.Node.Position.Y, camera.Size));
    }

    /// <summary>A machine that is still locked takes nothing from the others.</summary>
    [Fact]
    public void A_start_says_how_much_of_what_is_recommended_the_player_has()
    {
        Open(farm: """
            <upgrades>
              <upgrade name='oven'><levels><level time='9s'/><level time='8s' recommend_level='0'/></levels></upgrade>
              <upgrade name='mill' unlock_level='1'><levels><level time='9s'/><level time='8s' recommend_level='1'/></levels></upgrade>
            </upgrades>
            """);
        List<IAnalyticsEvent> told = [];
        EventManager.Subscribe<IAnalyticsEvent>(this, told.Add);
        Step();
        Dictionary<string, object?> start = told.Single(static one => one.EventName == "level_start").EventProperties!;
        Assert.Equal((100f, ""), (start["recommend_upgrades_efficiency"], start["balance"]));
    }
}
