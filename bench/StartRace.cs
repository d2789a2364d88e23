using System.Diagnostics;
using System.Globalization;
using QN.Utils.Encoding;

namespace Tillory.Bench;

/// <summary>
/// How soon a returning player can start a level, how long the longest frames are that follow a loading screen, and what lies in memory. Other work trees
/// that are named are measured in turns with this one. Needs what ./play has built.
/// </summary>
internal static class StartRace
{
    private const int Rounds = 5;
    private const string Player = """<root client="35000017" version="25"><progress farm="America" level="20"/><comics shown="true"/></root>""";

    public static void Run(string[] others, TextWriter output)
    {
        FirstFrame.Run(output);
        string[] trees = [".", .. others];
        ILookup<(string Tree, string What), double> found = (
            from round in Enumerable.Range(0, Rounds)
            from tree in trees
            from told in Play(tree)
            select (Key: (tree, told.What), told.Value)).ToLookup(static told => told.Key, static told => told.Value);
        foreach (string what in found.Select(static told => told.Key.What).Distinct())
            output.WriteLine($"{what}: {string.Join(", ", trees.Select(tree => $"{Median(found[(tree, what)]):0}{(tree == "." ? "" : $" in {tree}")}"))}");
    }

    private static List<(string What, double Value)> Play(string tree)
    {
        string data = Directory.CreateTempSubdirectory("tillory-bench-").FullName;
        File.WriteAllText(Path.Combine(data, "save.xml"), EncodingUtils.StringToBase64(Player));
        var start = new ProcessStartInfo(Path.Combine(tree, "build/game/Tillory"), ["--content", Path.Combine(tree, "build/content"), "--data", data])
        {
            RedirectStandardOutput = true,
            Environment = { ["DOTNET_STARTUP_HOOKS"] = Path.GetFullPath("build/bin/Probe/release/Probe.dll") },
        };
        using Process game = Process.Start(start)!;
        var told = new List<(string, double)>();
        while (game.StandardOutput.ReadLine() is { } line)
        {
            if (line.Split(" = ") is ["measured", var what, var value]) told.Add((what, double.Parse(value, CultureInfo.InvariantCulture)));
            else Console.Error.WriteLine(line);
        }
        game.WaitForExit();
        Directory.Delete(data, recursive: true);
        return told;
    }

    private static double Median(IEnumerable<double> values) => values.Order().ElementAtOrDefault(values.Count() / 2);
}
