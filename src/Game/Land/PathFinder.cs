namespace Tillory.Common.Pathfinding;

/// <summary>Finds a cheap way between two nodes. It knows nothing of what they are: it asks for neighbours and costs. One search at a time.</summary>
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

    private readonly Dictionary<TCell, Reached> _reached = [];

    /// <summary>Nodes from which the search can go on, the most promising last.</summary>
    private readonly List<TCell> _open = [];

    private Comparison<TCell>? _byPromise;

    /// <summary>None when no way leads there.</summary>
    public AStarPath<TCell>? FindPath(TCell start, TCell finish)
    {
        if (!TryCalculatePath(start, finish)) return null;
        List<TCell> nodes = [finish];
        for (TCell node = finish; !node.Equals(start); nodes.Add(node)) node = _reached[node].From;
        nodes.Reverse();
        return new AStarPath<TCell>(nodes);
    }

    /// <summary>The number of nodes on the way, both ends included.</summary>
    public int FindPathSize(TCell start, TCell finish)
    {
        if (!TryCalculatePath(start, finish)) return NoPath;
        int size = 1;
        for (TCell node = finish; !node.Equals(start); size++) node = _reached[node].From;
        return size;
    }

    private bool TryCalculatePath(TCell start, TCell finish)
    {
        _reached.Clear();
        _open.Clear();
        _reached[start] = new Reached(start, 0, getHeuristicCost(start, finish));
        _open.Add(start);
        while (_open.Count > 0)
        {
            TCell current = _open[^1];
            if (current.Equals(finish)) return true;
            _open.RemoveAt(_open.Count - 1);
            // Only new nodes are worth sorting the list again; one that has become more promising keeps its place until then.
            if (Spread(current, start, finish)) _open.Sort(_byPromise ??= (a, b) => _reached[b].Promise.CompareTo(_reached[a].Promise));
        }
        return false;
    }

    /// <summary>Goes on to all neighbours. Answers whether the search can go on from any that it could not go on from before.</summary>
    private bool Spread(TCell current, TCell start, TCell finish)
    {
        bool isAnyNew = false;
        float costSoFar = _reached[current].Cost;
        IReadOnlyList<TCell> neighbours = getNeighbours(current);
        for (int i = 0; i < neighbours.Count; i++)
        {
            TCell next = neighbours[i];
            if (canTraverse != null && !canTraverse(current, next, start, finish)) continue;
            float cost = costSoFar + getCost(current, next), known = _reached.TryGetValue(next, out Reached before) ? before.Cost : float.MaxValue;
            // Of ways that cost the same the last one counts. A step that costs nothing would find itself again and again.
            if (!(cost < known || (cost == known && cost > costSoFar))) continue;
            _reached[next] = new Reached(current, cost, cost + getHeuristicCost(next, finish));
            if (_open.Contains(next)) continue;
            _open.Add(next);
            isAnyNew = true;
        }
        return isAnyNew;
    }

    /// <param name="From">The node before it on the cheapest way known.</param>
    /// <param name="Cost">What that way costs.</param>
    /// <param name="Promise">What a way over this node to the finish costs at least.</param>
    private readonly record struct Reached(TCell From, float Cost, float Promise);
}
