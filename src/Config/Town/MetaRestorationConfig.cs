namespace Tillory.Core.Config;

/// <summary>The old buildings that stand in the town from the beginning and wait for repair.</summary>
[Unique("objects/object", "@name")]
public sealed class MetaRestorationConfig : BaseFarmConfig
{
    [ConfigValue("object", ParentName = "objects"), AtLeast(0)] public List<MetaRestorationObjectInfo> ObjectInfos { get; private set; } = [];
}

[Unique("steps/step", "@name")]
public sealed class MetaRestorationObjectInfo : IParseableConfig
{
    /// <summary>Names this one building, also in saved towns.</summary>
    [ConfigValue("name")] public string Name { get; private set; } = "";

    [ConfigValue("coords")] public MetaCoords Coords { get; private set; } = new();
    [ConfigValue("type"), Optional] public MetaRestorationObjectType Type { get; private set; }

    /// <summary>What it is once it is repaired: a type that can also be built. Empty for landmarks.</summary>
    [ConfigValue("subtype"), Optional] public string SubType { get; private set; } = "";

    /// <summary>Drawn mirrored.</summary>
    [ConfigValue("flip")] public bool IsFlipped { get; private set; }

    /// <summary>There is no ruin to see; the building appears with its repair.</summary>
    [ConfigValue("appear")] public bool MustAppear { get; private set; }

    /// <summary>One after the other. Only landmarks have more than one.</summary>
    [ConfigValue("step", ParentName = "steps")] public List<MetaRestorationObjectStepInfo> StepInfos { get; private set; } = [];
}

public sealed class MetaRestorationObjectStepInfo : IParseableConfig
{
    [ConfigValue("name")] public string Name { get; private set; } = "";
    [ConfigValue("unlock_level"), CustomValue("LevelId")] public string UnlockLevelIdRaw { get; private set; } = "";

    /// <summary>How long one watches the builders.</summary>
    [ConfigValue("restore_time", Format = TimeDeltaFormat.Complex)] public TimeDelta RestorationTime { get; private set; }

    [ConfigValue("price")] public MetaObjectPriceInfo PriceInfo { get; private set; } = new();

    public LevelId? UnlockLevelId { get; private set; }

    private void OnAfterParsing() => UnlockLevelId = LevelId.FromString(UnlockLevelIdRaw);
}
