namespace Tillory.Tests;

/// <summary>What the bar over a kitchen tells and does.</summary>
public sealed class LevelBarTests
{
    private const string Guest = "<orders><order><food name='milk'/></order></orders>";

    private static FarmTopUiLayout Bar => Scenes.Find<FarmTopUiLayout>()!;

    private static bool IsInSight => Bar.MovingComponents.Exists(static part => part.Node.Rect!.AnchoredPosition.Y < part.HidePos.Rect!.AnchoredPosition.Y);

    [Theory]
    [InlineData("timer='true' time='1m 15s'", "Points", "1:15", false)]
    [InlineData("visitors='4'", "Dishes", "3", true)]
    public void It_tells_how_long_the_level_goes_on_and_how_near_its_goal_is(string kind, string target, string left, bool countsMoney)
    {
        using var game = new LevelGame($"<level {kind} spawn='1h' wait='1h'><target type='{target}' count='50'/>{Guest}</level>");
        game.Until(() => game.Level.VisitorsManager.ActiveVisitors.Count > 0 || game.Level.FarmManager.LevelTimeLeft > 0);
        Assert.Equal(3, game.TapsToBegin); // the goals are there, leave, are gone
        Assert.Equal((left, "0/50", countsMoney), (Bar.LevelTypeText.Text, Bar.ProgressText.Text, Bar.MoneyPlank.Active));

        new Player(game).UntilServed(1);
        game.Wait(.1f);
        int progress = target == "Points" ? 30 : 1;
        Assert.Equal(($"{progress}/50", progress / 50f), (Bar.ProgressText.Text, Bar.ProgressBar.Share));
        Assert.Equal(game.Level.FarmManager.TotalPoints.ToString(), Bar.MoneyPlankCounter.Text);
    }

    [Fact]
    public void It_celebrates_the_goal_once_and_the_level_goes_on()
    {
        using var game = new LevelGame($"<level visitors='4' spawn='1s' wait='1h'><target type='Dishes' count='2'/>{Guest}</level>");
        var player = new Player(game);
        player.UntilServed(1);
        Assert.False(Bar.GoalReached.Tick.Active);
        player.UntilServed(2);
        Assert.Equal((true, true, null), (Bar.GoalReached.Tick.Active, Bar.GoalReached.Words.Node.Active, game.Result));
        game.Wait(5);
        player.UntilServed(3);
        Assert.Equal((true, false), (Bar.GoalReached.Tick.Active, Bar.GoalReached.Words.Node.Active));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(61.6f, "1:02")]
    [InlineData(60.5f, "1:00")]
    [InlineData(9, "0:09")]
    public void Its_clock_shows_whole_seconds(float seconds, string text)
    {
        using var game = new LevelGame($"<level timer='true' time='5m' spawn='1h' wait='1h'><target type='Points' count='50'/>{Guest}</level>");
        game.Level.FarmManager.TryCheatSetTimeLeft(seconds);
        game.Wait(LevelGame.FrameTime);
        Assert.Equal(text, Bar.LevelTypeText.Text);
    }

    [Fact]
    public void Its_panic_button_calms_a_customer_while_there_are_any_and_then_sells_more()
    {
        using var game = new LevelGame($"<level visitors='4' spawn='1h' wait='20s'><target type='Points' count='50'/>{Guest}</level>");
        BoostersController boosters = GameState.Instance.BoostersController;
        game.Wait(1);
        game.Tap("PanicButton");
        Assert.Equal(3, boosters.GetBoosterAmount(BoosterType.PanicButton)); // nobody was there

        game.Until(() => game.Level.VisitorsManager.ActiveVisitors.Count > 0);
        Visitor guest = game.Level.VisitorsManager.ActiveVisitors[0];
        for (int left = 2; left >= 0; left--)
        {
            game.Wait(5);
            Assert.InRange(guest.WaitTimer, 0, .8f);
            for (int clicks = 0; clicks < 5; clicks++) game.Tap("PanicButton");   // in a hurry
            Assert.InRange(guest.WaitTimer, .98f, 1);
            Assert.Equal(left, boosters.GetBoosterAmount(BoosterType.PanicButton));
            Assert.Equal((left > 0, left == 0), (Bar.PanicButton.CounterRoot.Active, Bar.PanicButton.PlusIconRoot.Active));
        }
        game.Wait(5);
        Assert.Empty(Scenes.FindAll<SoftView>());
        game.Tap("PanicButton");
        game.Until(game.IsShown<BuyBoosterWindow>);
        Assert.True(Assert.Single(Scenes.FindAll<SoftView>()).ForceOnTop); // who buys sees what they have
        game.Wait(1);
        Assert.False(IsInSight);   // and that lies where the bar was
        game.Press<BuyBoosterWindow>("Close");
        game.Wait(1);
        Assert.True(IsInSight);

        game.Level.FarmManager.StartCompleteLevel();
        game.Tap("PanicButton");   // too late
        game.Until(game.IsShown<PreLoseWindow>);
        Assert.False(game.IsShown<BuyBoosterWindow>());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Two_quick_taps_on_its_panic_button_calm_two_customers()
    {
        using var game = new LevelGame($"<level visitors='2' spawn='1s' wait='20s'><target type='Points' count='50'/>{Guest}</level>");
        game.Until(() => game.Level.VisitorsManager.ActiveVisitors.Count == 2);
        game.Wait(5);
        for (int taps = 0; taps < 2; taps++) game.Tap("PanicButton");
        Assert.All(game.Level.VisitorsManager.ActiveVisitors, static guest => Assert.InRange(guest.WaitTimer, .98f, 1));
        Assert.Equal(1, GameState.Instance.BoostersController.GetBoosterAmount(BoosterType.PanicButton));
    }

    [Fact]
    public void Its_plus_sells_panic_buttons_before_anybody_needs_one()
    {
        using var game = new LevelGame($"<level visitors='4' spawn='1h' wait='1h'><target type='Points' count='50'/>{Guest}</level>");
        Assert.True(GameState.Instance.BoostersController.TrySubBooster(BoosterType.PanicButton, 3));
        game.Wait(1);
        Assert.True(Bar.PanicButton.PlusIconRoot.Active);
        game.Tap("PanicButton");
        game.Until(game.IsShown<BuyBoosterWindow>);
    }

    /// <summary>For a second, with 10 between.</summary>
    [Fact]
    public void Its_panic_button_rings_while_a_customer_loses_patience_and_rests_when_it_has_helped()
    {
        using var game = new LevelGame($"<level visitors='1' spawn='1h' wait='1h'><target type='Points' count='50'/>{Guest}</level>");
        FigurePlayer button = Bar.PanicButton.Animation.PanicButtonAnimation.Player;
        game.Until(() => game.Level.VisitorsManager.ActiveVisitors.Count > 0);
        List<string> seen = [button.Current!.Name];
        game.Level.VisitorsManager.ActiveVisitors[0].SetTimerValueByMultiply(.9f);
        See(.5f);
        See(5);
        See(6);
        game.Tap("PanicButton");
        See(0);
        See(1);
        Assert.Equal("idle notice idle notice work idle", string.Join(' ', seen));

        void See(float seconds)
        {
            game.Wait(seconds);
            seen.Add(button.Current!.Name);
        }
    }
}
