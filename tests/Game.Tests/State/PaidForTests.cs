using System.Xml;
using Tillory.Server;

namespace Tillory.Tests.State;

/// <summary>What the player has paid for, with money or with time, comes along to each machine, and only once.</summary>
public sealed class PaidForTests : TravelTest
{
    /// <summary>What a story says that is begun at any moment, and how often.</summary>
    private const string Deeds = "win win lose buy film film wait wait save";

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
            var story = new Story(new Random(number), [.. names.Select(name => MakeMachine(number + name))]);
            Visit(story.Machines[0]);
            bool hasOwnFarm = story.Chance.Next(4) == 0;
            if (hasOwnFarm) Live(story, story.Machines[1]);
            foreach (string machine in story.Machines[1..]) BringKey(story.Machines[0], machine);
            for (int visit = 0; visit < 3 * names.Length; visit++) Live(story, story.Machines[story.Chance.Next(names.Length)]);

            MendServer();
            // Whoever takes a farm back on one machine and another one on the other will never be content.
            story.IsContent = true;
            for (int round = 0; round < 4; round++)
                foreach (string machine in story.Machines) Answer(OpenOn(machine), story);
            foreach (string machine in story.Machines)
            {
                (int, int) bought = (CountPayments(machine), ReadCoins(machine) - ReadSeen(ReadFarm(machine)).Count);
                Assert.True((story.Bought, 300 + 100 * story.Bought) == bought, $"Story {number}: {story.Bought} bought, on the farm are {bought}.\n{story}");
            }
            HashSet<string>[] owned = [.. story.Machines.Select(static machine => ReadSeen(ReadFarm(machine)))];
            Assert.True(Array.TrueForAll(owned, owned[0].SetEquals),
                $"Story {number}: {string.Join(" | ", owned.Select(static films => string.Join(' ', films)))}\n{story}");
            string lost = string.Join(' ', story.Seen.Except(owned[0]).Except(story.Refused));
            Assert.True(lost.Length == 0, $"Story {number} has lost {lost}.\n{story}");
            foreach (string machine in story.Machines) Directory.Delete(machine, recursive: true);
        }
    }

    [Fact]
    public void What_was_paid_for_on_a_farm_that_gives_way_is_on_the_other_machine_before_this_game_is_closed()
    {
        string[] machines = MakeMachinesApart("win", "buy");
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
        BreakServer();
        Spend(machines[offline], deeds[offline]);
        MendServer();
        Spend(machines[1 - offline], deeds[1 - offline]);
        GameState state = Visit(machines[offline]);
        Assert.Equal(2, state.ProgressController.NextLevelId!.LevelIndex);
        StarterPackController packs = state.StarterPackController;
        packs.TryStartStarterPack();
        Assert.Equal(left, packs.HasActiveStarterPack ? string.Join(' ', ((string[])["small", "big"]).Except(packs.ActiveStarterPackState!.BoughtProductIds)) : "");
    }

    /// <summary>It does not know what makes a purchase one of its own.</summary>
    [Fact]
    public void A_purchase_that_an_older_game_has_saved_again_is_no_second_one()
    {
        string[] machines = MakeMachines(2);
        Spend(machines[0], "win buy");
        Spend(machines[1], "");
        BreakServer();
        Spend(machines[1], "spend");
        MendServer();
        ChangeFarm(machines[1], "shop/payments/payment[@id]", static payment => payment.RemoveAttribute("id"));
        Assert.Equal(0, Spend(machines[1], "win"));
        Visit(machines[0]);
        Assert.Equal(350, ReadCoins(machines[0]));
    }

    /// <summary>Instead of the key alone.</summary>
    [Theory]
    [InlineData("win buy", "lose buy")]
    [InlineData("buy", "win win")]
    [InlineData("win", "win buy")]
    public void Whoever_has_copied_the_whole_folder_keeps_what_was_paid_for_on_either_machine(string here, string there)
    {
        string machine = MakeMachines(1)[0];
        Spend(machine, "win buy");
        string copy = PathOf("copy");
        CopyFolder(machine, copy);
        BreakServer();
        Spend(machine, here);
        Spend(copy, there);
        MendServer();
        int bought = 1 + $"{here} {there}".Split(' ').Count(static deed => deed == "buy"), level = Math.Max(here.Split("win").Length, there.Split("win").Length);
        for (int round = 0; round < 2; round++)
        {
            Spend(copy, "");
            Spend(machine, "");
        }
        foreach (string each in (string[])[copy, machine])
            Assert.Equal((bought, 300 + 100 * bought, level), (CountPayments(each), ReadCoins(each), ReadLevel(each)));
    }

    /// <summary>A visit that ends at any moment, well or not.</summary>
    private void Live(Story story, string machine)
    {
        Fault? fault = ChangeServer(story.Chance);
        Clock.Now += TimeSpan.FromMinutes(1 + story.Chance.Next(60));
        GameState state = OpenOn(machine);
        story.Note($"{Path.GetFileName(machine)} level {state.ProgressController.NextLevelId!.LevelIndex}, server {fault?.GetType().Name ?? "there"}:");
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
        if (story.Chance.Next(fault == null ? 2 : 10) > 0) return;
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

    private static int CountPayments(string machine) => ReadFarm(machine).SelectNodes("root/shop/payments/payment")!.Count;

    private static HashSet<string> ReadSeen(XmlDocument farm) =>
        [.. farm.SelectNodes("root/reward/pending_reward/@id[starts-with(., 'seen')]")!.Cast<XmlNode>().Select(static id => id.Value!)];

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
}
