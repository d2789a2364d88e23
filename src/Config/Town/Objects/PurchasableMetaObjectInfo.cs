namespace Tillory.Core.Config;

/// <summary>Something that the player can build in the town.</summary>
public class PurchasableMetaObjectInfo : MetaObjectInfo
{
    [ConfigValue("unlock_level"), Optional, CustomValue("LevelId")] public string UnlockLevelIdRaw { get; private set; } = "";
    [ConfigValue("price", Position = 1)] public MetaObjectPriceInfo PriceInfo { get; private set; } = new();
    [ConfigValue("build_time", Format = TimeDeltaFormat.Complex), Optional] public TimeDelta BuildingTime { get; private set; }

    /// <summary>Null when there may be any number of them.</summary>
    [ConfigValue("build_limit", Position = 2)] public PurchasableMetaObjectBuildLimitInfo? BuildLimitInfo { get; private set; }

    /// <summary>Null when it can be built from the beginning.</summary>
    public LevelId? UnlockLevelId { get; private set; }

    protected void OnAfterParsing() => UnlockLevelId = LevelId.FromString(UnlockLevelIdRaw);
}
