/*
 * Takes roads out of the town in one go. Starting opens a change of the grid, each accepted cell
 * joins a set, and finishing either removes the marked roads from the grid and the picture or only
 * forgets the marks. Both ways close the grid's change and allow the next start.
 */
namespace Tillory.Common.Meta;

/// <summary>Marks cells of road, and clears them all when the player is sure.</summary>
public sealed class MetaRoadRemover(MetaCommonComponents town) : BaseMetaPlacer
{
    private readonly HashSet<GridCoords> _removingRoad = [];

    /// <summary>The marked cells.</summary>
    public IReadOnlyCollection<GridCoords> RemovingRoad => _removingRoad;

    public bool IsActive { get; private set; }
    public override bool CanFinishPlacing => IsActive;

    public bool StartRemovingRoads()
    {
        if (IsActive) return false;
        IsActive = true;
        town.Grid.StartStateModifying(this);
        return true;
    }

    /// <summary>The main road stays for ever.</summary>
    public override void TryPlaceSelectedObject(GridCoords cell)
    {
        // A cell marked twice counts once.
        if (IsActive && town.Grid.TryGetPlacedRoadState(cell, out RuntimeMetaPlacedRoadState? road) && !road.IsMainRoad) _removingRoad.Add(cell);
    }

    public override bool TryFinishPlacing(bool saveChanges)
    {
        // Must come before the marks are cleared, as it reads them.
        if (saveChanges) RemoveMarked();
        _removingRoad.Clear();
        IsActive = false;
        town.Grid.FinishStateModifying();
        return true;
    }

    public override bool CheckCellOverlap(GridCoords cell) => town.Grid.CheckCellOverlap(cell);

    private void RemoveMarked()
    {
        List<string> ids = [];
        foreach (GridCoords cell in _removingRoad)
        {
            // The marks hold only places, so each road is looked up again for its id. A cell
            // without one is skipped, and the rest still go.
            if (!town.Grid.TryGetPlacedRoadState(cell, out RuntimeMetaPlacedRoadState? road))
            {
                Log.TraceErrorFormat(FarmLogTag.Meta, "Can't find placed road state for coords '{0}'", cell);
                continue;
            }
            ids.Add(road.Id);
            town.Roads.Remove(cell.X, cell.Y);
        }
        town.Grid.RemovePlacedRoads(ids);
        town.IsoSorter.OnRoadsChanged();
    }
}
