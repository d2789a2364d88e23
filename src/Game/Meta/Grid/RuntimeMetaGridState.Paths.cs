namespace Tillory.Common.Meta;

/// <content>
/// The ways of the town's people. They lead over connected roads only, from the road before one door to the road before another, and have at least two cells.
/// </content>
public sealed partial class RuntimeMetaGridState
{
    /// <summary>The size of a path that there is not.</summary>
    public const int NoPath = PathFinder<BaseRuntimeMetaPlacedEntityState>.NoPath;

    private readonly List<BaseRuntimeMetaPlacedEntityState> _neighbours = new(8);

    /// <summary>Null when no way leads there.</summary>
    public IReadOnlyList<GridCoords>? GetPath(string fromId, string toId) => GetPath(FindEnd(fromId, "srs"), toId);

    /// <param name="from">A cell with a road.</param>
    /// <inheritdoc cref="GetPath(string, string)"/>
    public IReadOnlyList<GridCoords>? GetPath(GridCoords from, string toId) => GetPath(GetPlacedRoadState(from), toId);

    /// <summary>The cells of <see cref="GetPath(string, string)"/>, or <see cref="NoPath"/>. Costs nothing once the way is known.</summary>
    public int GetPathSize(string fromId, string toId) =>
        FindEnd(fromId, "srs") is { } from && FindEnd(toId, "dst") is { } to ? _paths.FindPathSize(from, to) : NoPath;

    /// <summary>Looks for all ways that will be wanted, so that no level has to wait for them.</summary>
    public void Warmup()
    {
        foreach (IMetaResourceProvider provider in CachedResourceProviders)
        {
            if (provider is RuntimeMetaPlacedMarketState market)
                foreach (RuntimeMetaPlacedHouseState house in CachedHouseStates) _paths.FindPath(house, market);
            else if (provider is RuntimeMetaPlacedFactoryState { IsCafe: false } factory)
                foreach (IMetaResourceReceiver receiver in CachedResourceReceivers)
                    if (receiver != factory && receiver.IsAcceptableInput(factory.ProducingResourceType)) GetPathSize(factory.Id, receiver.Id);
        }
    }

    private IReadOnlyList<GridCoords>? GetPath(BaseRuntimeMetaPlacedEntityState? from, string toId) =>
        from != null && FindEnd(toId, "dst") is { } to && _paths.FindPath(from, to) is { } path ? [.. path.Nodes.Select(static node => node.Coords)] : null;

    private BaseRuntimeMetaPlacedEntityState? FindEnd(string id, string end)
    {
        if (PlacedStates.TryGetValue(id, out BaseRuntimeMetaPlacedEntityState? state)) return state;
        Log.TraceErrorFormat(FarmLogTag.Meta, "RuntimeMetaGridState.GetPath: {0}{1} is null", end, id.Length == 0 ? "ObjectId" : "EntityState");
        return null;
    }

    /// <summary>The roads next to something, and what a road leads into. The list holds until the next call.</summary>
    private List<BaseRuntimeMetaPlacedEntityState> GetNeighbours(BaseRuntimeMetaPlacedEntityState state)
    {
        _neighbours.Clear();
        if (!state.IsConnectedToGrid) return _neighbours;
        foreach (GridCoords entrance in state.Entrances)
            if (_roads.TryGetValue(state.Coords + entrance, out RuntimeMetaPlacedRoadState? road)) _neighbours.Add(road);
        if (state.IsRoad && _doors.TryGetValue(state.Coords, out List<BaseRuntimeMetaPlacedObjectState>? doors)) _neighbours.AddRange(doors);
        return _neighbours;
    }

    private static float GetCost(BaseRuntimeMetaPlacedEntityState a, BaseRuntimeMetaPlacedEntityState b)
    {
        GridCoords way = a.Coords - b.Coords;
        return way.X * way.X + way.Y * way.Y;
    }

    private static bool CanTraverse(
        BaseRuntimeMetaPlacedEntityState from, BaseRuntimeMetaPlacedEntityState to, BaseRuntimeMetaPlacedEntityState start,
        BaseRuntimeMetaPlacedEntityState finish) =>
        to == finish || (to.IsRoad && to.IsConnectedToMainRoad);

    private static bool IsBeforeDoor(BaseRuntimeMetaPlacedEntityState node, BaseRuntimeMetaPlacedEntityState place) =>
        node.IsRoad && place.Entrances.Contains(node.Coords - place.Coords);

    /// <summary>Takes the buildings off the ends of a way, and every step along the front of one.</summary>
    private AStarPath<BaseRuntimeMetaPlacedEntityState>? KeepRoad(AStarPath<BaseRuntimeMetaPlacedEntityState> path)
    {
        BaseRuntimeMetaPlacedEntityState from = path.Start, to = path.Finish;
        List<BaseRuntimeMetaPlacedEntityState> nodes = [.. path.Nodes];
        int last = to.IsRoad ? nodes.Count - 1 : nodes.FindIndex(node => IsBeforeDoor(node, to));
        if (last < 0)
        {
            Log.TraceErrorFormat(FarmLogTag.Meta, "RuntimeMetaGridState.GetPath: can't find destination '{0}' entrance in path", to.Id);
            return null;
        }
        int first = from.IsRoad ? 0 : 1;
        while (!from.IsRoad && first < last && IsBeforeDoor(nodes[first + 1], from)) first++;
        return first < last ? path.GetSubPath(first, last - first + 1) : new AStarPath<BaseRuntimeMetaPlacedEntityState>(AddStep(nodes[last], to));
    }

    /// <summary>Whoever has to go nowhere takes one step: along the front of the building, or from the side.</summary>
    private List<BaseRuntimeMetaPlacedEntityState> AddStep(BaseRuntimeMetaPlacedEntityState road, BaseRuntimeMetaPlacedEntityState to)
    {
        List<BaseRuntimeMetaPlacedEntityState> neighbours = GetNeighbours(road);
        return !to.IsRoad && neighbours.Find(node => IsBeforeDoor(node, to)) is { } next ? [road, next] : [neighbours[0], road];
    }
}
