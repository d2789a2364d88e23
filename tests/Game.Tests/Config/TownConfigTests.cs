namespace Tillory.Tests.Config;

public sealed class TownConfigTests : GameTest
{
    private List<MetaFarmInfo>? _farms;

    [Theory]
    [InlineData("3, -4", 3, -4)]
    [InlineData(" +3 ,-4 ", 3, -4)]
    [InlineData("3; -4", null, null)]
    [InlineData("1, 2, 3", null, null)]
    [InlineData("1, ", null, null)]
    [InlineData("", null, null)]
    public void A_cell_is_two_numbers(string text, int? x, int? y)
    {
        GridCoords cell = ReadConfig<MetaConfig>($"<main_road><coords value='{text}'/></main_road>").MainRoadInfo.Coords[0].Value;
        Assert.Equal(x == null ? GridCoords.Empty : new GridCoords(x.Value, y!.Value), cell);
        Assert.Equal(x == null ? [text.Length == 0 ? "Coords value is null or empty" : $"Coords value has invalid format '{text}'"] : [],
            Log.Exceptions.Select(static error => error.GetBaseException().Message));
    }

    [Fact]
    public void Land_is_measured_with_its_borders()
    {
        List<MetaRegionInfo> regions = ReadConfig<MetaConfig>("""
            <regions><region id="a"><zone><min_coords value="0, 0"/><max_coords value="2, 1"/></zone></region><region id="b" unlockable="never"><zone><min_coords value="?"/><max_coords value="2, 1"/></zone></region></regions>
            """).RegionInfos;
        Assert.Equal([true, false], regions.Select(static region => region.IsUnlockable));
        Assert.Equal([true, true, false, false], new GridCoords[] { new(0, 0), new(2, 1), new(3, 1), new(2, -1) }.Select(regions[0].ZoneInfos[0].Contains));
        Assert.False(regions[1].ZoneInfos[0].Contains(new GridCoords(1, 1)));
    }

    [Theory]
    [InlineData(30, 5)]
    [InlineData(60, 20)]
    [InlineData(600, 50)]
    public void The_longer_a_building_takes_the_more_it_costs_to_finish_it(float secondsLeft, int price)
    {
        var town = ReadConfig<MetaConfig>("<building_skip><step end_time='1m' soft='5'/><step end_time='10m' soft='20'/><last_step soft='50'/></building_skip>");
        Assert.Equal(price, town.BuildingSkipInfo.GetPrice(TimeDelta.FromSec(secondsLeft)));
    }

    [Theory]
    [InlineData(1, 1, 2)]
    [InlineData(2, 2, 5)]
    [InlineData(4, 2, 5)]
    [InlineData(7, 3, 5)]
    public void A_town_may_have_more_of_a_thing_as_it_grows(int townLevel, int limit, int nextIncrease)
    {
        MetaHouseInfo house = ReadConfig<MetaConfig>("""
            <houses><house type="Hut" unlock_level="America,3"><build_limit initial_limit="1"><increase meta_level="5" limit="3"/><increase meta_level="2" limit="2"/></build_limit></house></houses>
            """).HouseInfos[0];
        Assert.Equal((limit, nextIncrease, 3),
            (house.BuildLimitInfo!.GetLimit(townLevel), house.BuildLimitInfo.GetNextIncreaseLevel(townLevel), house.UnlockLevelId!.LevelIndex));
    }

    [Theory]
    [InlineData(10, "0 0, 4 0, 5 1, 19 2, 20 3, 29 3, 30 4")]
    [InlineData(0, "20 3, 99 3")]
    public void A_town_rises_with_its_buildings(int interval, string levels)
    {
        var config = ReadConfig<MetaFarmLevelsConfig>($"""
            <level buildings="0"><reward buildings="3" soft="5"/></level><level buildings="5"/><level buildings="12"/><endless_level buildings="20" buildings_interval="{interval}"/>
            """);
        Assert.Equal(levels,
            string.Join(", ",
                levels.Split(", ").Select(static pair => int.Parse(pair.Split(' ')[0])).Select(buildings => $"{buildings} {config.GetLevel(buildings)}")));
        Assert.Equal((3, 5), (config.LevelInfos[0].IntermediateRewardInfos[0].Buildings, config.LevelInfos[0].IntermediateRewardInfos[0].RewardInfo.Soft));
    }

    [Fact]
    public void Prices_can_be_multiplied_without_changing_them()
    {
        MetaObjectPriceInfo price = ReadConfig<MetaConfig>("<decors><decor><price soft='10'><collectible type='Wood' amount='2'/><collectible type='Glass' amount='0'/></price></decor></decors>").DecorInfos[0].PriceInfo;
        Assert.Equal(["(soft: '30', collectibles: '{Wood,6}')", "(soft: '0', collectibles: '')"],
            new[] { price * 3, price * 0 }.Select(static product => product.ToString()));
        price.Clone().CollectiblePriceInfos[0].Amount = 9;
        Assert.Equal("(soft: '10', collectibles: '{Wood,2},{Glass,0}')", price.ToString());
    }

    [Fact]
    public void The_old_town_can_be_repaired_in_its_order()
    {
        var town = Load<MetaConfig>();
        int buildings = 1, level = 0;
        foreach (MetaRestorationObjectInfo old in Load<MetaRestorationConfig>().ObjectInfos)
        {
            Assert.All(old.StepInfos, step => Assert.True(level < (level = IndexOf(step.UnlockLevelId!)), $"{old.Name} comes too early"));
            MetaRegionInfo land = town.RegionInfos.First(region => region.ZoneInfos.Exists(zone => zone.Contains(old.Coords.Value)));
            Assert.True(land.IsUnlockable && land.UnlockBuildings <= buildings, $"{old.Name} stands on closed land");
            if (old.Name != "MainHouse") buildings++;
        }
        Assert.Equal(45, buildings);
    }

    /// <summary>"More at town level 5", never the level that the town has: at the last one there is no limit any more.</summary>
    [Fact]
    public void More_of_each_building_comes_at_a_later_town_level()
    {
        int last = Load<MetaFarmLevelsConfig>().LevelInfos.Count - 1;
        var town = Load<MetaConfig>();
        Assert.All([.. town.HouseInfos, .. town.FactoryInfos, .. town.MarketInfos],
            (PurchasableMetaObjectInfo thing) => Assert.Equal((thing.Type, MetaController.NoLimitAnyMore), (thing.Type, thing.BuildLimitInfo?.GetLimit(last))));
    }

    [Fact]
    public void Whatever_people_want_can_be_made_and_sold_by_then()
    {
        var town = Load<MetaConfig>();
        ILookup<string, int> repairs = Load<MetaRestorationConfig>().ObjectInfos
            .ToLookup(static old => old.SubType, old => IndexOf(old.StepInfos[^1].UnlockLevelId!));
        int firstHouse = town.HouseInfos.SelectMany(house => repairs[house.Type]).Min();
        foreach (MetaQuestLevelInfo quest in Load<MetaQuestsConfig>().LevelInfos)
        {
            int level = Math.Max(IndexOf(quest.UnlockLevelId!), firstHouse);
            Assert.All(quest.ResourceInfos,
                wish => Assert.True(IsMade(wish.ResourceType) && IsSold(wish.ResourceType), $"nobody has {wish.ResourceType} at level {level}"));

            bool IsThere(PurchasableMetaObjectInfo thing) =>
                repairs[thing.Type].Any(repair => repair <= level) || thing.UnlockLevelId is not { } unlock || IndexOf(unlock) <= level;
            bool IsMade(string product) => town.FactoryInfos.Exists(factory =>
                factory.ProductionInfo.Produce == product && IsThere(factory) && factory.ProductionInfo.IngredientInfos.TrueForAll(part => IsMade(part.Name)));
            bool IsSold(string product) =>
                town.MarketInfos.Exists(market => IsThere(market) && market.ResourceInfos.Exists(resource => resource.Name == product))
                || town.FactoryInfos.Exists(factory => factory.CafeInfo != null && factory.ProductionInfo.Produce == product);
        }
    }

    private int IndexOf(LevelId level) => (_farms ??= Load<FarmsConfig>().Farms).FindIndex(farm => farm.Name == level.FarmName) * 100 + level.LevelIndex;
}
