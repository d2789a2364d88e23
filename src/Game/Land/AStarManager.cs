namespace Tillory.Common.Pathfinding;

/// <summary>Finds ways and remembers them.</summary>
/// <param name="cachePaths">Without it every way is searched anew.</param>
/// <param name="mirrorPaths">A way found is remembered for both directions.</param>
/// <param name="postProcess">Changes a way that was found.</param>
public sealed class AStarManager<TCell>(PathFinder<TCell> pathFinder, bool cachePaths = true, bool mirrorPaths = false,
    Func<AStarPath<TCell>, AStarPath<TCell>?>? postProcess = null)
    where TCell : notnull
{
    private readonly Dictionary<(TCell Start, TCell Finish), AStarPath<TCell>> _cachedPaths = [];

    /// <summary>None when no way leads there.</summary>
    public AStarPath<TCell>? FindPath(TCell start, TCell finish)
    {
        if (_cachedPaths.TryGetValue((start, finish), out AStarPath<TCell>? cached)) return cached;
        if (pathFinder.FindPath(start, finish) is not { } path) return null;
        if (!cachePaths) return PostProcessPath(path);
        if (mirrorPaths) PostProcessAndCachePath(path.GetMirrorPath(), finish, start, "Failed to add mirror path to cache: {0} -> {1}, count: {2}; replacing");
        return PostProcessAndCachePath(path, start, finish, "Failed to add path to cache: {0} -> {1}, count: {2}; replacing");
    }

    /// <inheritdoc cref="PathFinder{TCell}.FindPathSize"/>
    public int FindPathSize(TCell start, TCell finish) =>
        cachePaths || postProcess != null ? FindPath(start, finish)?.NodesCount ?? PathFinder<TCell>.NoPath : pathFinder.FindPathSize(start, finish);

    public bool IsPathCached(TCell start, TCell finish) => _cachedPaths.ContainsKey((start, finish));

    public void ClearCache() => _cachedPaths.Clear();

    /// <summary>Forgets all ways from this node or to it.</summary>
    public void RemoveFromCache(TCell cell)
    {
        foreach ((TCell Start, TCell Finish) key in _cachedPaths.Keys)
            if (key.Start.Equals(cell) || key.Finish.Equals(cell)) _cachedPaths.Remove(key);
    }

    /// <summary>Forgets all ways that lead over this node.</summary>
    public void RemoveFromCacheAllDependent(TCell cell)
    {
        foreach (((TCell, TCell) key, AStarPath<TCell> path) in _cachedPaths)
            if (path.Nodes.Contains(cell)) _cachedPaths.Remove(key);
    }

    private AStarPath<TCell>? PostProcessAndCachePath(AStarPath<TCell> path, TCell start, TCell finish, string replacing)
    {
        AStarPath<TCell>? changed = PostProcessPath(path);
        if (changed == null || _cachedPaths.TryAdd((start, finish), changed)) return changed;
        Log.TraceErrorFormat(FarmLogTag.Utils, replacing, start, finish, changed.NodesCount);
        return _cachedPaths[(start, finish)] = changed;
    }

    /// <summary>A way that cannot be changed as wanted is none.</summary>
    private AStarPath<TCell>? PostProcessPath(AStarPath<TCell> path)
    {
        try
        {
            return postProcess == null ? path : postProcess(path);
        }
        catch (Exception exception)
        {
            Log.TraceException(exception, important: true);
            return null;
        }
    }
}
