using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Tillory.Tests;

public sealed partial class ComponentTests
{
    /// <summary>In a scene, a window or a page of the gallery, or by the game's code.</summary>
    [Fact]
    public void Every_component_is_started_somewhere()
    {
        HashSet<string> started = [.. Find("assets", "*.xml", Element()), .. Find("src", "*.cs", Start())];
        IEnumerable<Type> components = new[] { "Core", "Content", "Analytics", "Backend", "Ads", "AdNetwork", "Player", "Game" }
            .SelectMany(static room => Assembly.Load("Tillory." + room).GetTypes())
            .Where(static type => type.IsAssignableTo(typeof(Component)) && !type.IsAbstract);
        Assert.Equal([], components.Select(static type => type.Name.Split('`')[0]).Where(name => !started.Contains(name)).Order());
    }

    private static IEnumerable<string> Find(string folder, string files, Regex pattern, [CallerFilePath] string file = "") =>
        from path in Directory.EnumerateFiles(Path.Combine(Path.GetDirectoryName(file)!, "..", "..", folder), files, SearchOption.AllDirectories)
        from Match match in pattern.Matches(File.ReadAllText(path))
        select match.Groups[1].Value;

    [GeneratedRegex(@"<([A-Z]\w+)")]
    private static partial Regex Element();

    // Those of which there is one are made when they are first asked for.
    [GeneratedRegex(@"(?:\bnew |\bAdd<|\b(?=\w+\.Instance\b))(\w+)")]
    private static partial Regex Start();
}
