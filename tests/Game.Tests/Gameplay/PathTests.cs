using Tillory.Common.Pathfinding;

namespace Tillory.Tests.Gameplay;

/// <summary>Ways through a net of places that are named by letters. A step is written as "AB3": from A to B for 3.</summary>
public sealed class PathTests : WorldTest
{
    [Theory]
    [InlineData("AB1 BC1 AC3", "AC", "ABC")]
    [InlineData("AB1 BC1 AC2", "AC", "ABC")]
    [InlineData("AC2 AB1 BC1", "AC", "ABC")]
    [InlineData("AB1 BC1", "CA", "")]
    [InlineData("AB1 BC1", "AA", "A")]
    [InlineData("AB0 BA0 BC1", "AC", "ABC")]
    [InlineData("AB0 BA0", "AC", "")]
    [InlineData("AX1 XC1 AB2 BC2", "AC", "ABC")]
    [InlineData("AB9 AD8 AC2 CB1 BD1", "AD", "AD")] // B turns out to be near only when nothing new is found any more: too late
    public void The_cheapest_open_way_is_found(string steps, string ends, string way)
    {
        PathFinder<char> finder = Net(steps);
        Assert.Equal(way, string.Concat(finder.FindPath(ends[0], ends[1])?.Nodes ?? []));
        Assert.Equal(way.Length == 0 ? PathFinder<char>.NoPath : way.Length, finder.FindPathSize(ends[0], ends[1]));
    }

    [Fact]
    public void Ways_are_remembered_until_one_of_their_places_changes()
    {
        int searches = 0;
        var ways = new AStarManager<char>(Net("AB1 BC1 CD1", () => searches++), mirrorPaths: true,
            postProcess: static path => path.Start == 'D' ? throw new IOException("muddy") : path);
        AStarPath<char> way = ways.FindPath('A', 'C')!;
        int before = searches;
        Assert.Same(way, ways.FindPath('A', 'C'));
        Assert.Equal(("CBA", before), (string.Concat(ways.FindPath('C', 'A')!.Nodes), searches));
        Assert.Equal((4, false, true), (ways.FindPathSize('A', 'D'), ways.IsPathCached('D', 'A'), ways.IsPathCached('A', 'D')));

        ways.RemoveFromCache('D');
        Assert.Equal((false, true), (ways.IsPathCached('A', 'D'), ways.IsPathCached('A', 'C')));
        ways.RemoveFromCacheAllDependent('B');
        Assert.False(ways.IsPathCached('C', 'A'));
        Assert.Equal(1, ways.FindPath('A', 'A')!.NodesCount);
        Assert.Contains(Log.Records,
            static record => record.Text.Contains("Failed to add path to cache: A -> A, count: 1; replacing", StringComparison.Ordinal));
    }

    /// <summary>Nobody goes to X.</summary>
    private static PathFinder<char> Net(string steps, Action? onAsked = null)
    {
        string[] links = steps.Split(' ');
        return new PathFinder<char>(
            from =>
            {
                onAsked?.Invoke();
                return [.. links.Where(link => link[0] == from).Select(static link => link[1])];
            },
            (from, to) => links.First(link => link[0] == from && link[1] == to)[2] - '0', static (_, _) => 0, static (_, to, _, _) => to != 'X');
    }
}
