using System.Diagnostics;
using Microsoft.Xna.Framework;
using Tillory.Engine;
using Tillory.Engine.Desktop;
using Tillory.Gallery;

namespace Tillory.Bench;

/// <summary>How long whole programs take that end after their first frame: one with an empty window, one with the gallery's first page.</summary>
internal static class FirstFrame
{
    private const int Rounds = 7;

    public static void Run(TextWriter output)
    {
        List<double> empty = [], gallery = [];
        for (int round = 0; round < Rounds; round++)
        {
            empty.Add(Time("empty"));
            gallery.Add(Time("gallery"));
        }
        output.WriteLine($"The gallery's first frame takes {gallery.Order().ElementAt(Rounds / 2) / empty.Order().ElementAt(Rounds / 2):0.00} times as long as an empty window ({gallery.Min():0} and {empty.Min():0} ms at best).");
    }

    public static void Show(string what)
    {
        if (what == "empty")
        {
            using var window = new EmptyWindow();
            window.Run();
            return;
        }
        DesktopHost.Run(() =>
        {
            Assets.Open("build/content");
            GalleryPage.Open("level");
            new Node("Leaver").Add<Leaver>();
        });
    }

    private static double Time(string what)
    {
        long start = Stopwatch.GetTimestamp();
        using Process process = Process.Start(Environment.ProcessPath!, ["first-frame", what]);
        process.WaitForExit();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private sealed class Leaver : Component
    {
        protected override void OnStarted() => App.Quit();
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
