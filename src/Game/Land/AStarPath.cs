namespace Tillory.Common.Pathfinding;

/// <summary>A way from node to node. It never changes.</summary>
public sealed class AStarPath<TCell>(List<TCell> nodes)
{
    public IReadOnlyList<TCell> Nodes => nodes;
    public int NodesCount => nodes.Count;
    public TCell Start => nodes[0];
    public TCell Finish => nodes[^1];

    /// <exception cref="ArgumentException">The path is not so long.</exception>
    public AStarPath<TCell> GetSubPath(int startIndex, int count) => new(nodes.GetRange(startIndex, count));

    /// <summary>The way back.</summary>
    public AStarPath<TCell> GetMirrorPath() => new([.. Enumerable.Reverse(nodes)]);
}
