namespace Tillory.Common.Meta;

/// <summary>Hangs over a building to which no road leads. A tap explains it, and the next one begins such a road.</summary>
public sealed class MetaMainRoadDisconnectView : MetaObjectPart<BaseRuntimeMetaProductionState>, ITownTapped
{
    public required Button Root { get; init; }

    /// <summary>The explanation.</summary>
    public required Node ExtendedRoot { get; init; }

    /// <summary>Lies over the explanation.</summary>
    public required Button BuildButton { get; init; }

    public bool IsShown => Root.Node.Active;

    public void OnTapped()
    {
        if (IsShown) ExtendedRoot.Active = true;
    }

    protected override void Begin()
    {
        Listen(Root, OnTapped);
        Listen(BuildButton, BuildRoad);
        Listen(State.OnIsConnectedToMainRoadChanged, _ => Show());
        Listen(Town.MetaController.OnMetaRestorationObjectStepUnlockShown, _ => Show());
        Listen(Town.BuildManager.OnCurModeChanged, OnCurModeChanged);
        OnCurModeChanged(Town.BuildManager.CurMode);
    }

    /// <summary>Whoever builds sees the signs of all that a new road reaches, or a cleared one has cut off, as soon as it does.</summary>
    private void OnCurModeChanged(MetaBuildManager.Mode mode)
    {
        if (mode == MetaBuildManager.Mode.Idle) Show();
        else Root.Node.Active = false;
    }

    /// <summary>It begins before the building, on the side that is nearest to the town's roads.</summary>
    private void BuildRoad()
    {
        MetaController meta = Town.MetaController;
        MetaBuildManager building = Town.BuildManager;
        PurchasableMetaObjectInfo? kind = meta.GetAllObjectInfos().FirstOrDefault(info => meta.IsObjectRoad(info.Type) && meta.IsObjectUnlocked(info));
        if (kind == null || !building.StartPlacingRoad(kind.Type)) return;
        GridCoords[] doors = [.. State.Entrances.Select(entrance => State.Coords + entrance).Where(building.MetaRoadPlacer.CanBuildRoadAt)];
        if (doors.Length > 0) building.TryPlaceSelectedObject(doors.MinBy(GetDistanceToRoads));
    }

    /// <summary>In cells, to the nearest one that is joined to the main road.</summary>
    private int GetDistanceToRoads(GridCoords cell) => Town.Grid.PlacedStates.Values
        .Where(static state => state is { IsRoad: true, IsConnectedToMainRoad: true })
        .Min(road => Math.Abs(road.Coords.X - cell.X) + Math.Abs(road.Coords.Y - cell.Y));

    private void Show() => Root.Node.Active = State is { IsConnectedToMainRoad: false, IsRestorationComplete: true };
}
