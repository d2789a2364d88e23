using System.Diagnostics.CodeAnalysis;

namespace Tillory.Common.Meta;

/// <content>What the roads join. A thing is connected when its own road leads to the main road; nobody can pass through a building.</content>
public sealed partial class RuntimeMetaGridState
{
    private readonly Dictionary<GridCoords, RuntimeMetaPlacedRoadState> _roads = [];

    /// <summary>By cell: into what a road on it leads.</summary>
    private readonly Dictionary<GridCoords, List<BaseRuntimeMetaPlacedObjectState>> _doors = [];

    private readonly HashSet<RuntimeMetaPlacedRoadState> _reachedRoads = [];
    private readonly Stack<RuntimeMetaPlacedRoadState> _roadsToFollow = [];

    /// <summary>The houses that are connected.</summary>
    public OrderedSet<RuntimeMetaPlacedHouseState> CachedHouseStates { get; } = [];

    /// <summary>The markets and workshops that are connected.</summary>
    public OrderedSet<IMetaResourceProvider> CachedResourceProviders { get; } = [];

    /// <inheritdoc cref="CachedResourceProviders"/>
    public OrderedSet<IMetaResourceReceiver> CachedResourceReceivers { get; } = [];

    public bool TryGetPlacedRoadState(GridCoords cell, [NotNullWhen(true)] out RuntimeMetaPlacedRoadState? road) => _roads.TryGetValue(cell, out road);

    /// <summary>As <see cref="TryGetPlacedRoadState"/>, for a cell that has to have a road.</summary>
    public RuntimeMetaPlacedRoadState? GetPlacedRoadState(GridCoords cell)
    {
        if (!_roads.TryGetValue(cell, out RuntimeMetaPlacedRoadState? road))
            Log.TraceErrorFormat(FarmLogTag.Meta, "RuntimeMetaGridState.GetPlacedRoadState: no road state for coords '{0}'", cell);
        return road;
    }

    /// <summary>There is a road on this cell, and it leads to the main road.</summary>
    public bool IsConnectedRoad(GridCoords cell) => TryGetPlacedRoadState(cell, out RuntimeMetaPlacedRoadState? road) && road.IsConnectedToMainRoad;

    private void OpenDoors(BaseRuntimeMetaPlacedObjectState state)
    {
        foreach (GridCoords entrance in state.Entrances)
        {
            if (!_doors.TryGetValue(state.Coords + entrance, out List<BaseRuntimeMetaPlacedObjectState>? doors)) _doors[state.Coords + entrance] = doors = [];
            doors.Add(state);
        }
    }

    private void CloseDoors(BaseRuntimeMetaPlacedObjectState state)
    {
        foreach (GridCoords entrance in state.Entrances) _doors.GetValueOrDefault(state.Coords + entrance)?.Remove(state);
    }

    /// <summary>Comes whenever there are more or fewer roads.</summary>
    private void UpdateConnections()
    {
        _paths.ClearCache();
        FollowMainRoad();
        foreach (RuntimeMetaPlacedRoadState road in _roads.Values) road.IsConnectedToMainRoad = _reachedRoads.Contains(road);
        foreach (BaseRuntimeMetaPlacedEntityState state in PlacedStates.Values)
            if (state is BaseRuntimeMetaPlacedObjectState thing) UpdateConnection(thing);
    }

    private void FollowMainRoad()
    {
        _reachedRoads.Clear();
        foreach (RuntimeMetaPlacedRoadState road in _roads.Values)
            if (road.IsMainRoad) Reach(road);
        while (_roadsToFollow.TryPop(out RuntimeMetaPlacedRoadState? road))
            foreach (GridCoords shift in road.Entrances)
                if (_roads.TryGetValue(road.Coords + shift, out RuntimeMetaPlacedRoadState? next)) Reach(next);
    }

    private void Reach(RuntimeMetaPlacedRoadState road)
    {
        if (_reachedRoads.Add(road)) _roadsToFollow.Push(road);
    }

    private void UpdateConnection(BaseRuntimeMetaPlacedObjectState state)
    {
        bool isConnected = state.IsConnectedToGrid && state.Entrances.Any(entrance => IsConnectedRoad(state.Coords + entrance));
        state.IsConnectedToMainRoad = isConnected;
        Keep(CachedHouseStates, state, isConnected);
        Keep(CachedResourceProviders, state, isConnected);
        Keep(CachedResourceReceivers, state, isConnected);
        ForgetReceivers();
    }

    private static void Keep<T>(OrderedSet<T> cache, BaseRuntimeMetaPlacedObjectState state, bool isConnected) where T : class
    {
        if (state is not T item) return;
        if (isConnected) cache.Add(item);
        else cache.Remove(item);
    }
}
