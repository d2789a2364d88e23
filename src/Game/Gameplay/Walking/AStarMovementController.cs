using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Walks a customer, or the cat, through the kitchen.</summary>
public sealed class AStarMovementController : GameComponent, IUpdate
{
    private readonly CellWalk _walk = new();
    private float _speed;
    private Node _target = null!;
    private TopDownGraphicsOrderer? _graphicsOrderer;
    private FarmManager _farmManager = null!;
    private FarmPauseManager _pauseManager = null!;
    private Promise _arrival = Promise.Resolved();

    /// <summary>Whoever walks to the left looks to the left.</summary>
    public bool FlipScale { get; init; }

    /// <summary>The walk stands still.</summary>
    public bool IsPaused { get; set; }

    /// <param name="speed">Units a second.</param>
    /// <param name="target">What is moved.</param>
    public void CommonInit(float speed, Node target, TopDownGraphicsOrderer? graphicsOrderer, FarmManager farmManager, FarmPauseManager pauseManager)
    {
        _speed = speed;
        _target = target;
        _graphicsOrderer = graphicsOrderer;
        _farmManager = farmManager;
        _pauseManager = pauseManager;
    }

    /// <summary>Puts whoever walks onto a cell.</summary>
    public void Init(FarmAStarCell cell)
    {
        _walk.Cell = cell;
        _target.Position = new Vector3(cell.Position, 0);
        _target.LocalScale = Vector2.One;
    }

    /// <summary>Resolves on arrival; rejected when there is no way.</summary>
    public Promise MoveTo(FarmAStarCell destination)
    {
        if (_walk.IsWalking)
        {
            Log.TraceError(FarmLogTag.Behaviour, this, "Can't move: already moving");
            return Promise.Rejected(new InvalidOperationException("Can't move: already moving"));
        }
        if (destination == _walk.Cell) return Promise.Resolved();
        if (_walk.FindPath(destination) is not { } path)
            return Promise.Rejected(new InvalidOperationException($"No way leads from {_walk.Cell.Node.Name} to {destination.Node.Name}"));
        _walk.Begin(path);
        return _arrival = new Promise();
    }

    void IUpdate.Update()
    {
        if (!_walk.IsWalking || IsPaused || !_farmManager.IsLevelActive) return;
        float distance = _speed * _pauseManager.CurDeltaTime;
        if (distance <= 0) return;
        var before = new Vector2(_target.Position.X, _target.Position.Y);
        Vector2 place = before;
        bool hasArrived = _walk.Advance(ref place, distance);
        _target.Position = new Vector3(place, 0);
        _graphicsOrderer?.ReorderSprites(_target);
        if (FlipScale) _target.LocalScale = new Vector2(place.X < before.X ? -1 : 1, 1);
        if (hasArrived) _arrival.Resolve();
    }
}
