namespace Tillory.Core.Controller.State;

/// <summary>Something that stands in the town and is no road.</summary>
public abstract class BaseMetaPlacedObjectState
{
    [Saved("id")] public string Id { get; set; } = "";
    [Saved("type")] public string Type { get; set; } = "";

    /// <summary>Mirrored: what went along x goes along y.</summary>
    [Saved("flip")] public bool IsFlipped { get; set; }

    /// <summary><see cref="DateTime.MinValue"/> when nobody is building.</summary>
    [Saved("build_finish_time")] public DateTime BuildingFinishTime { get; set; }

    [Saved("building_complete")] public bool IsBuildingComplete { get; set; }

    /// <summary>The ads that have made this building ready sooner.</summary>
    [Saved("build_ad_skip_count")] public int BuildingAdSkipCount { get; set; }

    [Saved] public GridCoords Coords { get; set; }
}
