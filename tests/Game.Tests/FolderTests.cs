/*
 * Finds folders of a project that depend on each other in a circle. The source text tells in which
 * top folder each type is written, the built assembly tells through TypeUses which types a type
 * needs, and both are joined by the plain type name. From this comes a graph of folders, in which
 * FindCycle looks for the shortest way back to each folder.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Tillory.Tests;

/// <summary>Between projects the compiler sees to it that nothing needs what stands on it. Between the folders of a project this does.</summary>
public partial class FolderTests
{
    public static TheoryData<string> RoomsWithFolders =>
        [.. Directory.GetDirectories(Source()).Where(static room => Directory.GetDirectories(room).Length > 0).Select(static room => Path.GetFileName(room))];

    [Theory]
    [MemberData(nameof(RoomsWithFolders))]
    public void No_two_folders_need_each_other(string project)
    {
        Dictionary<string, string> folders = FindFolders(project);
        // For each folder the others that it needs, and two types that show it.
        var needs = new SortedDictionary<string, SortedDictionary<string, string>>();
        foreach (Type user in Assembly.Load("Tillory." + project).GetTypes())
        {
            // Types whose name has no declaration found in the sources are passed over.
            if (!folders.TryGetValue(NameOf(user), out string? folder)) continue;
            foreach (Type used in TypeUses.Of(user))
            {
                if (used.Assembly != user.Assembly || !folders.TryGetValue(NameOf(used), out string? other) || other == folder) continue;
                if (!needs.TryGetValue(folder, out SortedDictionary<string, string>? others)) needs[folder] = others = [];
                // One pair of types is enough as proof, so the first one found is kept.
                others.TryAdd(other, $"{folder}/{NameOf(user)} needs {other}/{NameOf(used)}");
            }
        }
        // Without this the test would pass on an empty graph, for instance if no type name
        // matched.
        Assert.NotEmpty(needs);
        string[]? shortest = needs.Keys.Select(FindCycle).OfType<string[]>().MinBy(static cycle => cycle.Length);
        Assert.True(shortest == null, "Folders need each other:\n" + string.Join('\n', shortest ?? []));

        // Searches in breadth. If A needs B and B needs A, B is reached from A with one line, and
        // the step from B back to A returns two.
        string[]? FindCycle(string start)
        {
            // The shortest way to every folder that can be reached.
            var ways = new Dictionary<string, string[]> { [start] = [] };
            var open = new Queue<string>([start]);
            while (open.TryDequeue(out string? folder))
            {
                foreach ((string next, string types) in needs.GetValueOrDefault(folder) ?? [])
                {
                    // Asked before TryAdd, because start is already in ways and the closing step
                    // would be dropped as known.
                    if (next == start) return [.. ways[folder], types];
                    if (ways.TryAdd(next, [.. ways[folder], types])) open.Enqueue(next);
                }
            }
            return null;
        }
    }

    /// <summary>
    /// The compiler fills in the path of this source file, so the sources must still lie where the
    /// tests were built.
    /// </summary>
    private static string Source([CallerFilePath] string file = "") => Path.GetFullPath(Path.Combine(Path.GetDirectoryName(file)!, "..", "..", "src"));

    /// <summary>
    /// A nested type counts as its outermost one, and a generic Box`1 as Box, which is how
    /// Declaration captures them.
    /// </summary>
    private static string NameOf(Type type) => type.DeclaringType is { } outer ? NameOf(outer) : type.Name.Split('`')[0];

    /// <summary>The folder in which each type is written. What lies in none counts as a folder too.</summary>
    private static Dictionary<string, string> FindFolders(string project)
    {
        string root = Path.Combine(Source(), project);
        return (from source in Directory.GetFiles(root, "*.cs", SearchOption.AllDirectories)
                from Match type in Declaration().Matches(File.ReadAllText(source))
                let path = Path.GetRelativePath(root, source).Split(Path.DirectorySeparatorChar)
                group path.Length > 1 ? path[0] : project by type.Groups[1].Value).ToDictionary(static type => type.Key, static type => type.First());
    }

    /// <summary>
    /// Matches only at the start of a line, so indented types are left out. The greedy middle part
    /// makes "record struct Foo" give Foo and not struct.
    /// </summary>
    [GeneratedRegex(@"^(?:public|internal) [a-z ]*(?:class|struct|interface|enum|record) (\w+)", RegexOptions.Multiline)]
    private static partial Regex Declaration();
}
