namespace Tillory.Tests.Economy;

public sealed class LivesTests : EconomyTest
{
    [Theory]
    // Four of five lives are spent at noon. Then the game is closed for so long.
    [InlineData("00:29:00", 1, "00:01:00")]
    [InlineData("00:30:00", 2, "00:30:00")]
    [InlineData("01:10:00", 3, "00:20:00")]
    [InlineData("02:00:00", 5, "00:00:00")]
    [InlineData("09:00:00", 5, "00:00:00")]
    [InlineData("3650.00:00:00", 5, "00:00:00")]
    // The player sets the clock back: the wait is never longer than that for one life.
    [InlineData("-1.00:00:00", 1, "00:30:00")]
    public void Lives_come_back_while_the_player_is_away(string away, int lives, string timeToNext)
    {
        LivesController before = Open().LivesController;
        Assert.Equal((5, true), (before.Lives, before.IsMaxLives));
        Assert.True(before.TrySubLives(4));

        Clock.Now += TimeSpan.Parse(away);
        LivesController after = Open().LivesController;
        Assert.Equal((lives, TimeSpan.Parse(timeToNext)), (after.Lives, after.LivesDeliveryTimeLeft));
    }

    [Theory]
    [InlineData(LevelIdType.Regular, 5, true, 5)]
    [InlineData(LevelIdType.Regular, 5, false, 4)]
    [InlineData(LevelIdType.Endless, 7, true, 7)]
    [InlineData(LevelIdType.StrikeEvent, 5, false, 5)]
    public void A_level_costs_a_life_that_a_win_gives_back(LevelIdType type, int lives, bool isWon, int expected)
    {
        LivesController controller = Open().LivesController;
        controller.AddLives(lives - 5, "gift", ignoreCap: true);
        controller.AddLives(1, "gift", ignoreCap: false);
        Assert.Equal(lives, controller.Lives);

        Play(new LevelId("America", 3, type), isWon);
        Assert.Equal((expected, expected < 5), (controller.Lives, controller.IsLivesDeliveryInProgress));
    }

    [Fact]
    public void Whoever_closes_the_game_in_a_level_is_told_that_it_cost_a_life()
    {
        Open();
        EventManager.Fire(new LevelStarted(new LevelId("America", 1)));
        Assert.True(Open().LivesController.HasLeftLevel);
        GameState.Instance.LivesController.ForgetLeftLevel();
        Assert.False(Open().LivesController.HasLeftLevel);

        Play(new LevelId("America", 1), isWon: false);
        Assert.False(Open().LivesController.HasLeftLevel);

        GameState.Instance.LivesController.AddUnlimitedLives(TimeDelta.FromHours(1), "gift");
        EventManager.Fire(new LevelStarted(new LevelId("America", 1)));
        Assert.False(Open().LivesController.HasLeftLevel);
    }

    [Fact]
    public void Unlimited_lives_fill_up_cost_nothing_and_end()
    {
        LivesController lives = Open().LivesController;
        var changes = new List<bool>();
        lives.OnUnlimitedLivesChanged.Subscribe(this, changes.Add);
        lives.TrySubLives(5);
        Assert.False(lives.CanStartLevel);

        lives.AddUnlimitedLives(TimeDelta.FromHours(1), "gift");
        lives.AddUnlimitedLives(TimeDelta.FromHours(1), "gift");
        Play(new LevelId("America", 0), isWon: false);
        Assert.Equal((5, true, false), (lives.Lives, lives.CanStartLevel, lives.IsLivesDeliveryInProgress));
        Pass(TimeSpan.FromMinutes(119));
        Assert.True(lives.IsUnlimited);
        Pass(TimeSpan.FromMinutes(1));
        Assert.Equal((5, false), (lives.Lives, lives.IsUnlimited));
        Assert.Equal([true, false], changes);
    }

    [Theory]
    // Three lives, then an old save's waiting time or unlimited lives.
    [InlineData("last_time='{0}'", -70, 5, "00:00:00", "00:00:00")]
    [InlineData("last_time='{0}'", -40, 4, "00:20:00", "00:00:00")]
    [InlineData("><unlimited_lives start='{0}' duration='3600000'/", -20, 3, "00:00:00", "00:40:00")]
    public void An_old_saves_times_go_on(string times, int minutes, int lives, string timeToNext, string unlimited)
    {
        string start = TimeUtils.ConvertToUnixTimestamp(Noon.AddMinutes(minutes)).ToString();
        string element = $"<lives lives='3' migrated_0200='false' {string.Format(times, start)}";
        File.WriteAllText(PathOf("save.xml"), $"<root client='35000017' version='25'>{element}{(element.EndsWith('/') ? "></lives>" : "/>")}</root>");
        for (int i = 0; i < 2; i++)
        {
            LivesController controller = Open().LivesController;
            Assert.Equal((lives, TimeSpan.Parse(timeToNext), TimeSpan.Parse(unlimited)),
                (controller.Lives, controller.LivesDeliveryTimeLeft, controller.UnlimitedLivesLeft));
        }
    }

    [Fact]
    public void Without_a_time_to_wait_lives_are_there_at_once()
    {
        EmbedGame("<lives max_lives='5'/>");
        LivesController lives = Open().LivesController;
        lives.TrySubLives(5);
        Pass(TimeSpan.FromSeconds(1));
        Assert.Equal((5, false), (lives.Lives, lives.IsLivesDeliveryInProgress));
    }

    private static void Play(LevelId level, bool isWon)
    {
        EventManager.Fire(new LevelStarted(level));
        EventManager.Fire(new LevelFinished(level, 0, [], 1, isWon, Preemptively: false, LevelLimitType.None));
    }
}
