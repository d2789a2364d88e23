namespace Tillory.Tests;

/// <summary>
/// Levels of each kind, from their goals to their result, played by taps. What must come out is
/// counted by hand from the level and from the prices in <see cref="LevelGame"/>:
/// milk earns 20, a tomato 10 and a fried egg 30, and whoever has got everything gives half of it on top.
/// </summary>
public sealed class LevelTests
{
    private const string Guests = """
        <orders>
          <order><food name='milk'/></order><order><food name='tomato'/></order><order><food name='milk'/><food name='tomato'/></order><order><food name='fried_egg'/></order>
        </orders>
        """;

    [Theory]
    [InlineData("visitors='4'", "Points", 5, 135, 135)]
    [InlineData("visitors='4'", "Likes", 5, 16, 215)]
    [InlineData("visitors='4'", "Dishes", 5, 5, 145)]
    [InlineData("timer='true' time='30s'", "Points", 2, 45, 45)]
    [InlineData("timer='true' time='30s'", "Likes", 2, 8, 85)]
    [InlineData("timer='true' time='30s'", "Dishes", 2, 2, 49)]
    public void A_level_is_won_when_its_time_or_its_customers_are_over_and_the_goal_is_reached(string kind, string target, int dishes, int score, int points)
    {
        using var game = new LevelGame($"<level {kind} spawn='2s' wait='1h'><target type='{target}' count='{score}'/>{Guests}</level>");
        new Player(game).UntilServed(dishes);
        Assert.Null(game.Result);
        game.Until(() => game.Result != null);
        Assert.Equal((true, score, points), (game.Result!.Value.LevelWon, game.Result.Value.Score, game.Level.FarmManager.TotalPoints));
        if (kind.StartsWith("timer", StringComparison.Ordinal)) Assert.Equal(30, game.LevelTime, .05);
        game.Until(game.IsShown<WinWindow>);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Seven more seconds, for guests who are all as patient as new ones, so that the first seat is next; or two more customers, who go on with the
    /// level's orders.
    /// </summary>
    [Theory]
    [InlineData("timer='true' time='30s'", 2, 45, 3, 75)]
    [InlineData("visitors='4'", 5, 135, 7, 180)]
    public void A_level_that_ends_short_of_its_goal_can_go_on(string kind, int dishes, int score, int dishesInTheEnd, int scoreInTheEnd)
    {
        using var game = new LevelGame($"<level {kind} spawn='2s' wait='1h'><target type='Points' count='{score + 1}'/>{Guests}</level>");
        var player = new Player(game);
        player.UntilServed(dishes);
        game.GoOnAfterLoss();
        Assert.Equal(score, game.Level.FarmManager.CurLevelTargetProgress);
        player.UntilServed(dishesInTheEnd);
        game.Until(() => game.Result != null);
        Assert.Equal((true, scoreInTheEnd), (game.Result!.Value.LevelWon, game.Result.Value.Score));
        if (kind.StartsWith("timer", StringComparison.Ordinal)) Assert.Equal(37, game.LevelTime, .1);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(LevelLimitType.NoBurn)]
    [InlineData(LevelLimitType.NoTrash)]
    [InlineData(LevelLimitType.NoLoseCustomer)]
    public void Breaking_a_limit_loses_the_level_at_once_and_a_second_chance_makes_it_good(LevelLimitType limit)
    {
        using LevelGame game = PlayAndBreak(limit, out Player player);
        game.GoOnAfterLoss();
        Assert.Contains($"{{ LimitLossReason = {limit} }}", game.Log);
        Assert.True(game.Level.Farmer.HandsFree);
        player.UntilTheEnd();
        Assert.Equal((true, 5), (game.Result!.Value.LevelWon, game.Result.Value.Score));
        Assert.Empty(game.Errors);
    }

    /// <summary>The level stands still for three seconds, and what is thrown away does not hang in the air for that long.</summary>
    [Theory]
    [InlineData("milk")]
    [InlineData("egg")]
    public void What_is_thrown_away_is_out_of_sight_before_the_light_on_the_bin_goes_out(string food)
    {
        using var game = new LevelGame($"<level visitors='4' spawn='2s' wait='1h'><target type='Dishes' count='5'/><limits><limit value='NoTrash'/></limits>{Guests}</level>");
        game.Level.Farmer.TryTakeDish(new Dish(food, FoodStage.Ready));
        game.Tap(Scenes.Find<TrashPlace>()!);
        game.Until(() => game.Level.PauseManager.IsPaused);
        Assert.True(IsAnythingFlying());
        game.Wait(2.9f);
        Assert.Equal((true, false), (game.Level.PauseManager.IsPaused, IsAnythingFlying()));
        Assert.Empty(game.Errors);

        static bool IsAnythingFlying() => Scenes.FindAll("ThrownDish").Count > 0 || Scenes.FindAll<TrashFlyaway>().Count > 0;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_pause_tells_what_it_costs_to_give_up(bool isUnlimited)
    {
        using var game = new LevelGame($"<level visitors='4' spawn='2s' wait='1h'><target type='Points' count='1'/>{Guests}</level>");
        if (isUnlimited) GameState.Instance.LivesController.AddUnlimitedLives(TimeDelta.FromHours(1), "test");
        game.Level.FarmManager.TryShowPauseWindow();
        game.Until(game.IsShown<PauseWindow>);
        Assert.Equal(!isUnlimited, Scenes.FindAll<Label>().Exists(static label => label.Text == "This costs a life"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_takes_no_second_chance_has_lost()
    {
        using LevelGame game = PlayAndBreak(LevelLimitType.NoTrash, out _);
        game.Press<PreLoseWindow>("Close");
        Assert.Equal((false, 0, LevelLimitType.NoTrash, false),
            (game.Result!.Value.LevelWon, game.Result.Value.Score, game.Result.Value.LimitLossReason, game.Result.Value.Preemptively));
        game.Until(game.IsShown<PlayWindow>);
        Assert.Empty(game.Errors);
    }

    /// <summary>With the shield eggs never burn, and cow and garden need no tap.</summary>
    [Fact]
    public void The_shield_keeps_food_from_burning_and_lets_the_farm_work_by_itself()
    {
        using var game = new LevelGame($"<level visitors='4' spawn='2s' wait='1h'><target type='Points' count='135'/><limits><limit value='NoBurn'/></limits>{Guests}</level>", [BoosterType.Shield]);
        var player = new Player(game);
        game.Wait(1);
        Assert.All(Scenes.FindAll<ProducingCookingPlace>(), static place => Assert.True(place.CanTakeDish));
        player.Until(() => Scenes.FindAll<CookingPlace>().Any(static pan => !pan.FoodPlace.IsFree));
        game.Wait(20);
        player.UntilTheEnd();
        Assert.Equal((true, 135, 2),
            (game.Result!.Value.LevelWon, game.Result.Value.Score, GameState.Instance.BoostersController.GetBoosterAmount(BoosterType.Shield)));
        Assert.Empty(game.Errors);
    }

    /// <summary>Guests have ten seconds. The lotus doubles them; the panic button, after six, begins them anew.</summary>
    [Theory]
    [InlineData(BoosterType.Unknown, 10)]
    [InlineData(BoosterType.Zen, 20)]
    [InlineData(BoosterType.PanicButton, 16)]
    public void Boosters_calm_who_waits(BoosterType booster, float patience)
    {
        BoosterType[] taken = booster == BoosterType.Zen ? [booster] : [];
        using var game = new LevelGame($"<level visitors='1' spawn='2s' wait='10s'><target type='Points' count='1'/>{Guests}</level>", taken);
        game.Until(() => game.Level.VisitorsManager.ActiveVisitors.Count > 0);
        double start = game.LevelTime;
        game.Wait(6);
        if (booster == BoosterType.PanicButton) game.Tap("PanicButton");
        game.Until(() => game.Level.VisitorsManager.ActiveVisitors.Count == 0);
        Assert.Equal(patience, game.LevelTime - start, .1);
        if (booster != BoosterType.Unknown) Assert.Equal(2, GameState.Instance.BoostersController.GetBoosterAmount(booster));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_same_taps_with_the_same_luck_make_the_same_level()
    {
        string first = Play(), second = Play();
        Assert.Equal(first, second);

        static string Play()
        {
            using var game = new LevelGame($"<level timer='true' time='1m 30s' spawn='3s' wait='12s'><target type='Dishes' count='1'/>{Guests}</level>",
                [BoosterType.Zen]);
            new Player(game).UntilTheEnd();
            return game.Log;
        }
    }

    /// <summary>Only every ten seconds, when the game looks whether the player's tests have changed, is there anything to be cleaned up later.</summary>
    [Fact]
    public void In_a_busy_kitchen_a_frame_without_news_allocates_nothing()
    {
        using LevelGame game = BusyLevel.Open();
        game.Wait(5);
        int allocating = 0;
        for (int frame = 0; frame < 600; frame++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            game.Wait(LevelGame.FrameTime);
            if (GC.GetAllocatedBytesForCurrentThread() > before) allocating++;
        }
        Assert.InRange(allocating, 0, 2);
    }

    private static LevelGame PlayAndBreak(LevelLimitType limit, out Player player)
    {
        var game = new LevelGame($"<level visitors='4' spawn='2s' wait='25s'><target type='Dishes' count='5'/><limits><limit value='{limit}'/></limits>{Guests}</level>");
        player = new Player(game);
        if (limit == LevelLimitType.NoBurn) player.Until(() => Scenes.FindAll<CookingPlace>().Any(static pan => !pan.FoodPlace.IsFree));
        else if (limit == LevelLimitType.NoTrash)
        {
            player.Until(() => !game.Level.Farmer.HandsFree);
            game.Tap(Scenes.Find<TrashPlace>()!);
        }
        return game;
    }

    /// <summary>Bundles that nobody needs any more are unloaded once a second, and a template makes nothing without its own.</summary>
    [Fact]
    public void What_guests_are_made_of_stays_for_as_long_as_the_level_lasts()
    {
        using var game = new LevelGame($"<level visitors='4' spawn='9h' wait='1h'><target type='Points' count='1'/>{Guests}</level>");
        GC.Collect();
        game.Wait(2);
        string[] loaded = [.. Assets.LoadedBundles.Select(static bundle => bundle.Name)];
        Assert.All(["visitor_guest", "visitor_orderview"], name => Assert.Contains(name, loaded));
    }
}
