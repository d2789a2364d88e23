namespace Tillory.Core.Controller;

/// <content>What the configs say about the town.</content>
public sealed partial class MetaController
{
    private MetaConfig _metaConfig = new();
    private MetaFarmLevelsConfig _metaFarmLevelsConfig = new();
    private MetaQuestsConfig _metaQuestsConfig = new();
    private MetaRestorationConfig _metaRestorationConfig = new();

    /// <summary>Cells a second.</summary>
    public float NpcSpeed => _metaConfig.CommonInfo.NpcSpeed;

    public TimeDelta QuestGenerateTime => _metaConfig.CommonInfo.QuestGenerateTime;
    public LevelId? ShopUnlockLevelId => _metaConfig.CommonInfo.ShopUnlockLevelId;
    public TimeDelta BuildingAdSkipTime => _metaConfig.CommonInfo.BuildingAdSkipTime;
    public int BuildingAdSkipMax => _metaConfig.CommonInfo.BuildingAdSkipMax;
    public TimeDelta DialogShowTime => _metaConfig.DialogInfo.DialogShowTime;
    public TimeDelta RandomDialogMinInterval => _metaConfig.DialogInfo.RandomDialogMinInterval;
    public TimeDelta RandomDialogMaxInterval => _metaConfig.DialogInfo.RandomDialogMaxInterval;
    public float HighwayCarSpeed => _metaConfig.HighwayCarsInfo.CarSpeed;
    public TimeDelta HighwayCarSpawnIntervalMin => _metaConfig.HighwayCarsInfo.CarSpawnIntervalMin;
    public TimeDelta HighwayCarSpawnIntervalMax => _metaConfig.HighwayCarsInfo.CarSpawnIntervalMax;
    public int HighwayCarMaxCount => _metaConfig.HighwayCarsInfo.MaxCars;
    public IReadOnlyList<MetaCollectibleInfo> CollectibleInfos => _metaConfig.CollectibleInfos;
    public IReadOnlyList<MetaRegionInfo> RegionInfos => _metaConfig.RegionInfos;
    public MetaConfigRoadInfo MainRoadInfo => _metaConfig.MainRoadInfo;
    public MetaConfigRoadInfo InitialRoadInfo => _metaConfig.InitialRoadInfo;
    public IReadOnlyList<PurchasableMetaObjectInfo> RoadInfos => _metaConfig.RoadInfos;
    public IReadOnlyList<MetaDecorInfo> DecorInfos => _metaConfig.DecorInfos;
    public IReadOnlyList<MetaHouseInfo> HouseInfos => _metaConfig.HouseInfos;
    public IReadOnlyList<MetaFactoryInfo> FactoryInfos => _metaConfig.FactoryInfos;
    public IReadOnlyList<MetaMarketInfo> MarketInfos => _metaConfig.MarketInfos;
    public IReadOnlyList<MetaRestorationObjectInfo> RestorationObjectInfos => _metaRestorationConfig.ObjectInfos;
    public IReadOnlyList<MetaFarmLevelInfo> FarmLevelInfos => _metaFarmLevelsConfig.LevelInfos;
    public MetaFarmEndlessLevelInfo FarmEndlessLevelInfo => _metaFarmLevelsConfig.EndlessLevelInfo;

    public bool IsMainRoad(GridCoords cell) => MainRoadInfo.Coords.Exists(coords => coords.Value == cell);
}
