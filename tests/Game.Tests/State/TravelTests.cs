using System.Globalization;
using System.Xml;
using Tillory.Server;
using Tillory.Server.Players;
using Tillory.Shop;
using Tillory.Tests.Economy;

namespace Tillory.Tests.State;

/// <summary>One player on several machines, with a server that is not always there.</summary>
public sealed class TravelTests : EconomyTest, IDisposable
{
    private const string Backend = "dispatcherv2";

    /// <summary>What a story says that is begun at any moment, and how often.</summary>
    private const string Deeds = "win win lose buy film film wait wait save";

    private readonly string _folder = AppPaths.Data;
    private readonly TempFolder _data = new();
    private readonly LocalServer _server;
    private readonly ServerKeys _keys;
    private readonly CloudSettings _settings;

    public TravelTests()
    {
        EmbedGame(americanLevels: 5000, feature: "AnonymousSaveProgress", more:
        [
            ("Configs/Main/ShopConfig", "<root><soft_packs><soft_pack product_id='coins' price='0.99' soft='100'/></soft_packs></root>"),
            ("Configs/Main/AdPlacementsConfig", "<root><rewarded><placement name='Gift' analytics_name='gift' payer_enabled='true'/></rewarded></root>"),
            ("Configs/Main/StarterPackConfig", """
                <root><starter_pack name='Welcome' enabled='true' max_level='9' duration='9d'>
                  <bundle product_id='small' price='1.99'><reward soft='100'/></bundle><bundle product_id='big' price='4.99'><reward soft='100'/></bundle>
                </starter_pack></root>
                """),
        ]);
        _server = LocalServer.Start(_data.Path).Result;
        _keys = ServerKeys.Open(_data.Path);
        _server.Services.Add(new PlayerService(_keys, _data.Path));
        _settings = new CloudSettings(_server, _keys);
    }

    void IDisposable.Dispose()
    {
        Dispose();
        AppPaths.Data = _folder;
        _settings.Dispose();
        _server.Dispose();
        _data.Dispose();
    }

    [Fact]
    public void Wherever_the_player_goes_on_the_farm_that_is_furthest_is_there()
    {
        var chance = new Random(1);
        string[] machines = MakeMachines(3);
        int furthest = 0;
        for (int turn = 0; turn < 20 * Soak.Times; turn++)
        {
            string machine = machines[chance.Next(machines.Length)];
            BreakServer(chance.Next(6));
            GameState state = Visit(machine);
            for (int level = chance.Next(4); level > 0; level--) Play(state, isWon: chance.Next(3) > 0);
            if (chance.Next(4) > 0) state.SaveAndUpload(important: true);
            // Killed at any moment, or left in peace.
            if (chance.Next(2) == 0) Settle(state);
            else Step(0.1f, chance.Next(4));
            furthest = Math.Max(furthest, ReadLevel(machine));
            if (turn % 10 != 9) continue;

            BreakServer(0);
            for (int round = 0; round < 2; round++)
                foreach (string each in machines) Visit(each);
            foreach (string each in machines) Assert.Equal((turn, furthest), (turn, Visit(each).ProgressController.NextLevelId!.LevelIndex));
        }
    }

    /// <summary>
    /// In the end everything that was paid for is on all machines, once, whatever the player has chosen. Each film seen has a number of its own in the
    /// saved game: it is on all machines too, or on a farm that the player has been shown, and has not chosen.
    /// </summary>
    [Fact]
    public void Whatever_was_paid_for_is_on_all_machines_once()
    {
        // The player also acts between frames, and the test's own thread waits for whatever is begun there.
        MainThread.Enter();
        for (int number = 0; number < 8 * Soak.Times; number++)
        {
            string[] names = number % 2 == 0 ? ["a", "b"] : ["a", "b", "c"];
            var story = new Story(new Random(number), [.. names.Select(name => Path.Combine(_folder, number + name))]);
            foreach (string machine in story.Machines)
            {
                Directory.CreateDirectory(machine);
                File.Copy(Path.Combine(_folder, "resources.bundle"), Path.Combine(machine, "resources.bundle"));
            }
            Visit(story.Machines[0]);
            bool hasOwnFarm = story.Chance.Next(4) == 0;
            if (hasOwnFarm) Live(story, story.Machines[1]);
            foreach (string machine in story.Machines[1..])
                File.Copy(Path.Combine(story.Machines[0], "player.key"), Path.Combine(machine, "player.key"), overwrite: true);
            for (int visit = 0; visit < 3 * names.Length; visit++) Live(story, story.Machines[story.Chance.Next(names.Length)]);

            BreakServer(0);
            // Whoever takes a farm back on one machine and another one on the other will never be content.
            story.IsContent = true;
            for (int round = 0; round < 4; round++)
                foreach (string machine in story.Machines) Answer(OpenOn(machine), story);
            XmlDocument[] farms = [.. story.Machines.Select(static machine => Read(Path.Combine(machine, "save.xml")))];
            foreach (XmlDocument farm in farms)
            {
                (int, int) bought = (farm.SelectNodes("root/shop/payments/payment")!.Count, FarmGlance.Read(farm)!.Soft - ReadSeen(farm).Count);
                Assert.True((story.Bought, 300 + 100 * story.Bought) == bought, $"Story {number}: {story.Bought} bought, on the farm are {bought}.\n{story}");
            }
            HashSet<string>[] owned = [.. farms.Select(ReadSeen)];
            Assert.True(Array.TrueForAll(owned, owned[0].SetEquals),
                $"Story {number}: {string.Join(" | ", owned.Select(static films => string.Join(' ', films)))}\n{story}");
            string lost = string.Join(' ', story.Seen.Except(owned[0]).Except(story.Refused));
            Assert.True(lost.Length == 0, $"Story {number} has lost {lost}.\n{story}");
            foreach (string machine in story.Machines) Directory.Delete(machine, recursive: true);
        }
    }

    [Theory]
    [InlineData("earn", "lose", true)]
    [InlineData("lose", "earn lose", false)]
    [InlineData("buy", "lose", false)]
    [InlineData("earn", "win", false)]
    [InlineData("", "lose", false)]
    [InlineData("Oven", "earn lose", true)]
    public void Whoever_has_played_on_two_machines_at_once_is_asked_only_when_coins_or_what_they_bought_would_be_lost(string there, string here, bool isAsked)
    {
        string[] machines = MakeMachines(2);
        int asked = 0;
        PlayOn(machines[0], "win");
        PlayOn(machines[1], "");
        BreakServer(1);
        PlayOn(machines[1], here);
        BreakServer(0);
        PlayOn(machines[0], there);
        PlayOn(machines[1], "");
        Assert.Equal(isAsked, asked > 0);
        int soft = 300 + (there == "buy" ? 100 : 0) + (here.Contains("earn", StringComparison.Ordinal) ? 5000 : 0);
        if (!isAsked) Assert.Equal(soft, FarmGlance.Read(Read(Path.Combine(machines[1], "save.xml")))!.Soft);

        void PlayOn(string machine, string deeds) => asked += Spend(machine, deeds);
    }

    [Fact]
    public void A_machine_that_gives_way_to_another_one_of_the_same_price_can_be_taken_back()
    {
        string[] machines = MakeMachines(2);
        Spend(machines[0], "win");
        Spend(machines[1], "");
        BreakServer(1);
        Spend(machines[1], "Oven");
        BreakServer(0);
        Spend(machines[0], "Cow lose");
        GameState state = OpenAndGiveWay(machines[1]);
        Assert.False(state.UpgradesDeliveryController.IsDeliveryInProgress("America", "Oven"));
        state.StateController.FindReplacedFarm()!.Keep(false);
        Assert.True(state.UpgradesDeliveryController.IsDeliveryInProgress("America", "Oven"));
    }

    [Fact]
    public void What_was_paid_for_on_a_farm_that_gives_way_is_on_the_other_machine_before_this_game_is_closed()
    {
        string[] machines = MakeMachines(2);
        Spend(machines[0], "win");
        Spend(machines[1], "");
        BreakServer(1);
        Spend(machines[1], "buy");
        BreakServer(0);
        Spend(machines[0], "win");
        Visit(machines[1]);
        Assert.Equal(1, Visit(machines[0]).ShopController.PurchaseCount);
    }

    /// <summary>The farm with the purchase gives way to that of the other machine, which is further. One of the two has no network when that happens.</summary>
    [Theory]
    [InlineData("offer", "small", 0, "big")]
    [InlineData("offer", "small", 1, "big")]
    [InlineData("offer", "small big", 1, "")]
    [InlineData("", "offer small", 0, "")]
    public void What_was_bought_of_a_starter_pack_is_offered_on_no_other_machine(string before, string bought, int offline, string left)
    {
        string[] machines = MakeMachines(2), deeds = ["win", bought];
        Spend(machines[0], "win " + before);
        Spend(machines[1], "");
        BreakServer(1);
        Spend(machines[offline], deeds[offline]);
        BreakServer(0);
        Spend(machines[1 - offline], deeds[1 - offline]);
        GameState state = Visit(machines[offline]);
        Assert.Equal(2, state.ProgressController.NextLevelId!.LevelIndex);
        StarterPackController packs = state.StarterPackController;
        packs.TryStartStarterPack();
        Assert.Equal(left, packs.HasActiveStarterPack ? string.Join(' ', ((string[])["small", "big"]).Except(packs.ActiveStarterPackState!.BoughtProductIds)) : "");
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
            Assert.Equal((evening, soft), (evening, FarmGlance.Read(Read(Path.Combine(machine, "save.xml")))!.Soft));
        }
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
        int calls = _server.Answers.Count;
        Play(GameState.Instance);
        App.SetFocus(false);
        Settle(GameState.Instance);
        Assert.Equal(calls + 1, _server.Answers.Count);

        // Over night the session ends.
        _server.Services[^1] = new PlayerService(_keys, _data.Path);
        App.SetFocus(true);
        GameState.Instance.SaveAndUpload(important: false);
        Settle(GameState.Instance);
        Settle(GameState.Instance);
        Assert.True(GameState.Instance.StateController.IsSaved);
    }

    [Fact]
    public void Whoever_looks_at_the_game_again_after_an_hour_without_a_server_has_the_farm_saved_at_once()
    {
        double now = 0;
        GameState state = Visit(_folder);
        Time.RealClock = () => now;
        BreakServer(1);
        Play(state);
        state.SaveAndUpload(important: true);
        for (; now < 3600; now += 60) Settle(state);
        App.SetFocus(false);
        Settle(state);
        BreakServer(0);
        App.SetFocus(true);
        Settle(state);
        Settle(state);
        Assert.True(state.StateController.IsSaved);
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
            state.SaveAndUpload(important: true);
            Settle(state);
        }
        state = OpenOn(machines[1]);
        Settle(state, isHandled: false);
        state.StateController.TryHandleStateResult();
        Assert.Equal((500, null), (state.BalanceController.Soft, state.StateController.FindReplacedFarm()));
    }

    /// <summary>It does not know what makes a purchase one of its own.</summary>
    [Fact]
    public void A_purchase_that_an_older_game_has_saved_again_is_no_second_one()
    {
        string[] machines = MakeMachines(2);
        Spend(machines[0], "win buy");
        Spend(machines[1], "");
        BreakServer(1);
        Spend(machines[1], "spend");
        BreakServer(0);
        string save = Path.Combine(machines[1], "save.xml");
        XmlDocument farm = Read(save);
        ((XmlElement)farm.SelectSingleNode("root/shop/payments/payment[@id]")!).RemoveAttribute("id");
        farm.Save(save);
        Assert.Equal(0, Spend(machines[1], "win"));
        Visit(machines[0]);
        Assert.Equal(350, FarmGlance.Read(Read(Path.Combine(machines[0], "save.xml")))!.Soft);
    }

    [Fact]
    public void A_farm_whose_files_are_all_broken_comes_back_from_the_cloud()
    {
        GameState state = Visit(_folder);
        Play(state);
        Play(state);
        state.SaveAndUpload(important: true);
        Settle(state);
        foreach (string file in Directory.GetFiles(PathOf(""), "save.xml*"))
            File.WriteAllText(file, File.ReadAllText(file)[..(int)(new FileInfo(file).Length / 2)]);
        Assert.Equal(2, Visit(_folder).ProgressController.NextLevelId!.LevelIndex);
    }

    [Fact]
    public void Whoever_has_one_machine_is_not_asked_because_an_answer_was_lost()
    {
        Spend(_folder, "win");
        GameState state = Visit(_folder);
        state.BalanceController.AddSoft(5000, "test");
        BreakServer(2);
        state.SaveAndUpload(important: true);
        Settle(state);
        Spend(_folder, "spend lose");
        BreakServer(0);
        Assert.Equal(0, Spend(_folder, ""));
    }

    [Fact]
    public void A_gift_does_not_give_way_to_a_farm_on_which_nothing_was_won()
    {
        string[] machines = MakeMachines(2);
        Step(1, frames: 20);
        GameState.Instance.SaveAndUpload(important: true);
        Settle(GameState.Instance);
        GameState state = OpenOn(machines[1]);
        state.RewardController.SetPendingRewardInfo("gift", new RewardInfo { Soft = 1 });
        Settle(state);
        Assert.Contains("gift", state.RewardController.PendingRewardIds);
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
        if (farm == "set aside") File.Copy(Path.Combine(cut, "save.xml.replaced"), Path.Combine(cut, "save.xml"), overwrite: true);

        FarmChoice? farms = OpenOn(cut).StateController.FindReplacedFarm();
        Assert.Equal((here, other), (farms?.Here.Level, farms?.Other.Level));
        if (farms == null) return;
        Settle(GameState.Instance, isHandled: false);
        farms.Keep(false);
        Settle(GameState.Instance);
        Assert.Equal(other, 1 + Visit(machines[0]).ProgressController.NextLevelId!.LevelIndex);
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
            SaveElsewhere();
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
        BreakServer(1);
        state.StateController.FindReplacedFarm()!.Keep(false);
        Settle(state);
        BreakServer(0);
        // The player has looked at something else meanwhile, so the menu asks the cloud at once.
        App.SetFocus(false);
        App.SetFocus(true);
        state.SaveAndUpload(important: false);
        Settle(state);
        Assert.Equal(2, Visit(machines[0]).ProgressController.NextLevelId!.LevelIndex);
    }

    /// <summary>Two open games would write over each other for ever.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_refused_farm_comes_back_when_the_player_or_the_support_says_so(bool isBySupport)
    {
        string[] machines = MakeMachinesApart();
        GameState state = OpenAndGiveWay(machines[1]);
        state.StateController.FindReplacedFarm()!.Keep(false);
        Settle(state);
        state.SaveAndUpload(important: true);
        Settle(state);
        Assert.Equal(2, state.ProgressController.NextLevelId!.LevelIndex);
        if (isBySupport) SaveElsewhere(before: 2, isBySupport);
        else
        {
            state = OpenAndGiveWay(machines[0]);
            state.StateController.FindReplacedFarm()!.Keep(false);
            Settle(state);
        }
        Assert.Equal(3, Visit(machines[1]).ProgressController.NextLevelId!.LevelIndex);
    }

    /// <summary>The player has preferred a farm to one that went on elsewhere, without a network.</summary>
    [Fact]
    public void A_choice_between_two_farms_undoes_nothing_that_was_won_since()
    {
        string[] machines = MakeMachinesApart();
        BreakServer(1);
        Spend(machines[0], "win win");
        BreakServer(0);
        GameState state = OpenAndGiveWay(machines[1]);
        state.StateController.FindReplacedFarm()!.Keep(false);
        Settle(state);
        Assert.Equal(5, Visit(machines[0]).ProgressController.NextLevelId!.LevelIndex);
    }

    [Fact]
    public void A_farm_of_which_the_disk_takes_no_copy_does_not_give_way()
    {
        string[] machines = MakeMachinesApart();
        string aside = Path.Combine(machines[1], "save.xml.replaced");
        File.Delete(aside);
        Directory.CreateDirectory(aside);
        Assert.Equal(2, Visit(machines[1]).ProgressController.NextLevelId!.LevelIndex);
        Directory.Delete(aside);
        Assert.Equal(3, Visit(machines[1]).ProgressController.NextLevelId!.LevelIndex);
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
        foreach (string file in Directory.GetFiles(Path.Combine(_data.Path, "players"), forgotten, SearchOption.AllDirectories)) File.Delete(file);
        Spend(machines[0], "");
        Assert.Equal(0, Spend(machines[1], ""));
        Assert.Equal(soft, FarmGlance.Read(Read(Path.Combine(machines[1], "save.xml")))!.Soft);
    }

    /// <summary>The player copied too little, or the power failed as soon as the server knew who plays here. Both clouds have come to the same number.</summary>
    [Theory]
    [InlineData("save.xml")]
    [InlineData("player.key", "device.json")]
    public void Another_farm_in_the_cloud_is_not_written_over(params string[] copied)
    {
        string[] machines = MakeMachines(2);
        foreach (string machine in machines) File.Delete(Path.Combine(machine, "player.key"));
        Spend(machines[1], "win win win");
        Spend(machines[0], "win");
        Assert.Equal(ReadVersion(machines[0]), ReadVersion(machines[1]));
        foreach (string file in copied) File.Copy(Path.Combine(machines[0], file), Path.Combine(machines[1], file), overwrite: true);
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
        int calls = _server.Answers.Count;
        state.StateController.TryHandleStateResult();
        for (; _server.Answers.Count < calls + 2; Thread.Sleep(1)) Step(0.1f);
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
        string key = Path.Combine(machines[1], "player.key");
        File.Delete(key);
        Spend(machines[0], "win win");
        Spend(machines[1], "win earn");
        string own = File.ReadAllText(key);
        File.Copy(Path.Combine(machines[0], "player.key"), key, overwrite: true);
        Assert.Equal((1, 2), (TakeOther(), ReadLevel(machines[1])));
        File.WriteAllText(key, own);
        Assert.Equal((1, 1), (TakeOther(), ReadLevel(machines[1])));
        Assert.Equal(5300, FarmGlance.Read(Read(Path.Combine(machines[1], "save.xml")))!.Soft);

        int TakeOther()
        {
            int asked = 0;
            GameState state = OpenOn(machines[1]);
            state.StateController.OnFarmsMet.Subscribe(this, farms =>
            {
                asked++;
                farms.Keep(false);
            });
            Settle(state);
            World.Quit();
            return asked;
        }
    }

    /// <summary>The window has promised it, and the other machine only goes on.</summary>
    [Fact]
    public void The_farm_that_was_not_chosen_is_kept_when_the_player_has_gone_on_elsewhere()
    {
        string[] machines = MakeMachines(3);
        string key = Path.Combine(machines[1], "player.key");
        File.Delete(key);
        Spend(machines[0], "win win");
        Spend(machines[1], "win earn");
        File.Copy(Path.Combine(machines[0], "player.key"), key, overwrite: true);
        GameState state = OpenOn(machines[1]);
        state.StateController.OnFarmsMet.Subscribe(this, static farms => farms.Keep(false));
        Settle(state);
        World.Quit();
        Spend(machines[0], "win");
        Spend(machines[1], "");
        Assert.Equal((3, 5300), ReadBoth());

        // The server forgets all farms, and the next one that comes there is worth nothing.
        foreach (string file in Directory.GetFiles(Path.Combine(_data.Path, "players"), "save.*", SearchOption.AllDirectories)) File.Delete(file);
        Spend(machines[2], "");
        Spend(machines[1], "");
        Assert.Equal((3, 5300), ReadBoth());

        (int, int) ReadBoth() => (ReadLevel(machines[1]), FarmGlance.Read(Read(Path.Combine(machines[1], "save.xml.replaced")))!.Soft);
    }

    /// <summary>The machine that it comes from may be gone.</summary>
    [Fact]
    public void A_farm_that_gives_way_in_the_cloud_alone_is_kept()
    {
        string[] machines = MakeMachines(2);
        Spend(machines[0], "win");
        Spend(machines[1], "");
        BreakServer(1);
        Spend(machines[1], "win");
        BreakServer(0);
        Spend(machines[0], "earn");
        Spend(machines[1], "");
        Assert.Equal((2, 5300), (ReadLevel(machines[1]), FarmGlance.Read(Read(Path.Combine(machines[1], "save.xml.replaced")))!.Soft));
    }

    /// <summary>As <see cref="A_machine_that_gives_way_to_another_one_of_the_same_price_can_be_taken_back"/>, in the town.</summary>
    [Fact]
    public void A_building_that_gives_way_to_another_one_of_the_same_price_can_be_taken_back()
    {
        string[] machines = MakeMachines(2);
        Spend(machines[0], "win");
        Spend(machines[1], "");
        BreakServer(1);
        Spend(machines[1], "spend");
        Build(machines[1], "ChickenCoop");
        BreakServer(0);
        Spend(machines[0], "spend");
        Build(machines[0], "SunflowerField");
        Spend(machines[0], "lose");
        Assert.NotNull(OpenAndGiveWay(machines[1]).StateController.FindReplacedFarm());

        static void Build(string machine, string type)
        {
            string save = Path.Combine(machine, "save.xml");
            XmlDocument farm = Read(save);
            farm.SelectSingleNode("root/meta/placed_factories")!.InnerXml = $"<factory id='{Guid.NewGuid()}' type='{type}' x='1' y='1'/>";
            farm.Save(save);
        }
    }

    [Fact]
    public void What_is_taken_back_survives_a_power_cut()
    {
        string[] machines = MakeMachinesApart();
        GameState state = OpenAndGiveWay(machines[1]);
        FarmChoice farms = state.StateController.FindReplacedFarm()!;
        string cut = PathOf("cut"), aside = Path.Combine(machines[1], "save.xml.replaced"), before = File.ReadAllText(aside);
        Directory.CreateDirectory(cut);
        var watch = new Thread(() =>
        {
            while (true)
            {
                try
                {
                    if (File.ReadAllText(aside) == before) continue;
                    foreach (string file in Directory.GetFiles(machines[1]).OrderBy(static file => Path.GetFileName(file) != "save.xml"))
                        File.Copy(file, Path.Combine(cut, Path.GetFileName(file)), overwrite: true);
                    return;
                }
                catch (IOException) { }
            }
        });
        watch.IsBackground = true;
        watch.Start();
        farms.Keep(false);
        Assert.True(watch.Join(TimeSpan.FromMinutes(1)), "The farm that gave way is not set aside.");
        int here = ReadLevel(cut);
        FarmChoice? again = OpenOn(cut).StateController.FindReplacedFarm();
        Assert.True(here == 2 || again != null, $"Level {here}, and nothing to take back.");
    }

    [Fact]
    public void A_refused_farm_that_the_support_has_brought_back_is_not_refused_again_without_a_question()
    {
        string[] machines = MakeMachines(3);
        string key = Path.Combine(machines[1], "player.key");
        File.Delete(key);
        Spend(machines[1], "win win win");
        Spend(machines[0], "win earn");
        File.Copy(Path.Combine(machines[0], "player.key"), key, overwrite: true);
        GameState state = OpenOn(machines[1]);
        state.StateController.OnFarmsMet.Subscribe(this, static farms => farms.Keep(true));
        Settle(state);
        World.Quit();
        FileInfo rich = new DirectoryInfo(Path.Combine(_data.Path, "players")).GetFiles("save.*", SearchOption.AllDirectories)
            .Where(static save => File.ReadAllText(save.FullName).Contains(@"soft=\u00225300", StringComparison.Ordinal)).MaxBy(static save => save.Name)!;
        File.WriteAllText(Path.Combine(rich.DirectoryName!, "save.00000099.json"),
            File.ReadAllText(rich.FullName).Replace(@"externally=\u0022false", @"externally=\u0022True", StringComparison.Ordinal));
        // Somewhere else it is only looked at.
        Spend(machines[2], "");
        Assert.Equal(5300, FarmGlance.Read(Read(Path.Combine(machines[2], "save.xml")))!.Soft);
        Assert.Equal(1, Spend(machines[1], ""));
    }

    /// <summary>Instead of the key alone.</summary>
    [Theory]
    [InlineData("win buy", "lose buy")]
    [InlineData("buy", "win win")]
    [InlineData("win", "win buy")]
    public void Whoever_has_copied_the_whole_folder_keeps_what_was_paid_for_on_either_machine(string here, string there)
    {
        string[] machines = MakeMachines(1);
        Spend(machines[0], "win buy");
        string copy = PathOf("copy");
        CopyFolder(machines[0], copy);
        BreakServer(1);
        Spend(machines[0], here);
        Spend(copy, there);
        BreakServer(0);
        int bought = 1 + $"{here} {there}".Split(' ').Count(static deed => deed == "buy"), level = 2 + Math.Max(here.Split("win").Length, there.Split("win").Length) - 1;
        for (int round = 0; round < 2; round++)
        {
            Spend(copy, "");
            Spend(machines[0], "");
        }
        foreach (string machine in (string[])[copy, machines[0]])
        {
            XmlDocument farm = Read(Path.Combine(machine, "save.xml"));
            Assert.Equal((bought, 300 + 100 * bought, level),
                (farm.SelectNodes("root/shop/payments/payment")!.Count, FarmGlance.Read(farm)!.Soft, FarmGlance.Read(farm)!.Level));
        }
    }

    [Fact]
    public void Which_farm_stays_is_asked_once_though_the_other_machine_saves_its_own_again()
    {
        string[] machines = MakeMachines(2);
        File.Delete(Path.Combine(machines[1], "player.key"));
        Spend(machines[1], "win");
        Spend(machines[0], "win");
        File.Copy(Path.Combine(machines[0], "player.key"), Path.Combine(machines[1], "player.key"), overwrite: true);
        GameState state = OpenOn(machines[1]);
        int asked = 0;
        state.StateController.OnFarmsMet.Subscribe(this, farms =>
        {
            if (asked++ == 0) SaveElsewhere();
            farms.Keep(true);
        });
        Settle(state);
        Settle(state);
        Assert.Equal((1, true), (asked, state.StateController.IsSaved));
    }

    [Fact]
    public void The_chosen_farm_stays_when_the_player_goes_on_while_the_other_one_is_still_being_saved()
    {
        string[] machines = MakeMachines(2);
        File.Delete(Path.Combine(machines[1], "player.key"));
        Spend(machines[1], "win win win buy");
        Spend(machines[0], "win");
        File.Copy(Path.Combine(machines[0], "player.key"), Path.Combine(machines[1], "player.key"), overwrite: true);
        GameState state = OpenOn(machines[1]);
        Settle(state, isHandled: false);
        int calls = _server.Answers.Count;
        FarmChoice? met = null;
        state.StateController.OnFarmsMet.Subscribe(this, farms => met = farms);
        state.StateController.TryHandleStateResult();
        state.SaveAndUpload(important: true);
        while (_server.Answers.Count == calls)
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

    /// <summary>There the clock was wrong, and the game is still open.</summary>
    [Fact]
    public void What_began_without_a_network_lasts_as_long_on_the_other_machine()
    {
        string[] machines = MakeMachines(2);
        Spend(machines[0], "win");
        Spend(machines[1], "");
        BreakServer(1);
        Clock.Now = DateTime.UtcNow.AddDays(-9);
        GameState state = OpenOn(machines[1]);
        while (!state.TimeController.IsAvailable) Step(0.5f);
        state.LivesController.AddUnlimitedLives(TimeDelta.FromSpan(TimeSpan.FromHours(1)), "test");
        BreakServer(0);
        Visit(machines[1]);
        state = Visit(machines[0]);
        Assert.InRange(state.LivesController.UnlimitedLivesFinishTime - state.TimeController.InterpolatedTime, TimeSpan.FromMinutes(50), TimeSpan.FromHours(1));
    }

    [Fact]
    public void Saved_games_that_are_switched_off_for_a_while_find_their_player_again()
    {
        Spend(_folder, "win earn");
        GameState state = Visit(_folder);
        string player = state.StateController.PlayerId;
        state.DefsController.SetFeatureOverride(FeatureNames.AnonymousSaveProgress, isOn: false);
        Assert.Equal("", state.StateController.PlayerId);
        state.BalanceController.TrySubSoft(50, "test");
        Assert.Equal(0, Spend(_folder, ""));
        Assert.Equal(player, Visit(_folder).StateController.PlayerId);
    }

    [Fact]
    public void What_the_player_wins_while_the_cloud_answers_is_not_lost()
    {
        GameState state = Visit(_folder);
        Play(state);
        state.SaveAndUpload(important: true);
        Settle(state);
        string key = File.ReadAllText(PathOf("player.key"));

        string second = PathOf("second");
        Directory.CreateDirectory(second);
        File.Copy(PathOf("resources.bundle"), Path.Combine(second, "resources.bundle"));
        File.WriteAllText(Path.Combine(second, "player.key"), key);
        state = OpenOn(second);
        Settle(state, isHandled: false);
        Assert.True(state.StateController.HasResult);
        for (int level = 0; level < 3; level++) Play(state);
        state.StateController.TryHandleStateResult();
        Settle(state);
        Assert.Equal(3, state.ProgressController.NextLevelId!.LevelIndex);
        Assert.Equal(3, Visit(_folder).ProgressController.NextLevelId!.LevelIndex);
    }

    [Fact]
    public void A_full_purse_comes_along()
    {
        string[] machines = MakeMachines(2);
        GameState state = Visit(machines[0]);
        Play(state);
        state.BalanceController.AddSoft(int.MaxValue, "test");
        state.RewardController.SetPendingRewardInfo("gift", new RewardInfo { Soft = 1 });
        state.SaveAndUpload(important: true);
        Settle(state);
        Assert.Equal(int.MaxValue, Visit(machines[1]).BalanceController.Soft);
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
        string save = Path.Combine(machines[0], "save.xml");
        XmlDocument farm = Read(save);
        ((XmlElement)farm.SelectSingleNode("root/progress")!).SetAttribute("farm", "Mountain");
        farm.Save(save);
        BreakServer(1);
        if (isPlayedHere) Spend(machines[1], "win win");
        BreakServer(0);
        Spend(machines[0], "earn");
        Assert.Equal(isPlayedHere, Spend(machines[1], "") > 0);
        if (!isPlayedHere) Assert.Equal("Mountain", Read(Path.Combine(machines[1], "save.xml")).SelectSingleNode("root/progress/@farm")!.Value);
    }

    /// <summary>The studio switches saved games off, or a maker begins anew, while the server is slow.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_was_logged_out_while_a_login_was_under_way_is_saved_again_later(bool isNewPlayer)
    {
        Spend(_folder, "win");
        _server.Break(Backend, new Fault.Stall());
        GameState state = OpenOn(_folder);
        state.SaveAndUpload(important: true);
        Step(0.1f, 3);
        Assert.True(state.CloudController.IsLoginInProgress);
        BreakServer(0);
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

    /// <summary>What lies in the cloud, or lay there so many saves before, comes there once more: from another open machine, or late from this one.</summary>
    private void SaveElsewhere(int before = 0, bool isBySupport = false)
    {
        FileInfo[] saves = [.. new DirectoryInfo(Path.Combine(_data.Path, "players")).GetFiles("save.*", SearchOption.AllDirectories)
            .OrderByDescending(static save => save.LastWriteTimeUtc)];
        File.WriteAllText(Path.Combine(saves[0].DirectoryName!, "save.00000099.json"),
            File.ReadAllText(saves[before].FullName).Replace(@"externally=\u0022false", $@"externally=\u0022{isBySupport}", StringComparison.Ordinal));
    }

    /// <summary>The farm from the cloud takes the place of the one that lies there.</summary>
    private GameState OpenAndGiveWay(string machine)
    {
        GameState state = OpenOn(machine);
        Settle(state, isHandled: false);
        state.StateController.TryHandleStateResult();
        return state;
    }

    /// <summary>All with the same key.</summary>
    private string[] MakeMachines(int count)
    {
        string[] machines = [.. Enumerable.Range(0, count).Select(static number => PathOf($"machine{number}"))];
        foreach (string machine in machines)
        {
            Directory.CreateDirectory(machine);
            File.Copy(PathOf("resources.bundle"), Path.Combine(machine, "resources.bundle"));
        }
        Visit(machines[0]).Save();
        foreach (string machine in machines[1..]) File.Copy(Path.Combine(machines[0], "player.key"), Path.Combine(machine, "player.key"));
        return machines;
    }

    /// <summary>Two that have both won something since they met. The first one is further, and the cloud has its farm.</summary>
    private string[] MakeMachinesApart()
    {
        string[] machines = MakeMachines(2);
        Spend(machines[0], "win");
        Spend(machines[1], "");
        BreakServer(1);
        Spend(machines[1], "win");
        BreakServer(0);
        Spend(machines[0], "win win");
        return machines;
    }

    /// <summary>An evening on a machine, at whose end the player closes the game. Answers how often there was a choice of two farms.</summary>
    private int Spend(string machine, string deeds)
    {
        MainThread.Enter();
        Clock.Now += TimeSpan.FromDays(1);
        GameState state = OpenOn(machine);
        int asked = 0;
        state.StateController.OnFarmsMet.Subscribe(this, _ => asked++);
        Settle(state);
        foreach (string deed in deeds.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (deed == "buy") Buy(state);
            else if (deed is "small" or "big") Buy(state, deed);
            else if (deed == "offer") state.StarterPackController.TryStartStarterPack();
            else if (deed is "Oven" or "Cow") Assert.True(Build(state, deed));
            else if (deed == "earn") state.BalanceController.AddSoft(5000, "test");
            else if (deed == "spend") state.BalanceController.TrySubSoft(50, "test");
            else Play(state, isWon: deed == "win");
        }
        World.Quit();
        return asked;
    }

    private static bool Build(GameState state, string machine) => state.BalanceController.TryBuy(100, "test",
        () => state.UpgradesDeliveryController.TryStartDelivery("America", machine, level: 1, price: 100));

    private static void CopyFolder(string from, string to)
    {
        if (Directory.Exists(to)) return;
        Directory.CreateDirectory(to);
        foreach (string file in Directory.GetFiles(from)) File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
    }

    private static void Buy(GameState state, string product = "coins", Action? deliver = null)
    {
        ShopController shop = state.ShopController;
        shop.Store = new OpenStore();
        Assert.Equal(PurchaseFailReason.None, shop.Buy(shop.GetProductInfo(product)!, deliver).Result);
    }

    /// <summary>The player opens the game on a machine, and gives it a moment.</summary>
    private GameState Visit(string machine)
    {
        GameState state = OpenOn(machine);
        Settle(state);
        return state;
    }

    private GameState OpenOn(string machine)
    {
        GameState.SafeInstance?.FinishSaving();
        AppPaths.Data = machine;
        return Open();
    }

    /// <summary>A visit that ends at any moment, well or not.</summary>
    private void Live(Story story, string machine)
    {
        int fault = story.Chance.Next(6);
        BreakServer(fault);
        Clock.Now += TimeSpan.FromMinutes(1 + story.Chance.Next(60));
        GameState state = OpenOn(machine);
        story.Note($"{Path.GetFileName(machine)} level {state.ProgressController.NextLevelId!.LevelIndex}, server {fault}:");
        if (story.Chance.Next(2) == 0) Answer(state, story);
        string[] deeds = Deeds.Split(' ');
        for (int deed = story.Chance.Next(6); deed > 0; deed--)
        {
            string what = deeds[story.Chance.Next(deeds.Length)];
            story.Note(what);
            switch (what)
            {
                case "win" or "lose":
                    Play(state, isWon: what == "win");
                    break;
                case "buy":
                    string bought = $"bought{story.Bought++}";
                    Buy(state, deliver: story.Chance.Next(2) == 0 ? null : () => Owe(bought, soft: 100));
                    break;
                case "film":
                    string seen = story.NextFilm();
                    var ads = new TestAds();
                    state.AdvertisementController.ActiveProvider = ads;
                    state.AdvertisementController.ShowRewardedVideo("Gift", static _ => { }, onEarned: () => Owe(seen));
                    TestAds.See();
                    if (story.Chance.Next(3) == 0) return;   // The game ends on the last picture.
                    ads.End();
                    break;
                case "wait":
                    Settle(state, isHandled: false);
                    if (story.Chance.Next(2) == 0) Answer(state, story);
                    break;
                default:
                    state.SaveAndUpload(important: true);
                    Step(0.1f, story.Chance.Next(4));   // The answer may be late.
                    break;
            }
        }
        // With a server that fails it takes its two seconds.
        if (story.Chance.Next(fault is 0 or > 3 ? 2 : 10) > 0) return;
        story.Note("close");
        World.Quit();

        void Owe(string id, int soft = 1) => state.RewardController.SetPendingRewardInfo(id, new RewardInfo { Soft = soft });
    }

    /// <summary>The player comes to the menu, chooses whenever there is a choice, and takes what was bought.</summary>
    private static void Answer(GameState state, Story story)
    {
        PlayerStateController save = state.StateController;
        FarmChoice? met = null;
        Action<FarmChoice> meet = choice => met = choice;
        save.OnFarmsMet.Subscribe(story, meet);
        for (int answers = 0; answers < 20; answers++)
        {
            Settle(state, isHandled: false);
            if ((met ?? save.FindReplacedFarm()) is { } choice)
            {
                bool isHere = story.IsContent || story.Chance.Next(2) == 0;
                HashSet<string> here = ReadSeen(state.Describe());
                choice.Keep(isHere);
                story.Refused.UnionWith(isHere ? ReadSeen(state.ReadSetAside()!) : here);
                story.Note($"{(met == null ? "told" : "asked")}, {(isHere ? "stays" : "changes")}");
                met = null;
            }
            else if (save.HasResult) save.TryHandleStateResult();
            else break;
        }
        save.OnFarmsMet.Unsubscribe(meet);
        using UnsaveGroup group = state.BeginUnsaveGroup(saveAnyways: true);
        RewardController rewards = state.RewardController;
        foreach (string id in rewards.PendingRewardIds.Except(story.Seen))
        {
            state.BalanceController.AddSoft(rewards.GetPendingRewardInfo(id)!.Soft, "test");
            rewards.ResetPendingRewardInfo(id);
        }
    }

    private static XmlDocument Read(string file)
    {
        GameState.SafeInstance?.FinishSaving();
        var document = new XmlDocument();
        document.Load(file);
        return document;
    }

    private static HashSet<string> ReadSeen(XmlDocument farm) =>
        [.. farm.SelectNodes("root/reward/pending_reward/@id[starts-with(., 'seen')]")!.Cast<XmlNode>().Select(static id => id.Value!)];

    private static void Settle(GameState state, bool isHandled = true)
    {
        PlayerStateController save = state.StateController;
        for (int frame = 0; frame < 20_000; frame++)
        {
            Step(0.5f);
            if (state.CloudController.IsAnonymousLoginInProgress || save.IsInProgress) Thread.Sleep(1);
            else if (isHandled && save.FindReplacedFarm() is { } farms) farms.Keep(true);
            else if (save.HasResult && isHandled) save.TryHandleStateResult();
            else return;
        }
        Assert.Fail("The cloud never came to rest.");
    }

    private static string ReadVersion(string machine) =>
        Read(Path.Combine(machine, "save.xml")).SelectSingleNode("root/player_state/@last_updated_version")!.Value!;

    private void BreakServer(int kind)
    {
        Fault? fault = kind switch
        {
            1 => new Fault.Status(503),
            2 => new Fault.Cut(10),
            3 => new Fault.Instead("<html>Welcome to our hotel"u8.ToArray()),
            _ => null,
        };
        if (fault == null) _server.Mend(Backend);
        else _server.Break(Backend, fault);
    }

    private static int ReadLevel(string machine)
    {
        GameState.SafeInstance?.FinishSaving();
        string file = Path.Combine(machine, "save.xml");
        return !File.Exists(file) ? 0 : int.Parse(Read(file).SelectSingleNode("root/progress/@level")!.Value!, CultureInfo.InvariantCulture);
    }

    /// <param name="Machines">Their folders.</param>
    private sealed record Story(Random Chance, string[] Machines)
    {
        private readonly List<string> _notes = [];

        public bool IsContent { get; set; }

        /// <summary>How many packs of coins.</summary>
        public int Bought { get; set; }

        /// <summary>Films.</summary>
        public List<string> Seen { get; } = [];

        /// <summary>Films whose rewards were on farms that the player did not choose.</summary>
        public HashSet<string> Refused { get; } = [];

        public string NextFilm()
        {
            Seen.Add($"seen{Seen.Count}");
            return Seen[^1];
        }

        public void Note(string what) => _notes.Add(what);

        public override string ToString() => string.Join(' ', _notes);
    }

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

    private sealed class OpenStore : IStore
    {
        public string GetPriceText(IProductInfo product) => "";

        public Task<PurchaseFailReason> Buy(IProductInfo product) => Task.FromResult(PurchaseFailReason.None);
    }
}
