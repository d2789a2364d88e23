namespace Tillory.Common.Pathfinding;

/// <summary>Finds the cheapest way between two nodes. It knows nothing of what they are: it asks for neighbours and costs. One search at a time.</summary>
/// <param name="getNeighbours">The nodes that can be reached in one step.</param>
/// <param name="getCost">What that step costs.</param>
/// <param name="getHeuristicCost">At most what the rest of the way costs.</param>
/// <param name="canTraverse">Whether a step may be taken, of the search from a start to a finish: (from, to, start, finish).</param>
public sealed class PathFinder<TCell>(
    Func<TCell, IReadOnlyList<TCell>> getNeighbours, Func<TCell, TCell, float> getCost, Func<TCell, TCell, float> getHeuristicCost,
    Func<TCell, TCell, TCell, TCell, bool>? canTraverse = null)
    where TCell : notnull
{
    /// <summary>The size of a path that there is not.</summary>
    public const int NoPath = int.MinValue;

    private readonly Dictionary<TCell, float> _costs = [];
    private readonly Dictionary<TCell, TCell> _cameFrom = [];
    private readonly PriorityQueue<TCell, float> _open = new();

    /// <summary>None when no way leads there.</summary>
    public AStarPath<TCell>? FindPath(TCell start, TCell finish)
    {
        if (!Search(start, finish)) return null;
        List<TCell> nodes = [finish];
        for (TCell node = finish; !node.Equals(start); nodes.Add(node)) node = _cameFrom[node];
        nodes.Reverse();
        return new AStarPath<TCell>(nodes);
    }

    /// <summary>The number of nodes on the way, both ends included.</summary>
    public int FindPathSize(TCell start, TCell finish)
    {
        if (!Search(start, finish)) return NoPath;
        int size = 1;
        for (TCell node = finish; !node.Equals(start); size++) node = _cameFrom[node];
        return size;
    }

    private bool Search(TCell start, TCell finish)
    {
        _costs.Clear();
        _cameFrom.Clear();
        _open.Clear();
        _costs[start] = 0;
        _open.Enqueue(start, 0);
        while (_open.TryDequeue(out TCell? current, out _))
        {
            if (current.Equals(finish)) return true;
            IReadOnlyList<TCell> neighbours = getNeighbours(current);
            for (int i = 0; i < neighbours.Count; i++)
            {
                TCell next = neighbours[i];
                if (canTraverse != null && !canTraverse(current, next, start, finish)) continue;
                float step = getCost(current, next), cost = _costs[current] + step;
                // Of equally long ways the last one counts. A step that costs nothing would find itself again and again.
                if (_costs.TryGetValue(next, out float known) && (known < cost || (known <= cost && step <= 0))) continue;
                _costs[next] = cost;
                _cameFrom[next] = current;
                _open.Enqueue(next, cost + getHeuristicCost(next, finish));
            }
        }
        return false;
    }
}
