using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Somebody's walk through the kitchen, from cell to cell.</summary>
internal sealed class CellWalk
{
    private readonly AStarManager<FarmAStarCell> _paths = new(new PathFinder<FarmAStarCell>(static cell => cell.Neighbours, Distance, Distance));
    private AStarPath<FarmAStarCell>? _path;
    private int _next;

    /// <summary>The cell that was reached last.</summary>
    public FarmAStarCell Cell { get; set; } = null!;

    public bool IsWalking => _path != null;

    public static float Distance(FarmAStarCell a, FarmAStarCell b) => Vector2.Distance(a.Position, b.Position);

    public AStarPath<FarmAStarCell>? FindPath(FarmAStarCell finish) => _paths.FindPath(Cell, finish);

    /// <summary>A path of one cell leads back to it.</summary>
    public void Begin(AStarPath<FarmAStarCell> path)
    {
        _path = path;
        _next = Math.Min(1, path.NodesCount - 1);
    }

    public void Stop() => _path = null;

    /// <summary>Goes on from a place by a distance. Answers whether the walk ends there; what is left of the distance is lost then.</summary>
    public bool Advance(ref Vector2 place, float distance)
    {
        while (_path is { } path)
        {
            Vector2 target = path.Nodes[_next].Position;
            float left = Vector2.Distance(place, target);
            if (left > distance)
            {
                place += (target - place) * (distance / left);
                return false;
            }
            place = target;
            distance -= left;
            Cell = path.Nodes[_next];
            if (++_next == path.NodesCount) _path = null;
        }
        return true;
    }
}
