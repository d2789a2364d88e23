namespace Tillory.Tests.Economy;

public sealed class UpgradeTests : EconomyTest
{
    [Theory]
    // An upgrade that takes 30 minutes is bought at noon. Then the game is closed for so long.
    [InlineData("00:29:00", 0, "00:01:00")]
    [InlineData("00:30:00", 1, "00:00:00")]
    [InlineData("3.00:00:00", 1, "00:00:00")]
    // The player sets the clock back: the wait is never longer than that for a new delivery.
    [InlineData("-1.00:00:00", 0, "00:30:00")]
    public void An_upgrade_arrives_while_the_game_is_closed(string away, int level, string timeLeft)
    {
        GameState state = Open();
        Assert.True(Buy(state, 100));
        Assert.False(Buy(state, 100));
        Assert.Equal(200, state.BalanceController.Soft);

        Clock.Now += TimeSpan.Parse(away);
        UpgradesDeliveryController delivery = Open().UpgradesDeliveryController;
        Assert.Equal(level == 1, delivery.CanFinishAnyDelivery);
        Assert.Equal(TimeSpan.Parse(timeLeft), delivery.GetDeliveryTimeLeft("America", "Oven").Span);
        Assert.Equal(level == 1 ? ["Oven"] : [], delivery.CompleteFinishedDeliveries());
        Assert.Empty(delivery.CompleteFinishedDeliveries());

        state = Open();
        Assert.Equal((level, level == 0),
            (state.UpgradesController.GetCurUpgradeLevel("America", "Oven"), state.UpgradesDeliveryController.IsDeliveryInProgress("America", "Oven")));
    }

    [Fact]
    public void A_wait_can_be_shortened_for_coins_and_ads()
    {
        GameState state = Open();
        UpgradesDeliveryController delivery = state.UpgradesDeliveryController;
        Assert.Equal([0, 20, 50, 50, 90, 90], new[] { 0, 9, 10, 19, 20, 60 }.Select(minutes => delivery.GetDeliverySkipPriceSoft(TimeDelta.FromMin(minutes))));

        Buy(state, 100);
        Pass(TimeSpan.FromDays(-1));   // The player sets the clock back.
        Assert.Equal(30, delivery.GetDeliveryTimeLeft("America", "Oven").Minutes);
        delivery.AdSkipDelivery("America", "Oven");
        Pass(TimeSpan.FromMinutes(5));
        Assert.Equal((15, 50), (delivery.GetDeliveryTimeLeft("America", "Oven").Minutes, delivery.GetDeliveryProgressPercent("America", "Oven")));
        Assert.True(delivery.CanAdSkipDelivery("America", "Oven"));
        delivery.AdSkipDelivery("America", "Oven");
        Assert.False(delivery.CanAdSkipDelivery("America", "Oven"));
        Assert.Equal(5, delivery.GetDeliveryTimeLeft("America", "Oven").Minutes);

        var events = new AnalyticsWatch();
        Assert.Equal((true, false), (BuyTime(), BuyTime()));   // a double click
        state = Open();
        Assert.Equal((180, true), (state.BalanceController.Soft, state.UpgradesDeliveryController.CanFinishAnyDelivery));
        Assert.Equal(["skip_time_purchase 20 1 Oven 83", "spend_soft 20 delivery_skip"], events.Texts);

        bool BuyTime() => state.BalanceController.TryBuy(20, "delivery_skip", () => delivery.SoftSkipDelivery("America", "Oven", isTutorial: false));
    }

    [Fact]
    public void Whoever_leaves_the_farm_loses_what_is_still_on_its_way()
    {
        GameState state = Open();
        Buy(state, 0);
        for (int i = 0; i < 3; i++) Play(state);
        Pass(TimeSpan.FromDays(1));
        Assert.False(state.UpgradesDeliveryController.CanFinishAnyDelivery);

        var events = new AnalyticsWatch();
        state.TryRefreshConfigs();
        Assert.False(state.UpgradesDeliveryController.IsDeliveryInProgress("America", "Oven"));
        Assert.Equal(["delivery_lost 100 1 Oven"], events.Texts);
    }

    [Fact]
    public void What_is_on_its_way_arrives_also_when_new_configs_have_taken_it_away_and_moved_it_to_a_later_level()
    {
        Buy(Open(), 100);
        Clock.Now += TimeSpan.FromDays(1);
        EmbedGame(more: [("Configs/Balance/FarmConfig_America",
            "<root><farm name='America'><upgrades><upgrade name='Cow'><levels><level/><level/></levels></upgrade></upgrades></farm></root>")]);
        Assert.False(Open().UpgradesDeliveryController.CanFinishAnyDelivery);
        EmbedGame(isPaid: false);
        Assert.False(Open().UpgradesDeliveryController.CanFinishAnyDelivery);
        Assert.Empty(Log.Records);   // the shop asks in every frame

        EmbedGame(more: [("Configs/Balance/FarmConfig_America", """
            <root><farm name='America'><upgrades>
              <upgrade name='Oven'><levels><level/><level unlock_level='1' price_soft='100' delivery_time='30m'/></levels></upgrade>
            </upgrades></farm></root>
            """)]);
        Assert.Equal(["Oven"], Open().UpgradesDeliveryController.CompleteFinishedDeliveries());
    }

    [Fact]
    public void Machines_join_the_kitchen_and_are_recommended_in_time()
    {
        GameState state = Open();
        UpgradesController upgrades = state.UpgradesController;
        string saved = state.Describe().OuterXml;
        Assert.Equal(["Oven", "Cow"], upgrades.GetUpgradableUpgradeNames("America"));
        Assert.Equal((0, -1, false),
            (upgrades.GetCurUpgradeLevel("America", "Oven"), upgrades.GetCurUpgradeLevel("America", "Cow"), upgrades.NeedShowAnyUpgradeUnlock));
        Assert.Equal(saved, state.Describe().OuterXml);
        Assert.Equal((false, false), (upgrades.IsUpgradesShopUnlocked(new LevelId("America", 0)), upgrades.IsAnyAffectedByTractorUpgradeUnlocked("America")));

        Play(state);
        upgrades = Open().UpgradesController;
        Assert.Equal(["Cow"], upgrades.GetNeedToShowUnlockedUpgrades());
        upgrades.SetNeedToShowUnlockedUpgradesShown();
        Assert.Equal((0, false, true),
            (upgrades.GetCurUpgradeLevel("America", "Cow"), upgrades.NeedShowAnyUpgradeUnlock, upgrades.IsAnyAffectedByTractorUpgradeUnlocked("America")));
        Assert.True(upgrades.IsUpgradesShopUnlockLevel(new LevelId("America", 1)));

        LevelId[] levels = [new("America", 0), new("America", 1), new("America", 2)];
        Assert.Equal(["", "Oven", "Oven Cow"], levels.Select(level => string.Join(' ', upgrades.GetRecommendedUpgrades(level))));
        Assert.Equal([0, 1, 2], levels.Select(level => upgrades.GetRecommendedUpgradeLevel("Oven", level)));
        Assert.Equal([true, true, false], new[] { 0, 1, 2 }.Select(level => upgrades.IsUpgradeLevelUnlocked("Oven", level, levels[1])));
        Assert.Equal([true, false], new[] { "America", "Sunny" }.Select(farm => upgrades.IsEfficiencyUpgrade(farm, "Oven")));
    }

    [Fact]
    public void Only_the_next_level_of_a_machine_in_the_current_kitchen_can_be_had()
    {
        GameState state = Open();
        UpgradesController upgrades = state.UpgradesController;
        Assert.Equal((true, false, false),
            (upgrades.CanUpgrade("America", "Oven"), upgrades.CanUpgrade("America", "Cow"), upgrades.CanUpgrade("Sunny", "Oven")));
        Assert.True(upgrades.TryUpgrade("America", "Oven"));
        Assert.False(upgrades.TryUpgrade("America", "Oven"));
        Play(state);
        Play(state);
        Assert.True(upgrades.TryUpgrade("America", "Oven"));
        Assert.False(upgrades.TryUpgrade("America", "Oven"));
        Assert.Equal(2, Open().UpgradesController.GetCurUpgradeLevel("America", "Oven"));
    }

    [Fact]
    public void Without_paid_upgrades_machines_get_better_by_themselves_and_are_kept_when_that_changes()
    {
        EmbedGame(isPaid: false);
        GameState state = Open();
        Assert.Equal([1, -1, -1], Levels(state));
        for (int i = 0; i < 2; i++) Play(state);
        Assert.Equal([2, 1, -1], Levels(state));
        Assert.False(state.UpgradesController.TryUpgrade("America", "Oven"));

        string save = File.ReadAllText(PathOf("save.xml"));
        File.WriteAllText(PathOf("save.xml"), save.Replace("<upgrades", "<upgrades need_migrate=\"true\""));
        EmbedGame();
        Assert.Equal([2, 1, -1], Levels(Open()));

        static int[] Levels(GameState state)
        {
            UpgradesController upgrades = state.UpgradesController;
            return [upgrades.GetCurUpgradeLevel("America", "Oven"),
                upgrades.GetCurUpgradeLevel("America", "Cow"), upgrades.GetCurUpgradeLevel("Sunny", "Oven")];
        }
    }

    private static bool Buy(GameState state, int price) =>
        state.BalanceController.TryBuy(price, "upgrade", () => state.UpgradesDeliveryController.TryStartDelivery("America", "Oven", 1, price));

    private sealed class AnalyticsWatch : IAnalyticsBackend
    {
        public AnalyticsWatch() => GameAnalytics.Instance.Amplitude.Backends.Add(this);

        public List<string> Texts { get; } = [];

        public void LogEvent(string name, Dictionary<string, object?>? properties, Guid correlationId) => Texts.Add($"{name} {string.Join(' ', properties!.Values)}");

        public void SetUserProperty(string name, string value) { }
    }
}
