namespace Tillory.Common.Meta;

/// <summary>Marks cells on the ground while the player builds: what is in the hand covers green ones, and red ones where it cannot stand.</summary>
public sealed class MetaHelperTilemapManager : BaseTownComponent
{
    private readonly HashSet<GridCoords> _free = [];
    private MetaCommonComponents? _town;

    /// <summary>The thing for which free land is marked, and whether it was turned.</summary>
    private (BaseRuntimeMetaPlacedObjectState? Thing, bool IsFlipped) _marked;

    /// <summary>Marks all that no road joins to the main road, while nothing is being built.</summary>
    public bool ShowMainRoadHelper { get; init; }

    /// <summary>Where the marks of what is built lie as long as all of them are green.</summary>
    public required SortingLayer HiddenLayerName { get; init; }

    /// <summary>Where they lie when one is red, so that no house hides it.</summary>
    public required SortingLayer ShownLayerName { get; init; }

    public required TileMap MainRoadHelperTilemap { get; init; }
    public required TileMap BuildingShadowTilemap { get; init; }
    public required TileMap BuildingHelperTilemap { get; init; }

    /// <summary>Where what is in the hand could stand.</summary>
    public required TileMap FreeTilemap { get; init; }

    public required Sprite WhiteTile { get; init; }
    public required Sprite GreenHelperTile { get; init; }
    public required Sprite RedHelperTile { get; init; }
    public Color ShadowTileColor { get; init; } = Color.White;
    public Color FreeTileColor { get; init; } = Color.White;

    private MetaBuildManager Building => _town!.BuildManager;

    protected override void InitInternal(MetaCommonComponents town)
    {
        _town = town;
        Listen(town.BuildManager.OnCurModeChanged, _ => UpdateTilemap());
        Listen(town.BuildManager.OnSelectedObjectStateChanged, UpdateTilemap);
        UpdateTilemap();
    }

    private static void Mark(TileMap map, GridCoords cell, Sprite tile) => map.Set(cell.X, cell.Y, tile);

    private void UpdateTilemap()
    {
        MainRoadHelperTilemap.Clear();
        BuildingShadowTilemap.Clear();
        BuildingHelperTilemap.Clear();
        BuildingHelperTilemap.Layer = HiddenLayerName;
        MarkFreeLand(Building.CanFlip ? Building.MetaObjectPlacer.SelectedState : null);
        switch (Building.CurMode)
        {
            case MetaBuildManager.Mode.Idle when ShowMainRoadHelper:
                MarkUnconnected();
                break;
            case MetaBuildManager.Mode.ModifyingBuilding or MetaBuildManager.Mode.PlacingBuilding:
                MarkSelectedObject(Building.MetaObjectPlacer);
                break;
            case MetaBuildManager.Mode.RemovingRoads:
                foreach (GridCoords cell in Building.MetaRoadRemover.RemovingRoad) Mark(BuildingShadowTilemap, cell, RedHelperTile);
                break;
            case MetaBuildManager.Mode.PlacingRoads:
                foreach (GridCoords cell in Building.MetaRoadPlacer.BuildingRoad) Mark(BuildingShadowTilemap, cell, GreenHelperTile);
                break;
        }
    }

    private void MarkUnconnected()
    {
        foreach (BaseRuntimeMetaPlacedEntityState state in _town!.Grid.PlacedStates.Values)
        {
            if (state.IsConnectedToMainRoad || state is RuntimeMetaPlacedDecorState) continue;
            if (state is not BaseRuntimeMetaPlacedObjectState thing) Mark(MainRoadHelperTilemap, state.Coords, WhiteTile);
            else
                foreach (GridCoords cell in thing.Area.GridCells) Mark(MainRoadHelperTilemap, thing.Coords + cell, WhiteTile);
        }
    }

    /// <summary>Nothing else changes while the player builds, so one look is enough until the thing is turned.</summary>
    private void MarkFreeLand(BaseRuntimeMetaPlacedObjectState? thing)
    {
        if (!Changes(ref _marked, (thing, thing?.IsFlipped == true))) return;
        FreeTilemap.Clear();
        FreeTilemap.Color = FreeTileColor;
        if (thing == null) return;
        MetaController meta = _town!.MetaController;
        _free.Clear();
        foreach (MetaRegionInfo region in meta.RegionInfos)
        {
            if (!meta.IsRegionUnlocked(region.RegionId)) continue;
            foreach (MetaRegionZoneInfo zone in region.ZoneInfos)
                for (int x = zone.MinCoords.Value.X; x <= zone.MaxCoords.Value.X; x++)
                    for (int y = zone.MinCoords.Value.Y; y <= zone.MaxCoords.Value.Y; y++)
                        if (!Building.CheckCellOverlap(new GridCoords(x, y))) _free.Add(new GridCoords(x, y));
        }
        IReadOnlyList<GridCoords> area = thing.Area.GridCells;
        foreach (GridCoords cell in _free)
            if (area.All(shift => _free.Contains(cell + shift)))
                foreach (GridCoords shift in area) Mark(FreeTilemap, cell + shift, WhiteTile);
    }

    private void MarkSelectedObject(MetaObjectPlacer placer)
    {
        if (placer.SelectedArea is not { } area) return;
        foreach (GridCoords shift in area.GridCells)
        {
            GridCoords cell = placer.SelectedCoords + shift;
            Mark(BuildingShadowTilemap, cell, WhiteTile);
            BuildingShadowTilemap.Tint(cell.X, cell.Y, ShadowTileColor);
            bool isBlocked = Building.CheckCellOverlap(cell);
            Mark(BuildingHelperTilemap, cell, isBlocked ? RedHelperTile : GreenHelperTile);
            if (isBlocked) BuildingHelperTilemap.Layer = ShownLayerName;
        }
    }
}
