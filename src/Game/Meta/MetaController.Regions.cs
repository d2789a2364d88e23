namespace Tillory.Core.Controller;

/// <content>The land of the town. It opens piece by piece.</content>
public sealed partial class MetaController
{
    public EventBus<string> OnMetaRegionUnlocked { get; } = new();

    public IReadOnlyDictionary<string, MetaRegionState> UnlockedRegionStates => Saved.UnlockedRegionStates;

    public MetaRegionInfo? GetRegionInfo(string regionId)
    {
        MetaRegionInfo? found = _metaConfig.RegionInfos.Find(region => region.RegionId == regionId);
        if (found == null) Log.TraceErrorFormat(FarmLogTag.Meta, "No MetaRegionInfo for id '{0}'", regionId);
        return found;
    }

    public MetaRegionInfo? GetRegionInfo(GridCoords cell)
    {
        MetaRegionInfo? found = _metaConfig.RegionInfos.Find(region => Contains(region, cell));
        if (found == null) Log.TraceErrorFormat(FarmLogTag.Meta, "No MetaRegionInfo for coords '{0}'", cell);
        return found;
    }

    public bool IsRegionUnlocked(string regionId) => Saved.UnlockedRegionStates.ContainsKey(regionId);

    public void UnlockRegion(string regionId)
    {
        if (IsRegionUnlocked(regionId))
        {
            Log.TraceErrorFormat(FarmLogTag.Meta, "Region '{0}' is already unlocked", regionId);
            return;
        }
        Saved.CreateUnlockedRegionState(regionId);
        OnMetaRegionUnlocked.Fire(regionId);
        Owner.Save();
    }

    /// <summary>Something may be built there.</summary>
    public bool IsCoordsUnlocked(GridCoords cell)
    {
        foreach ((string regionId, _) in Saved.UnlockedRegionStates)
            if (GetRegionInfo(regionId) is { } region && Contains(region, cell)) return true;
        return false;
    }

    private static bool Contains(MetaRegionInfo region, GridCoords cell)
    {
        foreach (MetaRegionZoneInfo zone in region.ZoneInfos)
            if (zone.Contains(cell)) return true;
        return false;
    }

    private void TryUnlockRegions()
    {
        using UnsaveGroup opening = Owner.BeginUnsaveGroup(saveAnyways: false);
        foreach (MetaRegionInfo region in RegionInfos)
            if (region.IsUnlockable && ProgressBuildingsCount >= region.UnlockBuildings && !IsRegionUnlocked(region.RegionId)) UnlockRegion(region.RegionId);
    }
}
