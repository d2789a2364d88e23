using Tillory.Tests.Economy;

namespace Tillory.Tests.LiveEvents;

/// <summary>A road of three levels that is open for a week, from the day before the player comes.</summary>
public sealed class RoadTests : EconomyTest
{
    private const string Menu = "MainMenu_NoMeta";

    private static StrikeEventController Road => GameState.Instance.StrikeEventController;

    /// <summary>The second level was won: that is where a lost row hurts.</summary>
    [Theory]
    [InlineData("win", 1, "")]
    [InlineData("win win", 2, "")]
    [InlineData("win win lose", 0, "2:1")]
    [InlineData("win win lose win lose", 0, "2:1 1:1")]
    [InlineData("win leave", 0, "1:1")]
    [InlineData("win leave reopen reopen", 0, "1:1")]
    public void A_lost_level_leads_back_to_the_first(string way, int next, string lost)
    {
        OpenRoad();
        Walk(way);
        if (way.EndsWith("leave")) Reopen();
        Assert.Equal((next, true), (Road.ActiveEventCurLevelIndex, Road.ActiveEventIsPlayable));
        Assert.Equal(way.EndsWith("leave"), Road.HasLeftRoad);
        Assert.Equal(lost, string.Join(' ', new[] { 2, 1, 0 }.Where(level => Road.GetActiveEventLevelTries(level) > 0)
            .Select(static level => $"{level}:{Road.GetActiveEventLevelTries(level)}")));
    }

    /// <summary>Whatever ends the game meanwhile, the gift comes once.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("owe")]
    [InlineData("owe pay")]
    [InlineData("late")]
    public void The_gift_comes_once(string before)
    {
        OpenRoad();
        Walk("win win");
        // The road closes while its last level is played.
        if (before == "late") Clock.Now += TimeSpan.FromDays(30);
        Walk("win");
        Assert.Equal((StrikeEventFinishReason.Win, null, null), (Road.ActiveEventFinishReason, Road.ActiveEventCurLevelId, Road.ActiveEventCurLevelInfo));
        if (before.StartsWith("owe")) Owe();
        if (before.EndsWith("pay")) PayAll();
        Reopen();
        if (Road.ActiveEventNeedClaimReward) Owe();
        PayAll();
        Reopen();
        PayAll();
        Assert.Equal(1300, GameState.Instance.BalanceController.Soft);
        Assert.False(Road.ActiveEventNeedClaimReward);
        Assert.Equal((1, -1), (Road.ActiveEventTries, Road.GetActiveEventLevelTries(3)));
        Road.ResetActiveEventState();
        Pass(TimeSpan.FromSeconds(2));
        Assert.False(Road.HasActiveEvent);
        Assert.Equal((-1, -1), (Road.ActiveEventTries, Road.GetActiveEventLevelTries(0)));
    }

    [Theory]
    [InlineData(Menu, 1, StrikeEventFinishReason.Unknown)]
    [InlineData(Menu, 7, StrikeEventFinishReason.Timer)]
    [InlineData("Event_Strike", 7, StrikeEventFinishReason.Timer)]
    [InlineData("Farm_America", 7, StrikeEventFinishReason.Unknown)]
    // Somebody has set the computer's clock back.
    [InlineData(Menu, -3, StrikeEventFinishReason.Unknown)]
    public void A_road_closes_when_its_time_is_over(string scene, int days, StrikeEventFinishReason reason)
    {
        OpenRoad();
        Scenes.Load(scene);
        Step();
        Pass(TimeSpan.FromDays(days));
        Assert.Equal(reason, Road.ActiveEventFinishReason);
        Assert.Equal(reason == StrikeEventFinishReason.Unknown, Road.ActiveEventIsPlayable);
    }

    [Fact]
    public void A_road_opens_when_the_server_has_told_what_day_it_is()
    {
        using var settings = new CloudSettings("http://127.0.0.1:1");
        EmbedRoads(Event("enabled='true'", 3));
        Play(Open());
        Come();
        Assert.False(Road.HasActiveEvent);
        LogIn(Noon.AddDays(1));
        Step();
        Assert.True(Road.ActiveEventIsPlayable);
    }

    /// <param name="areLoading">Another window of the menu is still on its way.</param>
    /// <param name="daysOpen">The menu has been open since before the road's first day.</param>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 2)]
    public void A_road_opens_on_its_day_when_all_of_it_is_here(bool areLoading, int daysOpen)
    {
        EmbedRoads(Event("enabled='true'", 3));
        Clock.Now -= TimeSpan.FromDays(daysOpen);
        Play(Open());
        Come(areLoading);
        Pass(TimeSpan.FromDays(daysOpen));
        Assert.True(Road.ActiveEventIsPlayable);
    }

    [Fact]
    public void Whoever_is_on_the_way_to_a_level_may_still_play_it()
    {
        OpenRoad();
        Scenes.Load(Menu);
        Step();
        EventManager.Fire(new SceneLoadingStarted(new SceneName(SceneType.Farm, "Farm_America")));
        Pass(TimeSpan.FromDays(7));
        Assert.True(Road.ActiveEventIsPlayable);
    }

    [Theory]
    [InlineData("", 3, StrikeEventFinishReason.Config)]
    [InlineData("enabled='false'", 3, StrikeEventFinishReason.Config)]
    [InlineData("enabled='true'", 3, StrikeEventFinishReason.Unknown)]
    // The player has come beyond the end that it has now.
    [InlineData("enabled='true'", 2, StrikeEventFinishReason.Win)]
    public void New_configs_may_change_the_road(string common, int levels, StrikeEventFinishReason reason)
    {
        OpenRoad();
        Walk("win win");
        EmbedRoads(common.Length == 0 ? "" : Event(common, levels));
        Reopen();
        Assert.Equal(reason, Road.ActiveEventFinishReason);
        Assert.Equal(reason == StrikeEventFinishReason.Win, Road.ActiveEventNeedClaimReward);
    }

    [Theory]
    [InlineData("enabled='true'", 1, true)]
    [InlineData("enabled='false'", 1, false)]
    [InlineData("enabled='true'", 0, false)]
    public void A_road_opens_for_whoever_has_come_far_enough(string common, int wonLevels, bool isOpen)
    {
        EmbedRoads(Event(common, 3));
        GameState state = Open();
        for (int i = 0; i < wonLevels; i++) Play(state);
        Come();
        Assert.Equal(isOpen, Road.HasActiveEvent);
    }

    /// <summary>The map explains what winning and losing does.</summary>
    [Theory]
    [InlineData("win", "FirstWin Equals 1")]
    [InlineData("win win", "Equals 2")]
    [InlineData("win win lose", "FirstLose Equals 0")]
    [InlineData("win reopen", "Equals 1")]
    [InlineData("win win win", "")]
    public void Lessons_know_how_the_last_level_went(string way, string expected)
    {
        OpenRoad();
        Walk(way);
        var prerequisites = new TutorialPrerequisites(null!);
        Assert.Equal(expected, string.Join(' ', new[]
        {
            ("FirstWin", TutorialPrerequisiteType.StrikeEventFirstWin, ""), ("FirstLose", TutorialPrerequisiteType.StrikeEventFirstLose, ""),
            ("Equals 0", TutorialPrerequisiteType.StrikeEventCurLevelIndexEquals, "0"),
            ("Equals 1", TutorialPrerequisiteType.StrikeEventCurLevelIndexEquals, "1"),
            ("Equals 2", TutorialPrerequisiteType.StrikeEventCurLevelIndexEquals, "2"),
        }.Where(needed => prerequisites.AreMet(new TutorialDesc
        {
            TutorialName = "", Prerequisites = [new TutorialPrerequisite { Type = needed.Item2, Param = needed.Item3 }], Steps = [new TutorialStepDesc()],
        })).Select(static needed => needed.Item1)));
    }

    private static void EmbedRoads(string events) => EmbedGame(more:
    [
        ("Configs/Event/StrikeEventConfig", $"<root>{events}</root>"),
        ("Configs/Main/BundleConfig", $"""
            <root><bundle name='all' tag='menu'><scene value='{Menu}'/><scene value='Event_Strike'/><scene value='Farm_America'/></bundle></root>
            """),
    ]);

    private static string Event(string common, int levels) => $"""
        <event><common id='road' {common} start_time='2026-05-03' end_time='2026-05-10' unlock_level='America,2'/>
          <visitors><visitor value='chef'/></visitors><reward soft='1000'/>
          <levels_info farm_name='America'>{string.Concat(Enumerable.Repeat("<level><level_info><target type='Points' count='9'/></level_info></level>", levels))}</levels_info></event>
        """;

    private static void Owe() =>
        GameState.Instance.RewardController.Owe(StrikeEventController.RewardSource, Road.ActiveEventReward!, Road.EventRewardClaimed);

    /// <summary>What the menu does first.</summary>
    private static void PayAll()
    {
        GameState state = GameState.Instance;
        foreach (string id in state.RewardController.PendingRewardIds)
            new OwedReward(id, id, state.RewardController.GetPendingRewardInfo(id)!, state.RewardController, new CommonRewardProcessor(state)).Pay();
    }

    private void OpenRoad()
    {
        EmbedRoads(Event("enabled='true'", 3));
        Play(Open());
        Come();
        Assert.True(Road.ActiveEventIsPlayable);
    }

    /// <summary>The player comes to the menu, where everything is ready.</summary>
    private void Come(bool areLoading = false)
    {
        (IBundlesLoader<BundleTag> loader, LateBundles bundles) = LateBundles.Create();
        (bundles.AreOnDevice, bundles.AreLoading) = (true, areLoading);
        Road.TryStartDownloadBundles(new SceneName(SceneType.MainMenu, Menu), loader);
        Pass(TimeSpan.FromSeconds(1));
    }

    private void Reopen()
    {
        Open();
        Come();
    }

    private void Walk(string way)
    {
        foreach (string step in way.Split(' '))
        {
            if (step == "reopen")
            {
                Reopen();
                continue;
            }
            LevelId level = Road.ActiveEventCurLevelId!;
            EventManager.Fire(new LevelStarted(level));
            if (step != "leave") EventManager.Fire(new LevelFinished(level, 9, [], 1, step == "win", Preemptively: false, LevelLimitType.None));
        }
    }
}
