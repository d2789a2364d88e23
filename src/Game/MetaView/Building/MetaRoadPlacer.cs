namespace Tillory.Common.Meta;

/// <summary>Draws a road, cell by cell from its end. It may run over other roads, which become of its kind, but for the paved main road.</summary>
public sealed class MetaRoadPlacer(MetaCommonComponents town) : BaseMetaPlacer
{
    private readonly List<GridCoords> _buildingRoad = [];
    private IReadOnlyList<Sprite> _buildingRoadTile = [];

    public EventBus OnBuildingRoadChanged { get; } = new();

    /// <summary>From its first cell to its end. It may cross itself.</summary>
    public IReadOnlyList<GridCoords> BuildingRoad => _buildingRoad;

    /// <summary>Empty when no road is being drawn.</summary>
    public string BuildingRoadType { get; private set; } = "";

    public bool IsActive => _buildingRoad.Count > 0;
    public override bool CanFinishPlacing => IsActive;

    /// <summary>The end of the road.</summary>
    public GridCoords SelectedPos => IsActive ? _buildingRoad[^1] : GridCoords.Empty;

    public void PlaceExistingRoad(RuntimeMetaPlacedRoadState state)
    {
        if (town.Templates.GetMetaRoadTile(state.Type) is { } tile) town.Roads.SetJoined(state.Coords.X, state.Coords.Y, tile);
    }

    /// <summary>The road begins near the middle of what the player sees. False when there is no free cell in the whole town.</summary>
    public bool StartPlacingRoads(string roadType)
    {
        if (IsActive || town.Templates.GetMetaRoadTile(roadType) is not { } tile || !TryFindFirstCell(out GridCoords first)) return false;
        BuildingRoadType = roadType;
        _buildingRoadTile = tile;
        town.Grid.StartStateModifying(this);
        Add(first);
        return true;
    }

    public override void TryPlaceSelectedObject(GridCoords cell)
    {
        if (!IsActive || !CanBuildRoadAt(cell)) return;
        if (IsStepBack(cell))
        {
            RemoveLast();
            return;
        }
        if (!GridCoords.IsNeighbours(SelectedPos, cell)) RemoveLast();
        Add(cell);
    }

    public override bool TryFinishPlacing(bool saveChanges)
    {
        if (saveChanges)
        {
            town.Grid.CreateOrUpdatePlacedRoadStates(BuildingRoadType, [.. _buildingRoad.Distinct()]);
            town.IsoSorter.OnRoadsChanged();
        }
        else
        {
            foreach (GridCoords cell in _buildingRoad) ShowAsBefore(cell);
        }
        _buildingRoad.Clear();
        BuildingRoadType = "";
        _buildingRoadTile = [];
        town.Grid.FinishStateModifying();
        OnBuildingRoadChanged.Fire();
        return true;
    }

    public override bool CheckCellOverlap(GridCoords cell) => town.Grid.CheckCellOverlap(cell);

    /// <summary>The next step can go there: on, or back. A road of one cell can also begin somewhere else.</summary>
    public bool CanBuildRoadAt(GridCoords cell)
    {
        if (!IsActive || cell == SelectedPos) return false;
        if (!GridCoords.IsNeighbours(SelectedPos, cell) && _buildingRoad.Count > 1) return false;
        return IsStepBack(cell) || !CheckCellOverlap(cell) || town.Grid.TryGetPlacedRoadState(cell, out _);
    }

    /// <summary>The road was there just before its end: going there makes it shorter.</summary>
    public bool IsStepBack(GridCoords cell) => _buildingRoad.Count > 1 && _buildingRoad[^2] == cell;

    /// <summary>Goes round the cell in the middle of the view in wider and wider squares.</summary>
    private bool TryFindFirstCell(out GridCoords found)
    {
        GridCoords origin = town.GetCurCameraGridCoords();
        int widest = GetDistanceToFarthestLand(origin);
        for (int size = 1; size <= widest; size++)
        {
            for (int step = 0; step < 8 * size; step++)
            {
                found = GetSquareCoords(origin, size, step);
                if (!CheckCellOverlap(found)) return true;
            }
        }
        found = GridCoords.Empty;
        return false;
    }

    private int GetDistanceToFarthestLand(GridCoords origin)
    {
        int farthest = 0;
        foreach (MetaRegionZoneInfo zone in town.MetaController.RegionInfos.SelectMany(static region => region.ZoneInfos))
        {
            foreach (GridCoords corner in new[] { zone.MinCoords.Value, zone.MaxCoords.Value })
                farthest = Math.Max(farthest, Math.Max(Math.Abs(corner.X - origin.X), Math.Abs(corner.Y - origin.Y)));
        }
        return farthest;
    }

    /// <summary>A cell of the square around another one, as far away as its size says.</summary>
    /// <param name="step">From 0 on, all the way round.</param>
    private static GridCoords GetSquareCoords(GridCoords origin, int size, int step) => ((step - 1) / (2 * size)) switch
    {
        0 => new GridCoords(origin.X - size + step, origin.Y + size),
        1 => new GridCoords(origin.X + size, origin.Y + 3 * size - step),
        2 => new GridCoords(origin.X + 5 * size - step, origin.Y - size),
        _ => new GridCoords(origin.X - size, origin.Y + step - 7 * size),
    };

    private void Add(GridCoords cell)
    {
        _buildingRoad.Add(cell);
        if (!town.MetaController.IsMainRoad(cell)) town.Roads.SetJoined(cell.X, cell.Y, _buildingRoadTile);
        OnBuildingRoadChanged.Fire();
    }

    private void RemoveLast()
    {
        GridCoords last = SelectedPos;
        _buildingRoad.RemoveAt(_buildingRoad.Count - 1);
        if (!_buildingRoad.Contains(last)) ShowAsBefore(last);
        if (IsActive) OnBuildingRoadChanged.Fire();
    }

    private void ShowAsBefore(GridCoords cell)
    {
        if (town.Grid.TryGetPlacedRoadState(cell, out RuntimeMetaPlacedRoadState? road)) PlaceExistingRoad(road);
        else town.Roads.Remove(cell.X, cell.Y);
    }
}
