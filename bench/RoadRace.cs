using System.Diagnostics;
using System.Globalization;
using Tillory.Playtester;
using Tillory.Tests;

namespace Tillory.Bench;

/// <summary>
/// The map of a road with everything out, beside the busiest kitchen: both without a window, and drawn. And how much longer the menu takes to open
/// because there are roads. Needs what ./play has built.
/// </summary>
internal static class RoadRace
{
    private const int Turns = 200, Rounds = 11;

    // It takes a while until the runtime has made all of it quick.
    private const float SecondsOfTurn = 3, WarmUp = 18_000;
    private const string NoRoads = "<root/>";

    /// <summary>Goes on with the frames, from the day after the first road has opened.</summary>
    private static readonly PlayerClock Clock = new() { Now = new DateTimeOffset(2026, 12, 19, 9, 0, 0, TimeSpan.Zero) };

    private static StrikeEventController Road => GameState.Instance.StrikeEventController;

    public static void Run(TextWriter output)
    {
        string folder = Directory.CreateTempSubdirectory("tillory-bench-").FullName;
        double kitchen = MeasureKitchen();
        (double map, int allocating) = MeasureMap(folder);
        output.WriteLine($"A frame of the map takes {map:0.000} ms, {map / kitchen:0.00} times one of a busy level ({kitchen:0.000} ms). "
            + $"{allocating} of {FramesOf(Turns * SecondsOfTurn)} frames allocate.");
        CompareOpenings(folder, output);
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Opens the game and tells how many milliseconds have passed until the player can tap. Then the road of these days opens too, if there is one.
    /// </summary>
    public static void OpenMenu(string content, string data)
    {
        using Headless game = Open(content, data);
        Console.WriteLine((DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds.ToString(CultureInfo.InvariantCulture));
        Play(game, 10);
    }

    private static double MeasureKitchen()
    {
        using LevelGame game = BusyLevel.Open();
        game.IsBlind = false;
        List<BaseCookingPlace> machines = Scenes.FindAll<BaseCookingPlace>();
        LevelRace.Play(game, machines, WarmUp);
        return Measure(() => LevelRace.Play(game, machines, SecondsOfTurn));
    }

    /// <summary>Seven levels are won. Cars drive to all their places, people there smile, and those at the last one talk.</summary>
    private static (double Frame, int Allocating) MeasureMap(string folder)
    {
        using Headless game = Open("build/content", Path.Combine(folder, "map"));
        Until(game, static () => Road.HasActiveEvent);
        Road.CheatSetWins(Road.ActiveEventLevelsCount - 1);
        Road.ResetLastAttemptInfo();
        Road.ResetNeedShowEventHelp();
        FarmContext.Instance.WindowManager.HideAllWindows(force: true);
        MainThread.Post(static () => FarmContext.Instance.LoadingService.LoadStrikeEventMeta());
        Until(game, static () => Scenes.Active.Name == "Event_Strike" && !FarmContext.Instance.LoadingService.IsActive);
        game.IsBlind = false;
        Play(game, WarmUp);
        int allocating = 0;
        double frame = Measure(() =>
        {
            for (int i = FramesOf(SecondsOfTurn); i > 0; i--)
            {
                long before = GC.GetAllocatedBytesForCurrentThread();
                Play(game, LevelGame.FrameTime);
                if (GC.GetAllocatedBytesForCurrentThread() > before) allocating++;
            }
        });
        return (frame, allocating);
    }

    /// <returns>Milliseconds that a frame takes.</returns>
    private static double Measure(Action turn)
    {
        var times = new List<double>(Turns);
        for (int i = 0; i < Turns; i++)
        {
            long start = Stopwatch.GetTimestamp();
            turn();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds * LevelGame.FrameTime / SecondsOfTurn);
        }
        return ToolsRace.GetUndisturbed(times);
    }

    private static void CompareOpenings(string folder, TextWriter output)
    {
        string without = LevelGame.CopyContent(Path.Combine(folder, "content"),
            new Dictionary<string, string> { ["Configs/Event/StrikeEventConfig"] = NoRoads });
        var times = new List<double>[] { [], [] };
        // The first visit opens the road; from the second on the menu waits for what belongs to it.
        for (int round = -1; round < Rounds; round++)
        {
            foreach ((int with, string content) in (ReadOnlySpan<(int, string)>)[(0, without), (1, "build/content")])
            {
                double time = TimeMenu(content, Path.Combine(folder, $"player{with}"));
                if (round >= 0) times[with].Add(time);
            }
        }
        double plain = Median(times[0]), all = Median(times[1]);
        output.WriteLine($"The menu stands after {all:0} ms, and after {plain:0} ms in a game without roads: {all / plain:0.00} times as long.");
    }

    private static double TimeMenu(string content, string data)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, ["open-menu", content, data]) { RedirectStandardOutput = true };
        using Process process = Process.Start(start)!;
        string told = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return double.Parse(told.Split('\n')[0], CultureInfo.InvariantCulture);
    }

    private static double Median(List<double> times) => times.Order().ElementAt(times.Count / 2);

    /// <summary>The game of a player who may walk roads, in its menu.</summary>
    private static Headless Open(string content, string data)
    {
        if (!Directory.Exists(data))
        {
            Directory.CreateDirectory(data);
            File.WriteAllText(Path.Combine(data, "save.xml"),
                """<root client="35000017" version="25"><progress farm="America" level="20"/><comics shown="true"/></root>""");
        }
        AppPaths.Data = data;
        AppPaths.Content = content;
        ProjectContextResolver.Register<FarmContext>();
        var game = new Headless(content) { IsBlind = true };
        Time.Calendar = Clock;
        Time.RealClock = static () => (Clock.Now - DateTimeOffset.UnixEpoch).TotalSeconds;
        Scenes.Load("EntryPoint");
        Until(game, static () => FarmContext.Instance is { LoadingService.IsActive: false } && Scenes.FindAll("PlayButton").Count > 0);
        GameState.Instance.DefsController.SetFeatureOverride(FeatureNames.Tutorials, false);
        return game;
    }

    private static void Until(Headless game, Func<bool> isSo)
    {
        do Play(game, LevelGame.FrameTime);
        while (!isSo());
    }

    private static int FramesOf(float seconds) => (int)MathF.Round(seconds / LevelGame.FrameTime);

    private static void Play(Headless game, float seconds)
    {
        for (int frames = FramesOf(seconds); frames > 0; frames--)
        {
            game.Step(1, LevelGame.FrameTime);
            Clock.Now += TimeSpan.FromSeconds(LevelGame.FrameTime);
        }
    }
}
