namespace Tillory.Common.Meta;

/// <summary>The queue before a market or a café. It stands on the road, from the door towards the first cell of the main road.</summary>
/// <param name="saved">Null for a new building.</param>
public sealed class RuntimeMetaProviderQueueLogic(BaseRuntimeMetaPlacedObjectState owner, MetaQueueLogicState? saved, RuntimeMetaGridState grid)
{
    private readonly Subscriptions _subscriptions = new();
    private readonly List<string> _queue = [.. saved?.QueuedCharacterIds ?? []];
    private readonly HashSet<string> _reservations = [];

    /// <summary>Empty when no road leads here.</summary>
    private readonly List<GridCoords> _path = [.. saved?.SavedQueuePath ?? []];

    private bool _isCutOff;

    /// <summary>Somebody has joined or left it.</summary>
    public EventBus OnQueueChanged { get; } = new();

    /// <summary>It stands elsewhere now.</summary>
    public EventBus OnQueuePathChanged { get; } = new();

    public int CurQueueSize => _queue.Count;

    /// <summary>Places kept for those on the way.</summary>
    public int ReservedPlaces => _reservations.Count;

    /// <summary>Those on the way count too. Without a queue path nobody can come, and it is not full.</summary>
    public bool IsQueueFull => _path.Count > 0 && _queue.Count + ReservedPlaces >= _path.Count;

    /// <summary>The place of each customer, the first next to the door. Null when no road leads here.</summary>
    public IReadOnlyList<GridCoords>? GetQueuePath()
    {
        if (_path.Count == 0) TryFixQueuePath();
        return _path.Count > 0 ? _path : null;
    }

    public void PostLoad()
    {
        TryFixQueuePath();
        if (_queue.RemoveAll(id => !grid.ActiveCharacterStates.ContainsKey(id)) > 0) OnQueueChanged.Fire();
        _subscriptions.Add(grid.OnPlacedStatesRemoved, TryFixQueuePath);
        _subscriptions.Add(owner.OnIsConnectedToMainRoadChanged, OnConnectionChanged);
    }

    public void StopListening() => _subscriptions.End();

    public MetaQueueLogicState GetState() => new() { QueuedCharacterIds = [.. _queue], SavedQueuePath = [.. _path] };

    /// <summary>Serves the first one.</summary>
    public void Tick()
    {
        if (_queue.Count == 0) return;
        if (grid.ActiveCharacterStates.TryGetValue(_queue[0], out RuntimeMetaActiveCharacterState? first))
        {
            first.TryFinishWaitingInQueue();
            return;
        }
        Log.TraceErrorFormat(FarmLogTag.Meta, "RuntimeMetaProviderQueueLogic.Tick: no active character state for id '{0}'", _queue[0]);
        RemoveFromQueue(_queue[0]);
    }

    /// <summary>The shop was lifted. Its customers have heard of it and go home.</summary>
    public void TryResetProduction()
    {
        _queue.Clear();
        _reservations.Clear();
    }

    public void AddToQueue(string characterId)
    {
        if (_queue.Contains(characterId))
        {
            Log.TraceErrorFormat(FarmLogTag.Meta, "Character '{0}' is already in queue", characterId);
            return;
        }
        _queue.Add(characterId);
        OnQueueChanged.Fire();
    }

    public void RemoveFromQueue(string characterId)
    {
        if (_queue.Remove(characterId)) OnQueueChanged.Fire();
    }

    /// <summary>-1 for somebody who does not queue here.</summary>
    public int TryGetCustomerQueueIndex(string characterId) => _queue.IndexOf(characterId);

    /// <summary>As <see cref="TryGetCustomerQueueIndex"/>, for somebody who has to be in the queue.</summary>
    public int GetCustomerQueueIndex(string characterId)
    {
        int index = TryGetCustomerQueueIndex(characterId);
        if (index < 0) Log.TraceErrorFormat(FarmLogTag.Meta, "Character '{0}' isn't present in queue", characterId);
        return index;
    }

    /// <summary>Keeps a place for somebody on the way.</summary>
    public void ReserveQueuePlace(string characterId)
    {
        if (_reservations.Add(characterId)) return;
        Log.TraceErrorFormat(
            FarmLogTag.Meta, "RuntimeMetaProviderQueueLogic.ReserveQueuePlace: duplicate queue place reservation for character '{0}'", characterId);
    }

    public void UnreserveQueuePlace(string characterId)
    {
        if (_reservations.Remove(characterId)) return;
        Log.TraceErrorFormat(
            FarmLogTag.Meta, "RuntimeMetaProviderQueueLogic.UnreserveQueuePlace: no queue place reservation for character '{0}'", characterId);
    }

    /// <summary>As <see cref="UnreserveQueuePlace"/>, for somebody who may have none.</summary>
    public void TryUnreserveQueuePlace(string characterId) => _reservations.Remove(characterId);

    private void OnConnectionChanged(bool isConnected) => TryFixQueuePath();

    /// <summary>Keeps as much of the queue as still stands on a road, and leads it on from there.</summary>
    private void TryFixQueuePath()
    {
        if (!owner.IsConnectedToMainRoad)
        {
            _path.Clear();
            return;
        }
        int whole = _path.FindIndex(cell => !grid.IsConnectedRoad(cell));
        if (whole < 0) whole = _path.Count;
        if (whole == 0 || !owner.Entrances.Contains(_path[0] - owner.Coords)) CreateQueuePath();
        else if (whole < _path.Count) LeadOn(whole);
    }

    private void CreateQueuePath()
    {
        _path.Clear();
        RuntimeMetaPlacedRoadState? end = FindEnd();
        IReadOnlyList<GridCoords>? way = end == null ? null : grid.GetPath(owner.Id, end.Id);
        // Houses ask again and again, as a new road may help.
        if (way == null && !_isCutOff)
            Log.TraceError(FarmLogTag.Meta, end == null
                ? "Can't find state for main road origin point" : "RuntimeMetaProviderQueueLogic.CreateQueuePath: path is null");
        _isCutOff = way == null;
        if (way == null) return;
        _path.AddRange(way);
        OnQueuePathChanged.Fire();
    }

    /// <param name="kept">So many places stay where they are, unless the new way would cross them.</param>
    private void LeadOn(int kept)
    {
        IReadOnlyList<GridCoords>? way = FindEnd() is { } end ? grid.GetPath(_path[kept - 1], end.Id) : null;
        int crossing = way == null ? 0 : _path.FindIndex(0, kept - 1, way.Contains);
        if (way != null && crossing < 0)
        {
            _path.RemoveRange(kept, _path.Count - kept);
            _path.AddRange(way.Skip(1));
            OnQueuePathChanged.Fire();
        }
        else if (crossing < 2) CreateQueuePath();
        else LeadOn(crossing);
    }

    private RuntimeMetaPlacedRoadState? FindEnd() =>
        grid.TryGetPlacedRoadState(grid.MainRoadOriginPoint, out RuntimeMetaPlacedRoadState? end) ? end : null;
}
