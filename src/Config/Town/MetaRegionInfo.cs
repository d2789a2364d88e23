namespace Tillory.Core.Config;

/// <summary>A piece of the town's land. It lies under trees until the town has grown enough.</summary>
public sealed class MetaRegionInfo : IParseableConfig
{
    [ConfigValue("id")] public string RegionId { get; private set; } = "";

    /// <summary>The region opens when the town has so many buildings.</summary>
    [ConfigValue("unlock_buildings"), Optional] public int UnlockBuildings { get; private set; }

    /// <summary>False for the woods around the town, which never open.</summary>
    [ConfigValue("unlockable")] public bool IsUnlockable { get; private set; } = true;

    [ConfigValue("decor_only")] public bool IsDecorOnly { get; private set; }

    /// <summary>A region that opens has exactly one.</summary>
    [ConfigValue("zone")] public List<MetaRegionZoneInfo> ZoneInfos { get; private set; } = [];
}

/// <summary>A rectangle of cells, both corners included.</summary>
public sealed class MetaRegionZoneInfo : IParseableConfig
{
    [ConfigValue("min_coords")] public MetaCoords MinCoords { get; private set; } = new();
    [ConfigValue("max_coords")] public MetaCoords MaxCoords { get; private set; } = new();

    public bool Contains(GridCoords cell)
    {
        GridCoords min = MinCoords.Value;
        GridCoords max = MaxCoords.Value;
        return !min.IsEmpty && min.X <= cell.X && cell.X <= max.X && min.Y <= cell.Y && cell.Y <= max.Y;
    }
}
