using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Walks the farmer to the nearest place from which he can use a station.</summary>
public sealed class FarmerMovingController : GameComponent, IUpdate
{
    private readonly CellWalk _walk = new();
    private readonly Dictionary<(FarmAStarCell, BaseFarmerPOI), AStarPath<FarmAStarCell>> _cachedPaths = [];
    private Level _level = null!;
    private Node _destination = null!;
    private Action? _onArrived;

    public bool IsMoving => _walk.IsWalking;

    /// <summary>He faces right.</summary>
    public bool IsMovingRight { get; private set; } = true;

    public void Init(Level level)
    {
        _level = level;
        _walk.Cell = level.FarmerStartStop;
        Node.Position = new Vector3(_walk.Cell.Position, 0);
    }

    /// <summary>Answers false when he cannot go there.</summary>
    public bool MoveTo(BaseFarmerPOI station, Action onArrived)
    {
        if (IsMoving) return false;
        if (station.FarmerStops.Contains(_walk.Cell))
        {
            Face(station.Node);
            onArrived();
            return true;
        }
        if (!_cachedPaths.TryGetValue((_walk.Cell, station), out AStarPath<FarmAStarCell>? path))
        {
            if (FindPath(station) is not { } found) return false;
            _cachedPaths[(_walk.Cell, station)] = path = found;
        }
        Begin(path, station.Node, onArrived);
        return true;
    }

    /// <summary>Takes the place of any walk that he is on.</summary>
    public void MoveTo(FarmAStarCell cell, Action? onArrived)
    {
        _walk.Stop();
        bool isThere = cell.Position == new Vector2(Node.Position.X, Node.Position.Y);
        if (!isThere && _walk.FindPath(cell) is { } path) Begin(path, cell.Node, onArrived);
        else onArrived?.Invoke();
    }

    /// <summary>He ends his way, but nobody waits for that any more.</summary>
    public void ForgetArrival() => _onArrived = null;

    void IUpdate.Update()
    {
        if (!IsMoving || !_level.FarmManager.IsLevelActive) return;
        float distance = _level.CurLevelInfoProvider.FarmerMovingSpeed * _level.Pace.Now.Walking * _level.PauseManager.CurDeltaTime;
        if (distance <= 0) return;
        var place = new Vector2(Node.Position.X, Node.Position.Y);
        float before = place.X;
        bool hasArrived = _walk.Advance(ref place, distance);
        Node.Position = new Vector3(place, Node.Position.Z);
        _level.FarmerGraphicsOrderer?.ReorderSprites(Node);
        if (place.X != before) IsMovingRight = place.X > before;
        if (!hasArrived) return;
        Face(_destination);
        Action? onArrived = _onArrived;
        _onArrived = null;
        onArrived?.Invoke();
    }

    private void Begin(AStarPath<FarmAStarCell> path, Node destination, Action? onArrived)
    {
        _destination = destination;
        _onArrived = onArrived;
        _walk.Begin(path);
    }

    /// <summary>He stops at the first place on his way that is good enough.</summary>
    private AStarPath<FarmAStarCell>? FindPath(BaseFarmerPOI station)
    {
        if (station.FarmerStops.MinBy(stop => CellWalk.Distance(_walk.Cell, stop)) is not { } nearest || _walk.FindPath(nearest) is not { } path) return null;
        int first = path.Nodes.TakeWhile(node => !station.FarmerStops.Contains(node)).Count();
        return first < path.NodesCount - 1 ? path.GetSubPath(0, first + 1) : path;
    }

    private void Face(Node destination) => IsMovingRight = destination.Position.X > Node.Position.X;
}
