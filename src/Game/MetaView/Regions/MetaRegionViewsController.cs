using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>
/// Covers the land that is still closed. Whatever opens waits until the player can watch it, and then the camera shows one region after the other.
/// </summary>
public sealed class MetaRegionViewsController : BaseTownComponent
{
    private readonly CancellationTokenSource _life = new();
    private readonly List<MetaRegionView> _views = [];
    private readonly Queue<string> _opening = new();
    private MetaCommonComponents _town = null!;

    public required Node MetaRegionViewsParent { get; init; }
    public required Template MetaRegionViewTemplate { get; init; }

    /// <summary>What lies under the trees.</summary>
    public required TileMap Floor { get; init; }

    public required Sprite MetaLockedRegionTile { get; init; }

    /// <summary>Clusters of trees. Chance picks one for each place.</summary>
    [NotNullOrEmptyCollection] public required List<Template> TreesTemplates { get; init; }

    public float CameraCenterAnimationDuration { get; init; } = .5f;

    protected override void InitInternal(MetaCommonComponents town)
    {
        _town = town;
        foreach (MetaRegionInfo region in town.MetaController.RegionInfos)
            if (!town.MetaController.IsRegionUnlocked(region.RegionId)) CreateLockedRegionView(region);
        Listen(town.MetaController.OnMetaRegionUnlocked, OnMetaRegionUnlocked);
    }

    protected override void OnDestroyed() => _life.Cancel();

    private void CreateLockedRegionView(MetaRegionInfo region)
    {
        foreach (MetaRegionZoneInfo zone in region.ZoneInfos)
        {
            GridBoundingBox area = GridBoundingBox.Around([zone.MinCoords.Value, zone.MaxCoords.Value]);
            // No trees fit on less.
            if (area.Top.X - area.Bottom.X + 1 < MetaRegionView.TreesSize || area.Top.Y - area.Bottom.Y + 1 < MetaRegionView.TreesSize) continue;
            MetaRegionView view = MetaRegionViewTemplate.Create<MetaRegionView>(MetaRegionViewsParent)!;
            view.Init(region, area, _town, Floor, MetaLockedRegionTile, TreesTemplates);
            _views.Add(view);
        }
    }

    private void OnMetaRegionUnlocked(string regionId)
    {
        _opening.Enqueue(regionId);
        if (_opening.Count == 1) OpenAll().Forget(this);
    }

    private async Task OpenAll()
    {
        while (_opening.TryPeek(out string? regionId))
        {
            await Frames.Until(CanWatch, _life.Token);
            MetaRegionView[] views = [.. _views.Where(view => view.RegionId == regionId)];
            if (views.Length > 0) await Show(views);
            _views.RemoveAll(views.Contains);
            _opening.Dequeue();
        }
    }

    /// <summary>Nothing else wants the player's eyes.</summary>
    private bool CanWatch() => EventSystem.Enabled && _town.BuildManager.IsIdle && !_town.Windows.HasWindows && !RunningLesson.IsActive;

    private async Task Show(MetaRegionView[] views)
    {
        Vector3 place = views[0].Node.Position;
        await _town.MetaCameraAnimationController.GlideTo(new Vector2(place.X, place.Y), CameraCenterAnimationDuration).WaitAsync(_life.Token);
        await Task.WhenAll(views.Select(static view => view.PlayUnlockAnimationAndDestroy())).WaitAsync(_life.Token);
    }
}
