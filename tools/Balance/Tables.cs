namespace Tillory.Balance;

/// <summary>The tables of levels among the assets, and the content that is built from them.</summary>
internal static class Tables
{
    private static string Assets => Campaign.Folder("assets");

    /// <summary>The farms that have a table.</summary>
    public static string[] Farms { get; } = [.. Directory.GetFiles(Path.Combine(Assets, "levels"), "*.txt")
        .Where(static file => Path.GetFileName(file) != RoadTable.FileName).Select(Path.GetFileNameWithoutExtension).OfType<string>().Order()];

    public static LevelTable Of(string farm) => new(Path.Combine(Assets, "levels", farm + ".txt"), new Problems(Assets));

    public static RoadTable OfRoads() => new(Path.Combine(Assets, "levels", RoadTable.FileName), new Problems(Assets));

    /// <summary>The players take what lies there: the levels must be those of the tables. False, after saying why, when something is wrong with them.</summary>
    public static bool BuildContent()
    {
        var build = new ContentBuild(Assets, Campaign.Folder("build/content"), BuildSteps.All);
        bool isDone = build.Run();
        foreach (string line in build.Problems.Lines()) Console.WriteLine(line);
        return isDone;
    }
}
