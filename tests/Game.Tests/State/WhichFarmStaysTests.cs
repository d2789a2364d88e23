namespace Tillory.Tests.State;

/// <summary>Two farms meet. One stays, and the player is asked only where something would be lost.</summary>
public sealed class WhichFarmStaysTests : TravelTest
{
    [Theory]
    [InlineData("earn", "lose", true)]
    [InlineData("lose", "earn lose", false)]
    [InlineData("buy", "lose", false)]
    [InlineData("earn", "win", false)]
    [InlineData("", "lose", false)]
    [InlineData("Oven", "earn lose", true)]
    public void Whoever_has_played_on_two_machines_at_once_is_asked_only_when_coins_or_what_they_bought_would_be_lost(string there, string here, bool isAsked)
    {
        string machine = MakeMachinesApart(there, here)[1];
        Assert.Equal(isAsked, Spend(machine, "") > 0);
        int soft = 300 + (there == "buy" ? 100 : 0) + (here.Contains("earn", StringComparison.Ordinal) ? 5000 : 0);
        if (!isAsked) Assert.Equal(soft, ReadCoins(machine));
    }

    [Fact]
    public void A_gift_does_not_give_way_to_a_farm_on_which_nothing_was_won()
    {
        string[] machines = MakeMachines(2);
        Step(1, frames: 20);
        Upload(GameState.Instance);
        GameState state = OpenOn(machines[1]);
        state.RewardController.SetPendingRewardInfo("gift", new RewardInfo { Soft = 1 });
        Settle(state);
        Assert.Contains("gift", state.RewardController.PendingRewardIds);
    }

    /// <summary>The configs that know it come late, or it was closed.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_farm_that_this_game_does_not_know_gives_way_only_when_the_player_says_so(bool isPlayedHere)
    {
        string[] machines = MakeMachines(2);
        Spend(machines[0], "win");
        if (isPlayedHere) Spend(machines[1], "");
        ChangeFarm(machines[0], "progress", static progress => progress.SetAttribute("farm", "Mountain"));
        BreakServer();
        if (isPlayedHere) Spend(machines[1], "win win");
        MendServer();
        Spend(machines[0], "earn");
        Assert.Equal(isPlayedHere, Spend(machines[1], "") > 0);
        if (!isPlayedHere) Assert.Equal("Mountain", ReadFarm(machines[1]).SelectSingleNode("root/progress/@farm")!.Value);
    }

    /// <summary>The player copied too little, or the power failed as soon as the server knew who plays here. Both clouds have come to the same number.</summary>
    [Theory]
    [InlineData("save.xml")]
    [InlineData("player.key", "device.json")]
    public void Another_farm_in_the_cloud_is_not_written_over(params string[] copied)
    {
        string[] machines = MakeMachines(2);
        foreach (string machine in machines) LoseKey(machine);
        Spend(machines[1], "win win win");
        Spend(machines[0], "win");
        Assert.Equal(ReadVersion(machines[0]), ReadVersion(machines[1]));
        foreach (string file in copied) Copy(file, machines[0], machines[1]);
        GameState state = OpenOn(machines[1]);
        Settle(state, isHandled: false);
        Assert.True(state.StateController.HasQuestion);
        // The player comes to the menu only later, and looks at something else before that.
        Play(state);
        App.SetFocus(false);
        Settle(state, isHandled: false);
        Assert.True(state.StateController.HasQuestion);

        // The farm that is not chosen is just being saved again.
        state.StateController.OnFarmsMet.Subscribe(this, farms =>
        {
            state.SaveAndUpload(important: true);
            farms.Keep(false);
        });
        int calls = Calls;
        state.StateController.TryHandleStateResult();
        for (; Calls < calls + 2; Thread.Sleep(1)) Step(0.1f);
        Step(0.1f, frames: 5);
        Settle(GameState.Instance);
        Assert.Equal((0, 1), (Spend(machines[0], ""), ReadLevel(machines[0])));
        Assert.Equal(0, Spend(machines[1], ""));
    }

    /// <summary>Somebody has brought a key along and gone on with the farm that came with it.</summary>
    [Fact]
    public void A_machine_that_gets_its_own_key_back_does_not_write_over_the_farm_of_that_key()
    {
        string[] machines = MakeMachines(2);
        LoseKey(machines[1]);
        Spend(machines[0], "win win");
        Spend(machines[1], "win earn");
        string key = Path.Combine(machines[1], "player.key"), own = File.ReadAllText(key);
        BringKey(machines[0], machines[1]);
        Assert.Equal((1, 2), (Choose(machines[1], isHere: false), ReadLevel(machines[1])));
        File.WriteAllText(key, own);
        Assert.Equal((1, 1), (Choose(machines[1], isHere: false), ReadLevel(machines[1])));
        Assert.Equal(5300, ReadCoins(machines[1]));
    }

    [Fact]
    public void Which_farm_stays_is_asked_once_though_the_other_machine_saves_its_own_again()
    {
        string[] machines = MakeMachinesWithOwnFarms("win", "win");
        GameState state = OpenOn(machines[1]);
        int asked = 0;
        state.StateController.OnFarmsMet.Subscribe(this, farms =>
        {
            if (asked++ == 0) SaveAgain(CloudSaves[0]);
            farms.Keep(true);
        });
        Settle(state);
        Settle(state);
        Assert.Equal((1, true), (asked, state.StateController.IsSaved));
    }

    [Fact]
    public void The_chosen_farm_stays_when_the_player_goes_on_while_the_other_one_is_still_being_saved()
    {
        string[] machines = MakeMachinesWithOwnFarms("win", "win win win buy");
        GameState state = OpenOn(machines[1]);
        Settle(state, isHandled: false);
        int calls = Calls;
        FarmChoice? met = null;
        state.StateController.OnFarmsMet.Subscribe(this, farms => met = farms);
        state.StateController.TryHandleStateResult();
        state.SaveAndUpload(important: true);
        while (Calls == calls)
        {
            Thread.Sleep(1);
            Step(0.01f);
        }
        met!.Keep(false);
        Play(state);
        state.UploadSoon();
        for (int frame = 0; frame < 200; frame++, Thread.Sleep(1)) Step(0.02f);
        Settle(state);
        Assert.Equal(0, Spend(machines[1], ""));
        Assert.Equal(1, Visit(machines[0]).ShopController.PurchaseCount);
    }
}
