using System.Diagnostics;
using Tillory.Tests;

namespace Tillory.Bench;

/// <summary>
/// The busiest kitchen, without a window and on one core: how long a frame takes, and how fast time
/// can pass. The farmer is always on his way. Needs what ./play has built.
/// </summary>
internal static class LevelRace
{
    private const float Seconds = 1800;

    public static void Run(TextWriter output)
    {
        using LevelGame game = BusyLevel.Open();
        List<BaseCookingPlace> machines = Scenes.FindAll<BaseCookingPlace>();
        Play(game, machines, 60);
        Race(game, machines, output, "");
        game.IsBlind = false;
        double frame = Race(game, machines, output, " with drawing");
        TownRace.Run(output, frame);
    }

    /// <returns>How long a frame takes, in milliseconds.</returns>
    private static double Race(LevelGame game, List<BaseCookingPlace> machines, TextWriter output, string how)
    {
        long start = Stopwatch.GetTimestamp();
        Play(game, machines, Seconds);
        double passed = Stopwatch.GetElapsedTime(start).TotalSeconds;
        double frame = passed * 1000 * LevelGame.FrameTime / Seconds;
        output.WriteLine($"A frame of a busy level takes {frame:0.000} ms{how}; it plays {Seconds / passed:0} times as fast as real time.");
        return frame;
    }

    internal static void Play(LevelGame game, List<BaseCookingPlace> machines, float seconds)
    {
        double end = game.LevelTime + seconds;
        for (int i = 0; game.LevelTime < end; i++)
        {
            game.Tap(machines[i * 3 % machines.Count]);
            game.Wait(.5f);
        }
    }
}
