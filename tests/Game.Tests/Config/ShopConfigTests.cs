namespace Tillory.Tests.Config;

public sealed class ShopConfigTests : GameTest
{
    [Fact]
    public void Products_are_read_with_all_they_hold()
    {
        var shop = ReadConfig<ShopConfig>("""
            <bundles><bundle product_id="basket" steam_dlc_id="7" price="4.999" soft="500" unlimited_lives="1h 30m" label="Popular">
              <boosters><booster type="Zen" amount="2"/></boosters><unlimited_boosters><unlimited_booster type="Shield" time="1h 30m"/></unlimited_boosters>
            </bundle></bundles>
            <no_ads_offer product_id="calm" steam_dlc_id="7" price="2.99" show_interval="12h"/>
            <additional><product product_id="gift"><meta_objects><meta_object type="Well" amount="1"/></meta_objects></product></additional>
            """);
        ShopBundleInfo basket = shop.Bundles[0];
        Assert.Equal((7u, 5f, 500, TimeDelta.FromMin(90), "Popular"), (basket.SteamDlcId, basket.Price, basket.RewardInfo.Soft, basket.RewardInfo.UnlimitedLives, basket.Label));
        Assert.Equal(("2 Zen", "01:30:00 UnlimitedShield"), ($"{basket.RewardInfo.Boosters[0]}", $"{basket.RewardInfo.UnlimitedBoosters[0]}"));
        Assert.Equal((0u, 2.99f, TimeDelta.FromHours(12)), (shop.NoAdsOfferInfo!.SteamDlcId, shop.NoAdsOfferInfo.Price, shop.NoAdsOfferInfo.ShowInterval));
        Assert.Equal("Well", shop.AdditionalProducts[0].RewardInfo.MetaObjects[0].MetaObjectType);
        Assert.Equal(["ShopBundleInfo(ProductId='basket')", "ShopNoAdsOfferInfo(ProductId='calm')"],
            new IProductInfo[] { basket, shop.NoAdsOfferInfo }.Select(static product => product.ToString()));

        Assert.Null(ReadConfig<ShopConfig>("").NoAdsOfferInfo);
        Assert.Empty(Log.Records);
    }

    [Theory]
    [InlineData("start='2026-05-01 18-30' end='2026-05-02' interval='7d'", "2026-05-01 18:30", "2026-05-02 00:00", 7, 0)]
    [InlineData("start='2026-05-01 18:30' interval='7d'", "0001-01-01 00:00", "0001-01-01 00:00", 0, 1)]
    public void A_sale_that_comes_again_needs_an_end(string attributes, string start, string end, int days, int errors)
    {
        SaleInfo sale = ReadConfig<SalesConfig>($"<sales><sale name='Fair' {attributes}/></sales>").SaleInfos[0];
        Assert.Equal((start, end, 24f * days), ($"{sale.StartTime:yyyy-MM-dd HH:mm}", $"{sale.EndTime:yyyy-MM-dd HH:mm}", sale.Interval.Hours));
        Assert.Equal((false, 168f), (sale.Enabled, sale.FinishShowPeriod.Hours));
        Assert.Equal(errors, Log.Records.Count);
    }

    [Fact]
    public void Packs_and_segments_hold_their_parts_directly()
    {
        StarterPackInfo pack = ReadConfig<StarterPackConfig>("""
            <starter_pack name="Welcome" min_level="1" max_level="10"><bundle product_id="small" discount_label="LesserPrice"><reward soft="5" unlimited_lives="1h"/></bundle><bundle/></starter_pack>
            """).StarterPackInfos[0];
        Assert.Equal((10, 2, "LesserPrice"), (pack.MaxLevel, pack.BundleInfos.Count, pack.BundleInfos[0].DiscountType));
        Assert.Equal(new RewardInfo { Soft = 5, UnlimitedLives = TimeDelta.FromHours(1) }, pack.BundleInfos[0].RewardInfo);
        Assert.True(pack.BundleInfos[1].RewardInfo.IsEmpty);

        SegmentInfo segment = ReadConfig<SegmentationConfig>("<segment name='Back'><condition parameter='days_since_last_session' check='greater_or_equals' test_value='3'/></segment>").SegmentInfos[0];
        Assert.Equal((SegmentConditionParameterType.DaysSinceLastSession, SegmentConditionCheckType.GreaterOrEquals, "3"),
            (segment.ConditionInfos[0].ParameterType, segment.ConditionInfos[0].CheckType, segment.ConditionInfos[0].TestValueRaw));
    }
}
