using Tillory.Server;

namespace Tillory.Tests.State;

/// <summary>The server is away, slow or switched off, or has forgotten what it had; or the machine has, and the server has not.</summary>
public sealed class CloudTroubleTests : TravelTest
{
    [Fact]
    public void Whoever_looks_at_the_game_again_after_an_hour_without_a_server_has_the_farm_saved_at_once()
    {
        double now = 0;
        GameState state = Visit(Home);
        Time.RealClock = () => now;
        BreakServer();
        Play(state);
        state.SaveAndUpload(important: true);
        for (; now < 3600; now += 60) Settle(state);
        App.SetFocus(false);
        Settle(state);
        MendServer();
        App.SetFocus(true);
        Settle(state);
        Settle(state);
        Assert.True(state.StateController.IsSaved);
    }

    [Fact]
    public void Whoever_has_one_machine_is_not_asked_because_an_answer_was_lost()
    {
        Spend(Home, "win");
        GameState state = Visit(Home);
        state.BalanceController.AddSoft(5000, "test");
        BreakServer(new Fault.Cut(10));
        Upload(state);
        Spend(Home, "spend lose");
        MendServer();
        Assert.Equal(0, Spend(Home, ""));
    }

    [Fact]
    public void What_the_player_wins_while_the_cloud_answers_is_not_lost()
    {
        string[] machines = MakeMachines(2);
        GameState state = Visit(machines[0]);
        Play(state);
        Upload(state);
        state = OpenOn(machines[1]);
        Settle(state, isHandled: false);
        Assert.True(state.StateController.HasResult);
        for (int level = 0; level < 3; level++) Play(state);
        state.StateController.TryHandleStateResult();
        Settle(state);
        Assert.Equal(3, state.ProgressController.NextLevelId!.LevelIndex);
        Assert.Equal(3, Visit(machines[0]).ProgressController.NextLevelId!.LevelIndex);
    }

    /// <summary>The studio switches saved games off, or a maker begins anew, while the server is slow.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_was_logged_out_while_a_login_was_under_way_is_saved_again_later(bool isNewPlayer)
    {
        Spend(Home, "win");
        BreakServer(new Fault.Stall());
        GameState state = OpenOn(Home);
        state.SaveAndUpload(important: true);
        Step(0.1f, 3);
        Assert.True(state.CloudController.IsLoginInProgress);
        MendServer();
        if (isNewPlayer)
        {
            CheatHelper.ResetProfile();
        }
        else
        {
            state.DefsController.SetFeatureOverride(FeatureNames.AnonymousSaveProgress, isOn: false);
            state.DefsController.SetFeatureOverride(FeatureNames.AnonymousSaveProgress, isOn: true);
        }
        Play(state);
        state.SaveAndUpload(important: true);
        for (int second = 0; second < 1000 && !state.StateController.IsSaved; second++, Thread.Sleep(1))
        {
            Time.RealClock = () => second;
            Step(0.5f);
        }
        Assert.True(state.StateController.IsSaved);
    }

    [Fact]
    public void Saved_games_that_are_switched_off_for_a_while_find_their_player_again()
    {
        Spend(Home, "win earn");
        GameState state = Visit(Home);
        string player = state.StateController.PlayerId;
        state.DefsController.SetFeatureOverride(FeatureNames.AnonymousSaveProgress, isOn: false);
        Assert.Equal("", state.StateController.PlayerId);
        state.BalanceController.TrySubSoft(50, "test");
        Assert.Equal(0, Spend(Home, ""));
        Assert.Equal(player, Visit(Home).StateController.PlayerId);
    }

    /// <summary>The machine that comes first brings a farm that the other one has left behind, or one on which nothing was won.</summary>
    [Theory]
    [InlineData("*", "win", "spend", 250)]
    [InlineData("save.*", "", "earn win", 5300)]
    public void What_a_server_has_forgotten_is_taken_from_no_machine(string forgotten, string first, string second, int soft)
    {
        string[] machines = MakeMachines(2);
        Spend(machines[0], first);
        Spend(machines[1], second);
        LetServerForget(forgotten);
        Spend(machines[0], "");
        Assert.Equal(0, Spend(machines[1], ""));
        Assert.Equal(soft, ReadCoins(machines[1]));
    }

    [Fact]
    public void A_farm_whose_files_are_all_broken_comes_back_from_the_cloud()
    {
        GameState state = Visit(Home);
        Play(state);
        Play(state);
        Upload(state);
        foreach (string file in Directory.GetFiles(PathOf(""), "save.xml*"))
            File.WriteAllText(file, File.ReadAllText(file)[..(int)(new FileInfo(file).Length / 2)]);
        Assert.Equal(2, Visit(Home).ProgressController.NextLevelId!.LevelIndex);
    }
}
