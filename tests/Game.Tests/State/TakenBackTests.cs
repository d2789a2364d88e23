using System.Xml;

namespace Tillory.Tests.State;

/// <summary>A farm that gives way to another machine's is set aside. The player can take it back, and the support can bring back what was refused.</summary>
public sealed class TakenBackTests : TravelTest
{
    private const string SetAside = "save.xml.replaced";

    [Fact]
    public void A_machine_that_gives_way_to_another_one_of_the_same_price_can_be_taken_back()
    {
        GameState state = OpenAndGiveWay(MakeMachinesApart("Cow lose", "Oven")[1]);
        Assert.False(state.UpgradesDeliveryController.IsDeliveryInProgress("America", "Oven"));
        TakeBack(state);
        Assert.True(state.UpgradesDeliveryController.IsDeliveryInProgress("America", "Oven"));
    }

    /// <summary>As <see cref="A_machine_that_gives_way_to_another_one_of_the_same_price_can_be_taken_back"/>, in the town.</summary>
    [Fact]
    public void A_building_that_gives_way_to_another_one_of_the_same_price_can_be_taken_back()
    {
        string[] machines = MakeMachinesApart("spend", "spend");
        Build(machines[1], "ChickenCoop");
        Build(machines[0], "SunflowerField");
        Spend(machines[0], "lose");
        Assert.NotNull(OpenAndGiveWay(machines[1]).StateController.FindReplacedFarm());

        static void Build(string machine, string type) => ChangeFarm(machine, "meta/placed_factories",
            factories => factories.InnerXml = $"<factory id='{Guid.NewGuid()}' type='{type}' x='1' y='1'/>");
    }

    [Fact]
    public void Whoever_comes_back_to_a_machine_after_weeks_is_told_of_no_other_farm()
    {
        string[] machines = MakeMachines(2);
        Spend(machines[1], "win");
        GameState state = Visit(machines[0]);
        for (int save = 0; save < 200; save++)
        {
            state.BalanceController.AddSoft(1, "test");
            Upload(state);
        }
        state = OpenAndGiveWay(machines[1]);
        Assert.Equal((500, null), (state.BalanceController.Soft, state.StateController.FindReplacedFarm()));
    }

    /// <summary>The power fails while another machine's farm takes the place of this one.</summary>
    [Theory]
    [InlineData("about to give way", null, null)]
    [InlineData("set aside", null, null)]
    [InlineData("replaced", 4, 3)]
    public void What_gave_way_in_a_power_cut_can_be_taken_back(string farm, int? here, int? other)
    {
        string[] machines = MakeMachinesApart();
        GameState state = OpenOn(machines[1]);
        Settle(state, isHandled: false);
        string cut = PathOf("cut");
        if (farm == "about to give way") state.Add(new PowerCut(state, () => CopyFolder(machines[1], cut)));
        // A farm tells what is in its purse as soon as it lies here.
        EventManager.Subscribe<BalanceChanged>(this, _ => CopyFolder(machines[1], cut));
        state.StateController.TryHandleStateResult();
        if (farm == "set aside") File.Copy(Path.Combine(cut, SetAside), Path.Combine(cut, "save.xml"), overwrite: true);

        FarmChoice? farms = OpenOn(cut).StateController.FindReplacedFarm();
        Assert.Equal((here, other), (farms?.Here.Level, farms?.Other.Level));
        if (farms == null) return;
        Settle(GameState.Instance, isHandled: false);
        farms.Keep(false);
        Settle(GameState.Instance);
        Assert.Equal(other, 1 + Visit(machines[0]).ProgressController.NextLevelId!.LevelIndex);
    }

    /// <summary>The power fails as soon as another farm is set aside than the one that comes back.</summary>
    [Fact]
    public void What_is_taken_back_survives_a_power_cut()
    {
        string machine = MakeMachinesApart()[1], cut = PathOf("cut"), aside = Path.Combine(machine, SetAside);
        GameState state = OpenAndGiveWay(machine);
        string before = File.ReadAllText(aside);
        Directory.CreateDirectory(cut);
        var power = new Thread(() =>
        {
            while (!TryCut()) { }
        }) { IsBackground = true };
        power.Start();
        TakeBack(state);
        Assert.True(power.Join(TimeSpan.FromMinutes(1)), "The farm that gave way is not set aside.");
        Assert.True(ReadLevel(cut) == 2 || OpenOn(cut).StateController.FindReplacedFarm() != null, "There is nothing to take back.");

        bool TryCut()
        {
            try
            {
                if (File.ReadAllText(aside) == before) return false;
                foreach (string file in Directory.GetFiles(machine).Select(static file => Path.GetFileName(file)).OrderBy(static file => file != "save.xml"))
                    Copy(file, machine, cut);
                return true;
            }
            catch (IOException)
            {
                return false;   // It is just being written.
            }
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_farm_that_is_taken_back_stays_although_the_other_one_was_just_being_saved(bool isKilled)
    {
        string[] machines = MakeMachinesApart();
        GameState state = OpenAndGiveWay(machines[1]);
        FarmChoice farms = state.StateController.FindReplacedFarm()!;
        state.SaveAndUpload(important: true);
        farms.Keep(false);
        if (isKilled)
        {
            SaveAgain(CloudSaves[0]);
            state = OpenOn(machines[1]);
        }
        Step(0.1f);
        Settle(state);
        farms = OpenAndGiveWay(machines[0]).StateController.FindReplacedFarm()!;
        Assert.Equal((3, 4), (farms.Here.Level, farms.Other.Level));
        Assert.Equal(2, Visit(machines[1]).ProgressController.NextLevelId!.LevelIndex);
    }

    [Fact]
    public void A_farm_that_is_taken_back_while_the_server_is_away_is_on_the_other_machine_too()
    {
        string[] machines = MakeMachinesApart();
        GameState state = OpenAndGiveWay(machines[1]);
        BreakServer();
        TakeBack(state);
        Settle(state);
        MendServer();
        // The player has looked at something else meanwhile, so the menu asks the cloud at once.
        App.SetFocus(false);
        App.SetFocus(true);
        state.SaveAndUpload(important: false);
        Settle(state);
        Assert.Equal(2, Visit(machines[0]).ProgressController.NextLevelId!.LevelIndex);
    }

    /// <summary>The player has preferred a farm to one that went on elsewhere, without a network.</summary>
    [Fact]
    public void A_choice_between_two_farms_undoes_nothing_that_was_won_since()
    {
        string[] machines = MakeMachinesApart();
        BreakServer();
        Spend(machines[0], "win win");
        MendServer();
        GameState state = OpenAndGiveWay(machines[1]);
        TakeBack(state);
        Settle(state);
        Assert.Equal(5, Visit(machines[0]).ProgressController.NextLevelId!.LevelIndex);
    }

    /// <summary>Two open games would write over each other for ever.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_refused_farm_comes_back_when_the_player_or_the_support_says_so(bool isBySupport)
    {
        string[] machines = MakeMachinesApart();
        GameState state = OpenAndGiveWay(machines[1]);
        TakeBack(state);
        Settle(state);
        Upload(state);
        Assert.Equal(2, state.ProgressController.NextLevelId!.LevelIndex);
        if (isBySupport) SaveAgain(CloudSaves[2], isBySupport);
        else
        {
            state = OpenAndGiveWay(machines[0]);
            TakeBack(state);
            Settle(state);
        }
        Assert.Equal(3, Visit(machines[1]).ProgressController.NextLevelId!.LevelIndex);
    }

    [Fact]
    public void A_refused_farm_that_the_support_has_brought_back_is_not_refused_again_without_a_question()
    {
        string[] machines = MakeMachinesWithOwnFarms("win earn", "win win win", count: 3);
        Choose(machines[1], isHere: true);
        SaveAgain(CloudSaves.First(static save => File.ReadAllText(save.FullName).Contains(@"soft=\u00225300", StringComparison.Ordinal)), isBySupport: true);
        // Somewhere else it is only looked at.
        Spend(machines[2], "");
        Assert.Equal(5300, ReadCoins(machines[2]));
        Assert.Equal(1, Spend(machines[1], ""));
    }

    [Fact]
    public void A_farm_of_which_the_disk_takes_no_copy_does_not_give_way()
    {
        string[] machines = MakeMachinesApart();
        string aside = Path.Combine(machines[1], SetAside);
        File.Delete(aside);
        Directory.CreateDirectory(aside);
        Assert.Equal(2, Visit(machines[1]).ProgressController.NextLevelId!.LevelIndex);
        Directory.Delete(aside);
        Assert.Equal(3, Visit(machines[1]).ProgressController.NextLevelId!.LevelIndex);
    }

    /// <summary>The machine that it comes from may be gone.</summary>
    [Fact]
    public void A_farm_that_gives_way_in_the_cloud_alone_is_kept()
    {
        string machine = MakeMachinesApart("earn", "win")[1];
        Spend(machine, "");
        Assert.Equal((2, 5300), (ReadLevel(machine), ReadCoins(machine, SetAside)));
    }

    /// <summary>The window has promised it, and the other machine only goes on.</summary>
    [Fact]
    public void The_farm_that_was_not_chosen_is_kept_when_the_player_has_gone_on_elsewhere()
    {
        string[] machines = MakeMachinesWithOwnFarms("win win", "win earn", count: 3);
        Choose(machines[1], isHere: false);
        Spend(machines[0], "win");
        Spend(machines[1], "");
        Assert.Equal((3, 5300), (ReadLevel(machines[1]), ReadCoins(machines[1], SetAside)));

        // The next farm that comes to the cloud is worth nothing.
        LetServerForget("save.*");
        Spend(machines[2], "");
        Spend(machines[1], "");
        Assert.Equal((3, 5300), (ReadLevel(machines[1]), ReadCoins(machines[1], SetAside)));
    }

    /// <summary>The farm from the cloud takes the place of the one that lies there.</summary>
    private GameState OpenAndGiveWay(string machine)
    {
        GameState state = OpenOn(machine);
        Settle(state, isHandled: false);
        state.StateController.TryHandleStateResult();
        return state;
    }

    private static void TakeBack(GameState state) => state.StateController.FindReplacedFarm()!.Keep(false);

    /// <summary>Comes as soon as it is noted that the farm gives way.</summary>
    private sealed class PowerCut(ISavedGame owner, Action cut) : BaseStateController(owner)
    {
        public override string Name => "power_cut";

        public override void Reset() { }

        public override void Save(XmlElement elem)
        {
            if (FarmContext.DeviceStorage.GetBool("farm_replaced")) cut();
        }
    }
}
