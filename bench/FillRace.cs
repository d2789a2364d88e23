/*
 * Draws two prepared pages again and again from stored draw lists, so that only the filling is
 * timed. Initialize calls Prepare for each page, which records one list with the sprites as they
 * are and one with sprites rebuilt by Whole. Draw then switches between these two lanes frame by
 * frame, and moves to the next page after 200 frames. When the window has closed, Run lets each
 * race tell its result from the times, areas and last pictures of its lanes.
 */
using System.Diagnostics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Tillory.Engine.Desktop;
using Tillory.Gallery;
using Color = Microsoft.Xna.Framework.Color;

namespace Tillory.Bench;

/// <summary>
/// The town and a kitchen in a real window, filled as their pictures' shapes are, beside the same with whole rectangles. Both must look the same.
/// It tells most where the processor also draws: LIBGL_ALWAYS_SOFTWARE=1. Needs what ./play has built.
/// </summary>
internal sealed class FillRace : RaceWindow
{
    /// <summary>
    /// Each page gets this many frames, shared by two lanes, so each lane has 100 times.
    /// </summary>
    private const int Frames = 200;

    private readonly List<Race> _races = [];
    private int _frame;

    public static void Run(TextWriter output)
    {
        using var window = new FillRace();
        ((Game)window).Run();
        foreach (Race race in window._races) race.Tell(output);
    }

    protected override void Initialize()
    {
        base.Initialize();
        Assets.Open("build/content");
        foreach (string page in (string[])["town", "level"]) _races.Add(Prepare(page));
    }

    protected override void Draw(GameTime gameTime)
    {
        // Frames 0 to 199 belong to the first page and 200 to 399 to the second.
        Race race = _races[_frame / Frames];
        Lane lane = _frame % 2 == 0 ? race.Shapes : race.Rectangles;
        long start = Stopwatch.GetTimestamp();
        Painter.Draw(lane.List);
        // Whoever reads has to wait until all is drawn.
        GraphicsDevice.GetBackBufferData(new Rectangle(0, 0, 1, 1), new Color[1], 0, 1);
        lane.Times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        // The whole picture is read only after the time is taken, as copying it would hide the
        // cost of filling.
        GraphicsDevice.GetBackBufferData(lane.Picture);
        if (++_frame == Frames * _races.Count) Exit();
    }

    private static Race Prepare(string page)
    {
        Node shown = ComposedPage.Open(page)!;
        World.Step(0);
        var race = new Race(page, new Lane(), new Lane());
        // This list has to be recorded before the loop below changes the sprites.
        World.Draw(race.Shapes.List);
        foreach (Image image in Scenes.FindAll<Image>())
            if (image.Sprite is { } sprite) image.Sprite = Whole(sprite);
        World.Draw(race.Rectangles.List);
        // The page has to go before the next is prepared, or its images would be found and drawn
        // there too.
        shown.Destroy();
        World.EndFrame();
        return race;
    }

    /// <summary>
    /// Takes over the measures but no shape.
    /// </summary>
    private static Sprite Whole(Sprite sprite) =>
        new(sprite.Texture, sprite.Uv) { Size = sprite.Size, Area = sprite.Area, Pivot = sprite.Pivot, Border = sprite.Border };

    private sealed record Lane
    {
        public DrawList List { get; } = new();
        public List<double> Times { get; } = [];
        public Color[] Picture { get; } = new Color[Width * Height];
        /// <summary>
        /// Three indices make a triangle. Where triangles overlap, the area counts each time, as it
        /// is also filled each time.
        /// </summary>
        public float Area => Enumerable.Range(0, List.IndexCount / 3).Sum(AreaOf);

        // The others were held up by whatever else the machine does.
        public double Best => Times.Order().ElementAt(Times.Count / 20);

        private float AreaOf(int triangle)
        {
            System.Numerics.Vector2 a = At(0), b = At(1) - a, c = At(2) - a;
            // Half the cross product of two sides: (4, 0) and (0, 3) give 12 / 2 = 6. The absolute
            // value makes the order of the corners irrelevant.
            return Math.Abs(b.X * c.Y - b.Y * c.X) / 2;

            System.Numerics.Vector2 At(int corner) => List.Vertices[List.Indices[triangle * 3 + corner]].Position;
        }
    }

    private sealed record Race(string Page, Lane Shapes, Lane Rectangles)
    {
        public void Tell(TextWriter output)
        {
            double shapes = Shapes.Best, rectangles = Rectangles.Best;
            // Finds the largest gap in red, green or blue at one pixel. Colours (10, 200, 30) and
            // (12, 195, 30) differ by 5; alpha is left out.
            int difference = Shapes.Picture.Zip(Rectangles.Picture,
                static (a, b) => new[] { a.R - b.R, a.G - b.G, a.B - b.B }.Max(Math.Abs)).Max();
            output.WriteLine($"The shapes of the page \"{Page}\" have {Shapes.Area / Rectangles.Area:0.00} times the area of whole rectangles. "
                + $"Filling them takes {shapes / rectangles:0.00} times as long ({shapes:0.0} and {rectangles:0.0} ms), "
                + $"and no colour differs by more than {difference} of 255.");
        }
    }
}
