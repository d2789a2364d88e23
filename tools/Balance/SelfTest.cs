using System.Diagnostics;
using Tillory.Server;
using Tillory.Server.Autotest;

namespace Tillory.Balance;

/// <summary>The game tests itself, and a server on this machine writes down how that went.</summary>
public static class SelfTest
{
    private static bool _isStopping;

    /// <summary>False when anything went wrong.</summary>
    /// <param name="levels">At most. The test ends with the last farm, though there is no end to what comes behind it.</param>
    public static bool Run(int firstLevel, int levels)
    {
        string data = Campaign.Folder("build/server");
        using LocalServer server = LocalServer.Start(data).GetAwaiter().GetResult();
        server.Services.Add(new SessionService(data));
        using var game = new SelfPlayingGame();
        (AutotestSettings.StartLevelIndex, AutotestSettings.LevelsToPlay) =
            (firstLevel, Math.Min(levels, GameState.Instance.FarmController.GetLastLevelId().GlobalIndex + 1 - firstLevel));
        var watch = Stopwatch.StartNew();
        // Ctrl+C ends the test, not the program: the report is written to its end. Pressed again it ends everything.
        ConsoleCancelEventHandler stop = (_, pressed) =>
        {
            pressed.Cancel = !_isStopping;
            _isStopping = true;
            SelfPlayingGame.Stop();
        };
        Console.CancelKeyPress += stop;
        game.Play(server.Address, Timeout.InfiniteTimeSpan);
        Console.CancelKeyPress -= stop;
        double seconds = watch.Elapsed.TotalSeconds;
        string[] reports = Directory.GetFiles(Path.Combine(data, "autotest"), SessionService.ReportName, SearchOption.AllDirectories);
        string report = reports.MaxBy(File.GetCreationTimeUtc) ?? throw new InvalidOperationException("The server has heard of no test.");
        string[] lines = File.ReadAllLines(report);
        foreach (string line in lines) Console.WriteLine(line);
        Console.WriteLine($"{game.LevelTime:0} seconds of levels in {seconds:0}: {game.LevelTime / seconds:0} times as fast.");
        Console.WriteLine(Path.GetRelativePath(".", report));
        return !lines.Any(static line => line.StartsWith("error", StringComparison.Ordinal) || line.StartsWith("exception", StringComparison.Ordinal));
    }
}
