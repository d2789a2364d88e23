using System.Diagnostics;
using Tillory.Autotest;
using Tillory.Server;
using Tillory.Server.Autotest;

namespace Tillory.Balance;

/// <summary>The game tests itself, and a server on this machine writes down how that went.</summary>
public static class SelfTest
{
    /// <summary>False when anything went wrong.</summary>
    public static bool Run(int firstLevel, int levels)
    {
        string data = Campaign.Folder("build/server");
        using LocalServer server = LocalServer.Start(data).GetAwaiter().GetResult();
        server.Services.Add(new SessionService(data));
        using var game = new SelfPlayingGame(server.Address);
        (AutotestSettings.StartLevelIndex, AutotestSettings.LevelsToPlay) = (firstLevel, levels);
        var watch = Stopwatch.StartNew();
        game.Play();
        double seconds = watch.Elapsed.TotalSeconds;
        string[] reports = Directory.GetFiles(Path.Combine(data, "autotest"), SessionService.ReportName, SearchOption.AllDirectories);
        string report = reports.MaxBy(File.GetLastWriteTimeUtc) ?? throw new InvalidOperationException("The server has heard of no test.");
        string[] lines = File.ReadAllLines(report);
        foreach (string line in lines) Console.WriteLine(line);
        Console.WriteLine($"{game.LevelTime:0} seconds of levels in {seconds:0}: {game.LevelTime / seconds:0} times as fast. {Path.GetRelativePath(".", report)}");
        return !lines.Any(static line => line.StartsWith("error", StringComparison.Ordinal) || line.StartsWith("exception", StringComparison.Ordinal));
    }
}
