namespace Tillory.Tests.Economy;

/// <summary>Sales and starter packs. The player begins at noon on the fourth of May.</summary>
public sealed class OfferTests : EconomyTest
{
    public OfferTests()
    {
        foreach (string picture in SaleCdnResourceNames.AllNecessaryResourcesNames) PutPicture("stall", picture);
    }

    [Theory]
    [InlineData("start='2026-05-04 12-00'", true)]
    [InlineData("start='2026-05-04 12-01'", false)]
    [InlineData("start='2026-05-01' end='2026-05-04 12-00'", false)]
    // From ten to one, each day or each other day.
    [InlineData("start='2026-05-01 10-00' end='2026-05-01 13-00' interval='1d'", true)]
    [InlineData("start='2026-05-01 10-00' end='2026-05-01 12-00' interval='1d'", false)]
    [InlineData("start='2026-05-01 10-00' end='2026-05-01 13-00' interval='2d'", false)]
    [InlineData("start='2026-05-01 10-00' end='2026-05-01 13-00' interval='-1d'", false, "Sale 'Fair' has an interval below zero")]
    [InlineData("enabled='false'", false)]
    [InlineData("trigger='AfterLevelLoss'", false)]
    [InlineData("view_id='barn'", false)]
    [InlineData("view_id='../Cached/stall'", false)]
    [InlineData("segment='Rich'", false)]
    [InlineData("segment='All'", true)]
    [InlineData("blocking_sales='Other,Picnic'", false)]
    [InlineData("blocking_sales='Other'", true)]
    public void A_sale_starts_at_its_moment(string attributes, bool starts, string? error = null)
    {
        PutSales("<sale name='Picnic' enabled='true' view_id='stall' trigger='AfterLevelEnd' duration='1m'/>", Sale(attributes));
        SalesController sales = Open().SalesController;
        Assert.True(sales.TryStartSales(SaleTriggerType.AfterLevelEnd));
        Pass(TimeSpan.Zero);
        Assert.Equal((starts, starts), (sales.TryStartSales(SaleTriggerType.MetaEnter), sales.IsSaleActive("Fair")));
        Assert.Equal(error, Log.Records.Select(static record => record.Text).FirstOrDefault());
    }

    [Fact]
    public void A_sale_that_comes_again_does_so_after_its_days()
    {
        PutSales(Sale("start='2026-05-04 10-00' end='2026-05-04 20-00' interval='1d' duration='2h' finish_show_period='3h' soft='50'"),
            Sale("duration='1h'").Replace("Fair", "Once"));
        SalesController sales = Open().SalesController;
        var log = new List<string>();
        // A sale starts at the first hour at which it can. It takes a reload in between, too.
        for (int hour = 12; hour < 12 + 24; hour++)
        {
            sales.TryStartSales(SaleTriggerType.MetaEnter);
            log.Add($"{hour % 24}:{string.Concat(sales.ActiveSaleStates.Keys.Order().Select(name => name[0]))}");
            if (hour == 12) sales = Open().SalesController;
            Pass(TimeSpan.FromHours(1));
        }
        Assert.Equal(["12:FO", "13:F", "10:F", "11:F"], log.Where(entry => !entry.EndsWith(':')));

        FinishedSaleState fair = sales.FinishedSaleStates["Fair"];
        Assert.Equal((Noon.AddDays(1), Noon.AddDays(1).AddHours(3), SaleFinishReason.TimeOut, 50),
            (fair.EndTime, fair.MaxShowTime, fair.FinishReason, fair.RewardInfo!.Soft));
    }

    /// <summary>The player closes the game in the middle of a sale.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(7, true)]
    [InlineData(24, false)]
    [InlineData(28, true)]
    public void A_sale_comes_again_however_long_the_player_was_away(int days, bool starts)
    {
        PutSales(Sale("start='2026-05-04 10-00' end='2026-05-05 20-00' interval='7d' duration='2h'"));
        Open().SalesController.TryStartSales(SaleTriggerType.MetaEnter);
        Clock.Now += TimeSpan.FromDays(days);
        Assert.Equal(starts, Open().SalesController.TryStartSales(SaleTriggerType.MetaEnter));
    }

    [Fact]
    public void Whoever_sets_the_clock_back_does_not_keep_a_sale_for_longer()
    {
        PutSales(Sale("duration='2h'"));
        SalesController sales = Open().SalesController;
        sales.TryStartSales(SaleTriggerType.MetaEnter);
        sales.SetActiveSaleLastShown("Fair");
        Clock.Now -= TimeSpan.FromDays(30);
        ActiveSaleState sale = Open().SalesController.ActiveSaleStates["Fair"];
        Assert.Equal((Clock.Now.AddHours(2), Clock.Now), (sale.EndTime, sale.LastShown));
    }

    /// <summary>The clock is that many days ahead when a sale begins, and when it ends.</summary>
    [Theory]
    [InlineData(7000, 7000)]
    [InlineData(0, -7000)]
    public void A_clock_that_was_wrong_by_years_costs_nobody_the_next_sale(int begin, int end)
    {
        PutSales(Sale("start='2026-05-04 10-00' end='2026-05-05 20-00' interval='7d' duration='2h'"));
        Clock.Now = Noon.AddDays(begin);
        Assert.True(Open().SalesController.TryStartSales(SaleTriggerType.MetaEnter));
        Clock.Now = Noon.AddDays(end);
        Open();
        Pass(TimeSpan.FromHours(2));
        Clock.Now = Noon.AddDays(7);
        Assert.True(Open().SalesController.TryStartSales(SaleTriggerType.MetaEnter));
    }

    [Fact]
    public void A_sale_ends_when_it_is_sold_out_or_taken_back()
    {
        PutSales(Sale("purchase_limit='2' duration='1d'"), Sale("duration='1d'").Replace("Fair", "Gone"), Sale("duration='1d'").Replace("Fair", "Off"));
        SalesController sales = Open().SalesController;
        sales.TryStartSales(SaleTriggerType.MetaEnter);
        var ends = new List<(string, SaleFinishReason)>();
        sales.OnSaleFinished.Subscribe(this, ends.Add);
        foreach (string name in new[] { "Fair", "Off", "Fair", "Off", "Fair" }) sales.OnSalePurchased(name);
        Assert.Equal([("Fair", SaleFinishReason.PurchaseLimitMet)], ends);

        PutSales(Sale(""), Sale("enabled='false'").Replace("Fair", "Off"));
        sales = Open().SalesController;
        Assert.Equal([("Fair", 3), ("Gone", 2), ("Off", 3)], sales.FinishedSaleStates.Values.Select(sale => (sale.Name, (int)sale.FinishReason)).Order());
        Assert.Empty(Log.Records);
    }

    [Fact]
    public void A_starter_pack_goes_with_its_time_its_levels_or_its_bundles()
    {
        PutPacks("Early' max_level='2", "Late' min_level='2' max_level='3", "Off' enabled='false", "Last' max_level='9");
        GameState state = Open();
        StarterPackController packs = state.StarterPackController;
        Assert.Equal((true, false, "Early", Noon.AddHours(2)),
            (packs.TryStartStarterPack(), packs.TryStartStarterPack(), packs.ActiveStarterPackName, packs.ActiveStarterPackEndTime));
        packs.UpdateActiveStarterPackLastShowTime();
        Play(state);
        Assert.True(packs.HasActiveStarterPack);
        Play(state);
        Assert.False(packs.HasActiveStarterPack);

        Assert.True(packs.TryStartStarterPack());
        Pass(TimeSpan.FromHours(2));
        Assert.False(packs.TryFinishActiveStarterPackByTime());
        Pass(TimeSpan.FromSeconds(1));
        Assert.True(packs.TryFinishActiveStarterPackByTime());
        packs.AddFinishedStarterPackBoughtProductId("Late", "small");

        Assert.True(packs.TryStartStarterPack());
        packs = Open().StarterPackController;
        foreach (string id in new[] { "small", "small", "big" })
        {
            Assert.False(packs.TryFinishActiveStarterPackByAcquire());
            packs.AddActiveStarterPackBoughtProductId(id);
        }
        Assert.True(packs.TryFinishActiveStarterPackByAcquire());
        Assert.Equal("Active starter pack 'Last' already has bought product id 'small'", Assert.Single(Log.Records).Text);
        Assert.False(packs.TryStartStarterPack());

        // Only the one whose time ran out may be seen once more.
        DateTime late = Noon.AddHours(2).AddSeconds(1);
        Assert.Equal(
            [("Early", StarterPackFinishReason.Progress, true, Noon.AddHours(1), 0),
                ("Late", StarterPackFinishReason.Time, false, late.AddHours(1), 1), ("Last", StarterPackFinishReason.Acquired, true, late.AddHours(1), 2)],
            Open().StarterPackController.FinishedStarterPackStates
                .Select(pack => (pack.Name, pack.FinishReason, pack.ShownAfterFinish, pack.MaxShowAfterFinishTime, pack.BoughtProductIds.Count)));
    }

    [Fact]
    public void A_starter_pack_that_is_taken_back_is_over()
    {
        PutPacks("Early' max_level='9");
        Assert.True(Open().StarterPackController.TryStartStarterPack());
        PutPacks("Early' enabled='false", "Next' max_level='9");
        StarterPackController packs = Open().StarterPackController;
        Assert.Equal((StarterPackFinishReason.Config, false), (Assert.Single(packs.FinishedStarterPackStates).FinishReason, packs.HasActiveStarterPack));
        Assert.True(packs.TryStartStarterPack());
    }

    /// <param name="isOnline">The server tells that it is earlier than the player's clock said.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_clock_that_was_wrong_for_an_evening_does_not_keep_a_starter_pack_for_longer(bool isOnline)
    {
        using CloudSettings? settings = isOnline ? new CloudSettings("http://127.0.0.1:1") : null;
        PutPacks("Early' max_level='9");
        StarterPackController packs = Open().StarterPackController;
        Assert.True(packs.TryStartStarterPack());
        packs.UpdateActiveStarterPackLastShowTime();
        Clock.Now -= TimeSpan.FromDays(30);
        packs = Open().StarterPackController;
        Time.RealClock = static () => 100;
        if (isOnline) LogIn(Clock.Now);
        Assert.Equal((Clock.Now.AddHours(2), Clock.Now), (packs.ActiveStarterPackEndTime, packs.ActiveStarterPackLastShowTime));
    }

    /// <summary>A sale that starts in the menu, unless the attributes say otherwise.</summary>
    private static string Sale(string attributes)
    {
        IEnumerable<string> defaults = new[] { "enabled='true'", "view_id='stall'", "trigger='MetaEnter'" }
            .Where(value => !attributes.Contains(value.Split('=')[0] + "="));
        return $"<sale name='Fair' {string.Join(' ', defaults)} {attributes}/>";
    }

    private static void PutSales(params string[] sales) => EmbedGame(more:
    [
        ("Configs/Main/SalesConfig",
            $"<root><sales>{string.Concat(sales.Select(static (sale, i) => sale.Replace("<sale ", $"<sale product_id='{i}' ")))}</sales></root>"),
        ("Configs/Main/SegmentationConfig", "<root><segment name='All'/></root>"),
    ]);

    private static void PutPacks(params string[] packs) => EmbedGame(more:
        ("Configs/Main/StarterPackConfig",
            $"<root>{string.Concat(packs.Select(static pack => $"<starter_pack name='{pack}'{(pack.Contains("enabled") ? "" : " enabled='true'")} duration='2h' finish_show_period='1h'/>"))}</root>"));

    private static void PutPicture(string pack, string name)
    {
        string folder = PathOf("Sales/Cached");
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, $"{pack}_{name}.png"), "");
    }
}
