using System.Diagnostics;
using Tillory.Starter.DebugDrawables;
using Tillory.Tests;
using Tillory.Utils.DebugGUI;

namespace Tillory.Bench;

/// <summary>What the makers' tools cost while they are closed: the busiest kitchen, played with and without them in turns.</summary>
internal static class ToolsRace
{
    private const int Turns = 600;
    private const float Seconds = 3;

    public static void Run(TextWriter output)
    {
        using LevelGame game = BusyLevel.Open();
        game.IsBlind = false;
        List<BaseCookingPlace> machines = Scenes.FindAll<BaseCookingPlace>();
        DebugGuiController tools = DebugGuiController.Instance;
        tools.SetDrawables(new EverywhereDebugDrawable(), new FarmDebugDrawable(Scenes.Find<FarmStarter>()!));
        var times = new List<double>[] { [], [] };
        long[] bytes = [0, 0];
        for (int turn = -100; turn < Turns; turn++)
        {
            int with = turn & 1;
            tools.Node.Active = with == 1;
            game.Wait(LevelGame.FrameTime); // what has just come or gone is drawn anew
            long start = Stopwatch.GetTimestamp(), before = GC.GetAllocatedBytesForCurrentThread();
            LevelRace.Play(game, machines, Seconds);
            if (turn < 0) continue;
            bytes[with] += GC.GetAllocatedBytesForCurrentThread() - before;
            times[with].Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds * LevelGame.FrameTime / Seconds);
        }
        double without = GetUndisturbed(times[0]), closed = GetUndisturbed(times[1]);
        output.WriteLine($"A frame of a busy level takes {without:0.0000} ms, and {closed:0.0000} ms with closed tools: "
            + $"{closed / without:0.000} times as long. "
            + $"In {Turns / 2 * Seconds:0} seconds each it allocates {bytes[0]} bytes without them and {bytes[1]} with them.");
    }

    /// <summary>Other programs only ever make a turn longer.</summary>
    internal static double GetUndisturbed(List<double> times) => times.Order().ElementAt(times.Count / 10);
}
