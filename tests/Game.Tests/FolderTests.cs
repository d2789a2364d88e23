using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Tillory.Tests;

/// <summary>Between projects the compiler sees to it that nothing needs what stands on it. Between the folders of the game this does.</summary>
public partial class FolderTests
{
    [Fact]
    public void NoTwoFoldersNeedEachOther()
    {
        Dictionary<string, string> folders = FindFolders();
        // For each folder the others that it needs, and two types that show it.
        var needs = new SortedDictionary<string, SortedDictionary<string, string>>();
        foreach (Type user in typeof(GameState).Assembly.GetTypes())
        {
            if (!folders.TryGetValue(NameOf(user), out string? folder)) continue;
            foreach (Type used in TypeUses.Of(user))
            {
                if (used.Assembly != user.Assembly || !folders.TryGetValue(NameOf(used), out string? other) || other == folder) continue;
                if (!needs.TryGetValue(folder, out SortedDictionary<string, string>? others)) needs[folder] = others = [];
                others.TryAdd(other, $"{folder}/{NameOf(user)} needs {other}/{NameOf(used)}");
            }
        }
        Assert.True(needs.Count > 20);
        string[]? shortest = needs.Keys.Select(FindCycle).OfType<string[]>().MinBy(static cycle => cycle.Length);
        Assert.True(shortest == null, "Folders need each other:\n" + string.Join('\n', shortest ?? []));

        string[]? FindCycle(string start)
        {
            // The shortest way to every folder that can be reached.
            var ways = new Dictionary<string, string[]> { [start] = [] };
            var open = new Queue<string>([start]);
            while (open.TryDequeue(out string? folder))
            {
                foreach ((string next, string types) in needs.GetValueOrDefault(folder) ?? [])
                {
                    if (next == start) return [.. ways[folder], types];
                    if (ways.TryAdd(next, [.. ways[folder], types])) open.Enqueue(next);
                }
            }
            return null;
        }
    }

    private static string NameOf(Type type) => type.DeclaringType is { } outer ? NameOf(outer) : type.Name.Split('`')[0];

    /// <summary>The folder in which each type is written.</summary>
    private static Dictionary<string, string> FindFolders([CallerFilePath] string file = "")
    {
        string game = Path.Combine(Path.GetDirectoryName(file)!, "..", "..", "src", "Game");
        return (from folder in Directory.GetDirectories(game)
                from source in Directory.GetFiles(folder, "*.cs", SearchOption.AllDirectories)
                from Match type in Declaration().Matches(File.ReadAllText(source))
                group Path.GetFileName(folder) by type.Groups[1].Value).ToDictionary(static type => type.Key, static type => type.First());
    }

    [GeneratedRegex(@"^(?:public|internal) [a-z ]*(?:class|struct|interface|enum|record) (\w+)", RegexOptions.Multiline)]
    private static partial Regex Declaration();
}
