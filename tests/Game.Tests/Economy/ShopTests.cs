using Tillory.Shop;

namespace Tillory.Tests.Economy;

public sealed class ShopTests : EconomyTest
{
    private const string Contents = """
        <boosters><booster type='Zen' amount='2'/></boosters><unlimited_boosters><unlimited_booster type='Shield' time='1h'/></unlimited_boosters>
        """;

    private readonly TestStore _store = new();

    public ShopTests() => EmbedGame(feature: FeatureNames.NoAdsOffer, more:
    [
        ("Configs/Main/ShopConfig", $"""
            <root>
              <bundles><bundle product_id='basket' price='4.5' soft='500' unlimited_lives='1h'>{Contents}</bundle><bundle product_id='shared'/></bundles>
              <soft_packs><soft_pack product_id='coins' price='0.5' soft='100'/><soft_pack product_id='basket' soft='1'/></soft_packs>
              <no_ads_offer product_id='calm' price='2.5' soft='20' show_interval='1d'/>
              <additional><product product_id='gift' soft='7'/></additional>
            </root>
            """),
        ("Configs/Locales/LocaleConfig_English", "<root><text name='Common.Price' text='${0}.{1:00}'/><text name='Common.Free' text='Free'/><text name='Common.TimeDelta.PrettyShortHours' text='{0}h'/></root>"),
        ("Configs/Main/SalesConfig",
            $"<root><sales><sale name='Fair' product_id='fair' price='1.99' soft='30'>{Contents}<meta_objects><meta_object type='Well' amount='1'/></meta_objects></sale></sales></root>"),
        ("Configs/Main/StarterPackConfig",
            "<root><starter_pack name='Welcome'><bundle product_id='welcome'><reward soft='5'/></bundle><bundle product_id='shared'/></starter_pack></root>"),
    ]);

    [Fact]
    public void Every_product_is_found_once_and_says_what_it_holds()
    {
        ShopController shop = OpenShop(out _);
        Assert.Equal("Product id 'basket' occurs twice", Assert.Single(Log.Records).Text);
        Assert.Equal(
            [ProductType.Bundle, ProductType.StarterPackBundle, ProductType.SoftPack, ProductType.NoAdsOffer, ProductType.Sale, null],
            new[] { "basket", "shared", "coins", "calm", "fair", "gift" }.Select(id => shop.GetProductInfo(id)?.Type));

        RewardInfo fair = ShopController.ConvertProductInfoToRewardInfo(shop.GetProductInfo("fair")!)!;
        Assert.Equal((30, "2 Zen", "01:00:00 UnlimitedShield", "Well"),
            (fair.Soft, $"{fair.Boosters[0]}", $"{fair.UnlimitedBoosters[0]}", fair.MetaObjects[0].MetaObjectType));
        Assert.Equal(new RewardInfo { Soft = 100 }, ShopController.ConvertProductInfoToRewardInfo(shop.GetProductInfo("coins")!));
        Assert.Null(ShopController.ConvertProductInfoToRewardInfo(shop.GetProductInfo("welcome")!));
        // What a player gets is changed later, doubled for example. The catalogue must not be.
        fair.Boosters[0].Amount = 99;
        Assert.Equal(2, ((SaleInfo)shop.GetProductInfo("fair")!).RewardInfo.Boosters[0].Amount);
    }

    [Theory]
    // The player has 300 coins.
    [InlineData("basket", 800, 2, 1, true)]
    [InlineData("coins", 400, 0, 0, false)]
    [InlineData("calm", 320, 0, 0, false)]
    [InlineData("fair", 330, 2, 0, true)]
    public void What_is_bought_is_in_the_stock_afterwards(string id, int soft, int boosters, int unlimitedLivesHours, bool hasUnlimitedBooster)
    {
        ShopController shop = OpenShop(out GameState state);
        Play(state);
        state.BoostersController.CheckUnlockBoosters();
        int gift = state.BoostersController.GetBoosterAmount(BoosterType.Zen);
        shop.Buy(shop.GetProductInfo(id)!);
        _store.Answer(PurchaseFailReason.None);

        state = Open();
        Assert.Equal((soft, boosters, unlimitedLivesHours, hasUnlimitedBooster), (state.BalanceController.Soft,
            state.BoostersController.GetBoosterAmount(BoosterType.Zen) - gift, (int)state.LivesController.UnlimitedLivesLeft.TotalHours,
            state.BoostersController.IsUnlimitedBoosterActive(BoosterType.Shield)));
        Assert.True(state.ShopController.IsBought(id));
    }

    [Fact]
    public void Only_a_finished_purchase_brings_anything()
    {
        ShopController shop = OpenShop(out GameState state);
        IProductInfo coins = shop.GetProductInfo("coins")!;
        var answers = new List<(PurchaseFailReason, bool)>();
        shop.OnPurchaseFinished.Subscribe(this, finished => answers.Add((finished.FailReason, finished.Success)));
        int deliveries = 0, told = 0;
        EventManager.Subscribe<IAnalyticsEvent>(this, change => told += change.EventName == "inapp_purchase_received" ? 1 : 0);

        foreach (PurchaseFailReason answer in new[] { PurchaseFailReason.Cancelled, PurchaseFailReason.PurchaseDeferred, PurchaseFailReason.None })
        {
            // An impatient player taps twice.
            shop.Buy(coins, () => deliveries++);
            shop.Buy(coins, () => deliveries++);
            _store.Answer(answer);
        }

        Assert.Equal([(PurchaseFailReason.Cancelled, false), (PurchaseFailReason.PurchaseDeferred, false), (PurchaseFailReason.None, true)], answers);
        Assert.Equal((1, 1, 1, 300), (deliveries, told, Open().ShopController.PurchaseCount, state.BalanceController.Soft));
    }

    [Fact]
    public void The_shop_knows_what_the_player_has_spent()
    {
        ShopController shop = OpenShop(out _);
        Assert.Equal((false, 0, 0, 0, DateTime.MinValue),
            (shop.IsPayer, shop.GetTotalSpent(), shop.GetFirstPaymentPrice(), shop.GetBiggestPaymentPrice(), shop.GetLastPurchaseTime()));
        Assert.False(shop.TryGetMostExpensiveBoughtItemPrice(out _));

        foreach (string id in new[] { "calm", "basket", "coins" })
        {
            shop.Buy(shop.GetProductInfo(id)!);
            _store.Answer(PurchaseFailReason.None);
            Pass(TimeSpan.FromDays(15));
        }
        // The first payment is 45 days old, the second exactly 30.
        Assert.Equal((7.5f, 5f, 2.5f, 4.5f), (shop.GetTotalSpent(), shop.GetTotalSpentLastMonth(), shop.GetFirstPaymentPrice(), shop.GetBiggestPaymentPrice()));
        Assert.Equal(Noon.AddDays(30), shop.GetLastPurchaseTime());
        Assert.Equal("$4.50", shop.GetPriceText(shop.GetProductInfo("basket")!));
    }

    [Fact]
    public void Where_nobody_can_pay_the_smallest_basket_is_free_once_a_day()
    {
        ShopController shop = OpenShop(out GameState state);
        shop.Store = new LocalStore();
        IProductInfo basket = shop.GetProductInfo("basket")!;
        Assert.Equal(("Free", "$0.50"), (shop.GetPriceText(basket), shop.GetPriceText(shop.GetProductInfo("coins")!)));
        foreach (string id in new[] { "coins", "basket", "basket" }) shop.Buy(shop.GetProductInfo(id)!);
        Assert.Equal((800, "12h", false), (state.BalanceController.Soft, shop.GetPriceText(basket), shop.IsPayer));
        Assert.Equal((TimeDelta.FromHours(12), null), (shop.GetWaitForGift(basket), shop.GetWaitForGift(shop.GetProductInfo("coins")!)));
        Pass(TimeSpan.FromHours(12));
        Assert.True(shop.IsGift(basket) && shop.GetWaitForGift(basket) == null);

        Assert.False(Open().ShopController.IsGift(new ShopBundleInfo()));
        shop.Store = _store;
        Assert.False(shop.IsGift(basket));
    }

    [Fact]
    public void A_payer_is_remembered_with_the_farm_until_they_leave_it()
    {
        ShopController shop = OpenShop(out GameState state);
        Play(state);
        Assert.Equal(("", false), Status());
        shop.Buy(shop.GetProductInfo("coins")!);
        _store.Answer(PurchaseFailReason.None);
        Assert.Equal(("America", false), Status());
        Play(state);
        Assert.Equal(("America", false), Status());
        Play(state);
        Assert.Equal(("America", true), Status());
        state = Open();
        Assert.Equal(("America", true), Status());

        // An older save does not know it.
        File.WriteAllText(PathOf("save.xml"), File.ReadAllText(PathOf("save.xml")).Replace("start_farm_name=\"America\" moved=\"true\"", ""));
        state = Open();
        Assert.Equal(("Sunny", false), Status());

        (string, bool) Status() => (state.PayerStatusController.PayerSetFarmName, state.PayerStatusController.PayerMovedFromStartFarm);
    }

    [Fact]
    public void The_offer_without_ads_comes_after_the_first_ad_and_not_too_often()
    {
        OpenShop(out GameState state);
        state.Save();
        Assert.False(CanShow());
        string save = File.ReadAllText(PathOf("save.xml"));
        File.WriteAllText(PathOf("save.xml"),
            save.Replace("<advertisement ", "<advertisement_old ")
                .Replace("</root>", "<advertisement><total_watched_by_type name='Interstitial' value='1'/></advertisement></root>"));
        ShopController shop = OpenShop(out state);
        Assert.True(CanShow());
        state.NoAdsOfferController.OnNoAdsOfferWindowShown();
        Pass(TimeSpan.FromHours(24) - TimeSpan.FromSeconds(1));
        Assert.False(CanShow());
        Pass(TimeSpan.FromSeconds(1));
        Assert.True(CanShow());
        shop.Buy(shop.GetProductInfo("coins")!);
        _store.Answer(PurchaseFailReason.None);
        Assert.False(CanShow() || state.NoAdsOfferController.CanShowNoAdsOffer);

        bool CanShow() => state.NoAdsOfferController.CanShowNoAdsOfferWindow;
    }

    [Fact]
    public async Task Whoever_shows_ads_hears_what_was_paid()
    {
        GameState state = Open();
        var payments = new List<double>();
        var shop = new ShopController(state, FarmContext.Instance.ConfigsLoader, state.LocaleController, state.TimeController, new CommonRewardProcessor(state),
            payments.Add) { Store = _store };
        shop.TryRefreshConfig();
        foreach (PurchaseFailReason answer in (PurchaseFailReason[])[PurchaseFailReason.Cancelled, PurchaseFailReason.None])
        {
            Task<PurchaseFailReason> purchase = shop.Buy(shop.GetProductInfo("fair")!);
            _store.Answer(answer);
            await purchase;
        }
        Assert.Equal([1.99], payments);
    }

    private ShopController OpenShop(out GameState state)
    {
        state = Open();
        state.ShopController.Store = _store;
        return state.ShopController;
    }

    private sealed class TestStore : IStore
    {
        private TaskCompletionSource<PurchaseFailReason> _answer = new();

        public string GetPriceText(IProductInfo product) => "";

        public Task<PurchaseFailReason> Buy(IProductInfo product) => (_answer = new TaskCompletionSource<PurchaseFailReason>()).Task;

        public void Answer(PurchaseFailReason answer)
        {
            _answer.SetResult(answer);
            Step();
        }
    }
}
