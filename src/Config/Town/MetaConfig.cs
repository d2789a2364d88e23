namespace Tillory.Core.Config;

/// <summary>The town: its land, its roads, and everything that can be built in it. No two things to build have the same type.</summary>
[Unique("collectibles/collectible", "@type")]
[Unique("regions/region", "@id")]
[Unique("main_road/coords | initial_road/coords", "@value")]
[Unique("main_road | roads/road | decors/decor | houses/house | factories/factory | markets/market", "@type")]
public sealed class MetaConfig : BaseFarmConfig
{
    [ConfigValue("common")] public MetaCommonInfo CommonInfo { get; private set; } = new();
    [ConfigValue("dialog")] public MetaDialogInfo DialogInfo { get; private set; } = new();
    [ConfigValue("highway_cars")] public MetaHighwayCarsInfo HighwayCarsInfo { get; private set; } = new();
    [ConfigValue("collectible", ParentName = "collectibles"), CustomRange(5, 5)] public List<MetaCollectibleInfo> CollectibleInfos { get; private set; } = [];
    [ConfigValue("building_skip")] public MetaBuildingSkipInfo BuildingSkipInfo { get; private set; } = new();
    [ConfigValue("region", ParentName = "regions")] public List<MetaRegionInfo> RegionInfos { get; private set; } = [];

    /// <summary>Always there. What is not joined to it stands still. Queues end at its first cell.</summary>
    [ConfigValue("main_road")] public MetaConfigRoadInfo MainRoadInfo { get; private set; } = new();

    /// <summary>Laid in a new town. From then on it is the player's.</summary>
    [ConfigValue("initial_road")] public MetaConfigRoadInfo InitialRoadInfo { get; private set; } = new();

    [ConfigValue("road", ParentName = "roads")] public List<PurchasableMetaObjectInfo> RoadInfos { get; private set; } = [];
    [ConfigValue("decor", ParentName = "decors"), AtLeast(0)] public List<MetaDecorInfo> DecorInfos { get; private set; } = [];
    [ConfigValue("house", ParentName = "houses"), AtLeast(0)] public List<MetaHouseInfo> HouseInfos { get; private set; } = [];
    [ConfigValue("factory", ParentName = "factories"), AtLeast(0)] public List<MetaFactoryInfo> FactoryInfos { get; private set; } = [];
    [ConfigValue("market", ParentName = "markets"), AtLeast(0)] public List<MetaMarketInfo> MarketInfos { get; private set; } = [];
}

public sealed class MetaCommonInfo : IParseableConfig
{
    /// <summary>Cells a second.</summary>
    [ConfigValue("npc_speed"), AtLeast(.1f)] public float NpcSpeed { get; private set; }

    /// <summary>A house wants something new at most once in this time.</summary>
    [ConfigValue("quest_generate_time", Format = TimeDeltaFormat.Complex)] public TimeDelta QuestGenerateTime { get; private set; }

    [ConfigValue("shop_unlock_level"), CustomValue("LevelId")] public string ShopUnlockLevelIdRaw { get; private set; } = "";

    /// <summary>What one ad takes off the time that a building needs.</summary>
    [ConfigValue("building_ad_skip_time", Format = TimeDeltaFormat.Complex)] public TimeDelta BuildingAdSkipTime { get; private set; }

    /// <summary>Ads for one building.</summary>
    [ConfigValue("building_ad_skip_max")] public int BuildingAdSkipMax { get; private set; }

    /// <summary>The town's shop is open from this level on.</summary>
    public LevelId? ShopUnlockLevelId { get; private set; }

    private void OnAfterParsing() => ShopUnlockLevelId = LevelId.FromString(ShopUnlockLevelIdRaw);
}

/// <summary>When townspeople say something.</summary>
public sealed class MetaDialogInfo : IParseableConfig
{
    [ConfigValue("dialog_show_time", Format = TimeDeltaFormat.Complex)] public TimeDelta DialogShowTime { get; private set; }
    [ConfigValue("random_dialog_min_interval", Format = TimeDeltaFormat.Complex)] public TimeDelta RandomDialogMinInterval { get; private set; }
    [ConfigValue("random_dialog_max_interval", Format = TimeDeltaFormat.Complex)] public TimeDelta RandomDialogMaxInterval { get; private set; }
}

/// <summary>The cars that pass by.</summary>
public sealed class MetaHighwayCarsInfo : IParseableConfig
{
    [ConfigValue("car_speed")] public float CarSpeed { get; private set; }
    [ConfigValue("car_spawn_interval_min", Format = TimeDeltaFormat.Complex)] public TimeDelta CarSpawnIntervalMin { get; private set; }
    [ConfigValue("car_spawn_interval_max", Format = TimeDeltaFormat.Complex)] public TimeDelta CarSpawnIntervalMax { get; private set; }
    [ConfigValue("max_cars")] public int MaxCars { get; private set; }
}

/// <summary>A building material.</summary>
public sealed class MetaCollectibleInfo : IParseableConfig
{
    [ConfigValue("type")] public CollectibleType CollectibleType { get; private set; }

    /// <summary>Coins for one.</summary>
    [ConfigValue("price"), AtLeast(1)] public int Price { get; private set; }

    /// <summary>What a new player begins with.</summary>
    [ConfigValue("initial_amount"), Optional] public int InitialAmount { get; private set; }
}

/// <summary>A road of one kind, cell by cell.</summary>
public sealed class MetaConfigRoadInfo : IParseableConfig
{
    [ConfigValue("type")] public string Type { get; private set; } = "";
    [ConfigValue("coords")] public List<MetaCoords> Coords { get; private set; } = [];
}
