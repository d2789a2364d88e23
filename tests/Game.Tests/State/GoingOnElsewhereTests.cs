namespace Tillory.Tests.State;

/// <summary>The ordinary day: the player goes from one machine to another, and has everything there.</summary>
public sealed class GoingOnElsewhereTests : TravelTest
{
    [Fact]
    public void Wherever_the_player_goes_on_the_farm_that_is_furthest_is_there()
    {
        var chance = new Random(1);
        string[] machines = MakeMachines(3);
        int furthest = 0;
        for (int turn = 0; turn < 20 * Soak.Times; turn++)
        {
            string machine = machines[chance.Next(machines.Length)];
            ChangeServer(chance);
            GameState state = Visit(machine);
            for (int level = chance.Next(4); level > 0; level--) Play(state, isWon: chance.Next(3) > 0);
            if (chance.Next(4) > 0) state.SaveAndUpload(important: true);
            // Killed at any moment, or left in peace.
            if (chance.Next(2) == 0) Settle(state);
            else Step(0.1f, chance.Next(4));
            furthest = Math.Max(furthest, ReadLevel(machine));
            if (turn % 10 != 9) continue;

            MendServer();
            for (int round = 0; round < 2; round++)
                foreach (string each in machines) Visit(each);
            foreach (string each in machines) Assert.Equal((turn, furthest), (turn, Visit(each).ProgressController.NextLevelId!.LevelIndex));
        }
    }

    [Fact]
    public void Whoever_closes_the_game_on_one_machine_goes_on_with_everything_on_the_other_and_is_asked_nothing()
    {
        var chance = new Random(3);
        string[] machines = MakeMachines(2), deeds = ["win", "lose", "earn", "spend", "buy"];
        Assert.Equal(0, Spend(machines[0], "win"));
        int soft = 300;
        for (int evening = 0; evening < 20; evening++)
        {
            string machine = machines[chance.Next(2)];
            string[] done = [.. Enumerable.Range(0, chance.Next(4)).Select(_ => deeds[chance.Next(deeds.Length)])];
            soft += done.Sum(static deed => deed switch { "earn" => 5000, "spend" => -50, "buy" => 100, _ => 0 });
            Assert.Equal((evening, 0), (evening, Spend(machine, string.Join(' ', done))));
            Assert.Equal((evening, soft), (evening, ReadCoins(machine)));
        }
    }

    [Fact]
    public void A_full_purse_comes_along()
    {
        string[] machines = MakeMachines(2);
        GameState state = Visit(machines[0]);
        Play(state);
        state.BalanceController.AddSoft(int.MaxValue, "test");
        state.RewardController.SetPendingRewardInfo("gift", new RewardInfo { Soft = 1 });
        Upload(state);
        Assert.Equal(int.MaxValue, Visit(machines[1]).BalanceController.Soft);
    }

    /// <summary>There the clock was wrong, and the game is still open.</summary>
    [Fact]
    public void What_began_without_a_network_lasts_as_long_on_the_other_machine()
    {
        string[] machines = MakeMachines(2);
        Spend(machines[0], "win");
        Spend(machines[1], "");
        BreakServer();
        Clock.Now = DateTime.UtcNow.AddDays(-9);
        GameState state = OpenOn(machines[1]);
        while (!state.TimeController.IsAvailable) Step(0.5f);
        state.LivesController.AddUnlimitedLives(TimeDelta.FromSpan(TimeSpan.FromHours(1)), "test");
        MendServer();
        Visit(machines[1]);
        state = Visit(machines[0]);
        Assert.InRange(state.LivesController.UnlimitedLivesFinishTime - state.TimeController.InterpolatedTime, TimeSpan.FromMinutes(50), TimeSpan.FromHours(1));
    }

    /// <summary>Each would have to begin anew with what the other one has written, and write again.</summary>
    [Fact]
    public void Of_two_open_games_only_the_one_that_somebody_plays_writes_to_the_cloud()
    {
        string[] machines = MakeMachines(2);
        Spend(machines[0], "win");
        string version = ReadVersion(machines[0]);
        GameState state = Visit(machines[1]);
        LookAgain(hour: 1);
        Assert.Equal((version, version), (ReadVersion(machines[0]), ReadVersion(machines[1])));
        Play(state);
        LookAgain(hour: 2);
        Assert.NotEqual(version, ReadVersion(machines[1]));

        void LookAgain(int hour)
        {
            Time.RealClock = () => 3600 * hour;
            state.SaveAndUpload(important: false);
            state.SaveAndUpload(important: false);   // The menu asks in each frame.
            Settle(state);
        }
    }

    [Fact]
    public void Whoever_goes_from_one_open_game_to_another_finds_the_farm_as_it_was_left()
    {
        string[] machines = MakeMachines(2);
        Spend(machines[0], "win");
        GameState state = Visit(machines[1]);
        Play(state);
        App.SetFocus(false);
        Settle(state);
        Assert.Equal(2, Visit(machines[0]).ProgressController.NextLevelId!.LevelIndex);
        Assert.False(GameState.Instance.StateController.IsAllowedByTime);
        App.SetFocus(false);
        App.SetFocus(true);
        Assert.True(GameState.Instance.StateController.IsAllowedByTime);

        // A minimised game stands still, and hears no answer after which it could ask more.
        int calls = Calls;
        Play(GameState.Instance);
        App.SetFocus(false);
        Settle(GameState.Instance);
        Assert.Equal(calls + 1, Calls);

        // Over night the session ends.
        RestartServer();
        App.SetFocus(true);
        GameState.Instance.SaveAndUpload(important: false);
        Settle(GameState.Instance);
        Settle(GameState.Instance);
        Assert.True(GameState.Instance.StateController.IsSaved);
    }
}
