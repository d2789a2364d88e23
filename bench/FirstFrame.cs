using System.Diagnostics;
using Microsoft.Xna.Framework;

namespace Tillory.Bench;

/// <summary>How long whole programs take that end after their first frame: one with an empty window, and the game. Needs what ./play has built.</summary>
internal static class FirstFrame
{
    private const int Rounds = 11;

    public static void Run(TextWriter output)
    {
        List<double> empty = [], game = [];
        for (int round = 0; round < Rounds; round++)
        {
            empty.Add(Time(Environment.ProcessPath!, "empty-window"));
            game.Add(Time("build/game/Tillory", "--content", "build/content", "--data", "build/bench-data", "--frames", "1"));
        }
        output.WriteLine($"The game's first frame takes {Median(game) / Median(empty):0.00} times as long as an empty window "
            + $"({game.Min():0} and {empty.Min():0} ms at best).");
    }

    private static double Median(List<double> times) => times.Order().ElementAt(times.Count / 2);

    public static void ShowEmptyWindow()
    {
        using var window = new EmptyWindow();
        window.Run();
    }

    private static double Time(string program, params string[] arguments)
    {
        // The empty window has no sound either, and closing a sound device takes longer than a frame.
        var start = new ProcessStartInfo(program, arguments) { Environment = { ["SDL_AUDIODRIVER"] = "none" }, RedirectStandardError = true };
        long begin = Stopwatch.GetTimestamp();
        using Process process = Process.Start(start)!;
        process.WaitForExit();
        return Stopwatch.GetElapsedTime(begin).TotalMilliseconds;
    }

    private sealed class EmptyWindow : Game
    {
        public EmptyWindow() => _ = new GraphicsDeviceManager(this) { PreferredBackBufferWidth = 1280, PreferredBackBufferHeight = 720 };

        protected override void Draw(GameTime gameTime)
        {
            GraphicsDevice.Clear(Microsoft.Xna.Framework.Color.Black);
            Exit();
        }
    }
}
