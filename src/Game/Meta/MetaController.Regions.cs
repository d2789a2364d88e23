namespace Tillory.Core.Controller;

/// <content>The land of the town. It opens piece by piece.</content>
public sealed partial class MetaController
{
    public EventBus<string> OnMetaRegionUnlocked { get; } = new();

    public MetaRegionInfo? GetRegionInfo(string regionId) => throw new NotImplementedException();

    public MetaRegionInfo? GetRegionInfo(GridCoords cell) => throw new NotImplementedException();

    public bool IsRegionUnlocked(string regionId) => Saved.UnlockedRegionStates.ContainsKey(regionId);

    public void UnlockRegion(string regionId) => throw new NotImplementedException();

    /// <summary>Something may be built there.</summary>
    public bool IsCoordsUnlocked(GridCoords cell) => throw new NotImplementedException();

    private void TryUnlockRegions() { }
}
