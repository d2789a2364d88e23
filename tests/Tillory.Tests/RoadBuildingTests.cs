using System.Numerics;
using QN.Analytics;
using Tillory.Core.Controller.State;
using Tillory.Events.Windows;
using Tillory.Service.Loading;

namespace Tillory.Tests;

/// <summary>A road of two wins that has no map: a building in the town stands for it.</summary>
public sealed class RoadBuildingTests : IDisposable
{
    private const string Level =
        "<level_info visitors='4' spawn='2s' wait='1h'><target type='Points' count='99'/><orders><order><food name='milk'/></order></orders></level_info>";

    private readonly MenuGame _game = new("""farm="America" level="20" """);

    private static StrikeEventController Road => GameState.Instance.StrikeEventController;

    private static string? Look => Scenes.Find<MetaStrikeEventCustomView>()?.SpriteRenderer.Sprite?.Name;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void It_grows_before_the_players_eyes_and_leads_to_the_next_level()
    {
        OpenRoad();
        Assert.Equal("bandstand_1", Look);
        TapBuilding();
        Assert.IsType<PlayWindow>(_game.Windows.CurrentWindow?.Window);
        _game.WaitUntil(static () => Scenes.Find<StrikeEventProgressBar>()?.CustomRewardImage.Sprite != null);
        Assert.Equal("reward_sprite", Scenes.Find<StrikeEventProgressBar>()!.CustomRewardImage.Sprite?.Name);
        Win();
        Assert.Equal("bandstand_1", Look);
        _game.Wait(8);
        Assert.Equal("bandstand_2", Look);
        Win();
        _game.Wait(8);
        Assert.Equal("bandstand_9", Look);
        Assert.IsType<StrikeEventWindow>(_game.Windows.CurrentWindow?.Window);
        Assert.Empty(_game.Errors);
    }

    /// <summary>There is no map to which a button could lead: the player is shown the place instead, and only once.</summary>
    [Fact]
    public void The_menu_shows_where_it_will_grow_and_has_no_button_for_it()
    {
        OpenRoad();
        Vector2 place = Camera.Main!.ToScreen(Scenes.Find<MetaStrikeEventCustomView>()!.AdvanceAnimationPosition.Position) / Screen.Size;
        Assert.InRange(place.X, .3f, .7f);
        Assert.InRange(place.Y, .3f, .7f);
        ComeHome(null);
        Assert.Null(_game.Windows.CurrentWindow);
        Assert.Empty(Scenes.FindAll("Road"));
    }

    /// <summary>The button is not even loaded before. A road of a map has nothing in the town.</summary>
    [Fact]
    public void A_road_with_a_map_has_a_button_in_the_menu_as_long_as_it_is_open()
    {
        Assert.Empty(Scenes.FindAll("Road"));
        OpenRoad(building: "");
        _game.WaitUntil(static () => Scenes.FindAll("Road").Count > 0);
        Assert.True(Scenes.FindAll("RoadPlace")[0].Rect!.Height > 0);
        Assert.Null(Look);
        Road.TryFinishEvent(StrikeEventFinishReason.Timer);
        _game.Wait(2);
        Assert.Equal(0, Scenes.FindAll("RoadPlace")[0].Rect!.Height);
    }

    [Fact]
    public void Whoever_is_still_shown_the_way_when_the_road_closes_is_told_so()
    {
        OpenRoad(building: "");
        _game.State.DefsController.SetFeatureOverride(FeatureNames.Tutorials, true);
        EventManager.Fire(new TutorialCacheUpdated());
        FarmContext.Instance.LoadingService.LoadStrikeEventMeta();
        _game.Until("HelpButton");
        _game.WaitUntil(() => _game.Windows.HasWindows);   // the rules
        _game.Windows.HideAllWindows(force: true);
        _game.Wait(1);
        Assert.Equal(ManuallyStartedTutorialNames.StrikeEventStart, RunningLesson.CurTutorialName);
        Road.TryFinishEvent(StrikeEventFinishReason.Timer);
        _game.Wait(2);
        Assert.Equal((false, true), (RunningLesson.IsActive, _game.Windows.HasActiveWindow<StrikeEventWindow>()));
    }

    /// <summary>Quiet seconds before a window count when it is closed again. Whoever has been shown the button has all of them again.</summary>
    [Fact]
    public void Its_map_points_to_the_next_level_after_three_quiet_seconds()
    {
        OpenRoad(building: "");
        FarmContext.Instance.LoadingService.LoadStrikeEventMeta();
        _game.Until("HelpButton");
        _game.WaitUntil(() => _game.Windows.HasWindows);   // the rules
        Node button = Scenes.FindAll("PlayButton")[0];
        _game.Windows.HideAllWindows(force: true);
        Assert.Equal([false, true, false, true], [IsShakenAfter(2), IsShakenAfter(1.3f), IsShakenAfter(2), IsShakenAfter(1.3f)]);

        bool IsShakenAfter(float seconds)
        {
            _game.Wait(seconds);
            bool isShaken = button.LocalScale != Vector2.One;
            _game.Press("HelpButton");
            _game.Wait(4);
            Assert.Equal(Vector2.One, button.LocalScale);
            _game.Windows.HideAllWindows(force: true);
            return isShaken;
        }
    }

    /// <summary>A map tells the rules to whoever comes for the first time.</summary>
    [Fact]
    public void Whoever_has_read_the_rules_in_the_menu_knows_them_on_the_map()
    {
        OpenRoad(building: "");
        MainThread.Post(() => new CommonWindowHelper(_game.Windows).TryShowStrikeEventStartedWindowAsync());
        _game.WaitUntil(() => _game.Windows.CurrentWindow is { IsVisible: true });
        Assert.True(Road.NeedShowStartHelpWindow);
        _game.Press("OpenHelp");
        Assert.False(Road.NeedShowStartHelpWindow);
        CanvasGroup covered = Assert.IsType<StrikeEventWindow>(_game.Windows.CurrentWindow?.Window).HelpView.Covered;
        Assert.Equal(0, covered.Alpha);
        _game.Press("CloseHelp");
        Assert.Equal(1, covered.Alpha);
    }

    [Fact]
    public void It_goes_with_the_time_of_the_road()
    {
        OpenRoad();
        Road.TryFinishEvent(StrikeEventFinishReason.Timer);
        _game.Wait(.1f);
        Assert.Null(Look);
    }

    [Fact]
    public void Nobody_plays_for_a_road_that_has_closed()
    {
        OpenRoad();
        TapBuilding();
        Road.TryFinishEvent(StrikeEventFinishReason.Timer);
        _game.Press("NextLevel/Play");
        _game.WaitUntil(() => _game.Windows.CurrentWindow?.Window is StrikeEventWindow);
        Assert.Null(_game.State.LevelController.CurLevelId);
    }

    /// <summary>The road counts on when a level is lost, and others may hear of the end before it does.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_try_is_told_with_the_same_number_at_its_start_and_at_its_end(bool isWon)
    {
        List<object?> tries = [];
        EventManager.Subscribe<IAnalyticsEvent>(this, told =>
        {
            if (told.EventName is "event_level_start" or "event_level_won" or "event_level_quit") tries.Add(told.EventProperties!["attempt"]);
        });
        _game.State.DefsController.SetFeatureOverride(FeatureNames.Tutorials, false);
        OpenRoad();
        FarmManager kitchen = Play();
        MainThread.Post(() =>
        {
            if (isWon) kitchen.StartCompleteLevel(forceWin: true);
            else kitchen.LoseLevel(LevelLimitType.None, preemptively: true);
        });
        _game.Wait(.5f);
        Assert.Equal([1, 1], tries);
    }

    [Theory]
    [InlineData(false, "Leaving already?")]
    [InlineData(true, "Break the streak?")]
    public void Only_who_has_won_a_level_is_asked_to_keep_the_streak(bool hasWon, string question)
    {
        OpenRoad();
        if (hasWon)
        {
            Win();
            _game.Wait(8);
        }
        Play();
        _game.Press("PauseButton");
        _game.Press("ExitButton");
        _game.WaitUntil(static () => Scenes.Find<StrikeEventWarningWindow>() != null);
        StrikeEventWarningWindow window = Scenes.Find<StrikeEventWarningWindow>()!;
        Assert.Equal(question, window.TitleText.Get<Label>()!.Text);
        Assert.Equal(hasWon, window.ProgressBar.ProgressBarSlider.Value > 0);
    }

    private void OpenRoad(string building = "bandstand")
    {
        StrikeEventEventInfo road = PlayedGame.Configure(new StrikeEventEventInfo(), $"""
            <event><common id="music" enabled="true" start_time="2020-01-01" end_time="2090-01-01" unlock_level="America,1" custom_view_id="{building}"/>
              <visitors><visitor value="girl"/></visitors><reward soft="100"/>
              <levels_info farm_name="America"><level>{Level}</level><level>{Level}</level></levels_info></event>
            """);
        FarmContext.Instance.ConfigsLoader.GetLatest<StrikeEventConfig>()!.EventInfos.Insert(0, road);
        Time.RealClock = static () => Time.UnscaledNow;   // the menu looks at it once a second
        Road.TryFinishEvent(StrikeEventFinishReason.Config);
        Road.ResetActiveEventState();
        ComeHome(null);
        _game.WaitUntil(static () => Road.ActiveEventId == "music");
        _game.WaitUntil(() => _game.Windows.CurrentWindow?.Window is StrikeEventWindow);   // what it is about
        _game.Windows.HideAllWindows(force: true);
    }

    private void TapBuilding()
    {
        Vector3 wall = Scenes.Find<MetaStrikeEventCustomView>()!.AdvanceAnimationPosition.Position;
        Scenes.Find<MetaCommonComponents>()!.MetaCameraAnimationController.CenterCameraImmediately(new Vector2(wall.X, wall.Y));
        _game.Game.Step();
        _game.Game.Tap(Camera.Main!.ToScreen(wall));
        _game.Wait(1);
    }

    private FarmManager Play()
    {
        TapBuilding();
        _game.Press("NextLevel/Play");
        _game.Until("HideButton");
        _game.PressAway("HideButton");
        FarmManager kitchen = Scenes.Find<FarmStarter>()!.Level.FarmManager;
        _game.Until(() => kitchen.IsLevelActive);
        return kitchen;
    }

    private void Win()
    {
        LevelId level = Road.ActiveEventCurLevelId!;
        EventManager.Fire(new LevelStarted(level));
        EventManager.Fire(new LevelFinished(level, 9, [], 1, true, Preemptively: false, LevelLimitType.None));
        ComeHome(AfterLevelLoadingPayload.FromLevel(level, levelWon: true, doubleRewardReceived: false, afterLevelAdWatched: true));
    }

    private void ComeHome(AfterLevelLoadingPayload? payload)
    {
        _game.Windows.HideAllWindows(force: true);
        MainThread.Post(() => FarmContext.Instance.LoadingService.LoadMainMenu(payload));
        _game.Wait(.2f);
        _game.Until("PlayButton");
        _game.Wait(1.5f);
    }
}
