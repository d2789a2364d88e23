/*
 * Writes a one-minute film to a temporary file and plays it in turn with bare frames. Initialize
 * makes the film and starts preparing the player, whose events begin the playing and close the
 * window at the end. Draw keeps the pace and calls ShowFilm on even frames and ShowBare on odd
 * ones, the latter only while the film plays. Both fill lists of times, from which Run reports the
 * medians after the window has closed.
 */
using System.Diagnostics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Tillory.Engine.Tests.Films;
using Color = Microsoft.Xna.Framework.Color;

namespace Tillory.Bench;

/// <summary>
/// A minute of a film from a file in a real window, beside bare frames that hand the same picture to the graphics device and show it.
/// Needs what ./play has built.
/// </summary>
internal sealed class FilmRace : RaceWindow
{
    private const int Seconds = 60, Rate = 30;

    private readonly List<double> _film = [], _bare = [], _upload = [];
    private readonly DrawList _list = new();
    private readonly string _path = Path.GetTempFileName();
    private VideoPlayer _player = null!;
    private Pixels _picture = null!;
    private Texture2D _texture = null!;
    private SpriteBatch _sprites = null!;
    private long _next;
    /// <summary>
    /// _shown starts at -1, so that picture 0 counts as new and not as late.
    /// </summary>
    private int _frame, _shown = -1, _late, _collections;

    public static void Run(TextWriter output)
    {
        using var race = new FilmRace();
        ((Game)race).Run();
        File.Delete(race._path);
        double film = Median(race._film), bare = Median(race._bare);
        output.WriteLine($"A frame with a new picture of a film of {race._picture.Width} x {race._picture.Height} takes {film / bare:0.00} times as long "
            + $"as a bare one ({film:0.00} and {bare:0.00} ms, of which the graphics device needs {Median(race._upload):0.00} ms to take the picture). "
            + $"In a minute {race._late} of {Seconds * Rate} pictures came too late, and memory was cleared as a whole {race._collections} times.");
    }

    protected override void Initialize()
    {
        base.Initialize();
        Assets.Open("build/content");
        _picture = Pixels.Of(Assets.Resource<Sprite>("AdSystem/postcard_sunny")!)!;
        byte[] file = _picture.ToJpeg(85);
        // All 1800 pictures are the same JPEG bytes, and ShowBare uploads the picture they were
        // made from.
        var film = new TestFilm { Width = _picture.Width, Height = _picture.Height, Rate = Rate, Pictures = Seconds * Rate, Picture = _ => file };
        File.WriteAllBytes(_path, film.Write());
        _texture = new Texture2D(GraphicsDevice, _picture.Width, _picture.Height);
        _sprites = new SpriteBatch(GraphicsDevice);

        new Node("Camera").Add<Camera>();
        var node = new Node("Player", new Node("Page").Add<Canvas>().Node);
        node.AddRect().Size = new System.Numerics.Vector2(2730, 1536);
        _player = node.Add<VideoPlayer>();
        _player.Url = _path;
        // A fault ends the race, which would otherwise wait for an end that does not come.
        _player.ErrorReceived += static (_, fault) => throw new InvalidOperationException(fault);
        _player.EndReached += _ => Exit();
        _player.PrepareCompleted += player =>
        {
            GC.Collect();
            // Starts at minus the count so far, and OnExiting adds the final one: 3 before and 5
            // after give -3 + 5 = 2.
            _collections = -GC.CollectionCount(2);
            player.Play();
        };
        _player.Prepare();
        // Set last, so that the time spent on making the film does not count as delay.
        _next = Stopwatch.GetTimestamp();
    }

    /// <summary>The two take turns, each after the same rest.</summary>
    protected override void Draw(GameTime gameTime)
    {
        while (Stopwatch.GetTimestamp() < _next) Thread.Sleep(1);
        // Counted from the planned time and not from now, so a slow frame is made up for by
        // shorter rests. At 60 slots a second the film gets 30, which is its own rate.
        _next += Stopwatch.Frequency / (2 * Rate);
        // Or each would pay for what the other has left to do.
        GraphicsDevice.GetBackBufferData(new Rectangle(0, 0, 1, 1), new Color[1], 0, 1);
        if (_frame++ % 2 == 0) ShowFilm();
        else if (_player.IsPlaying) ShowBare();
    }

    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        _collections += GC.CollectionCount(2);
        base.OnExiting(sender, args);
    }

    private void ShowFilm()
    {
        long start = Stopwatch.GetTimestamp();
        World.Step(1f / Rate);
        World.Draw(_list);
        Painter.Draw(_list);
        World.EndFrame();
        double taken = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        // The world is stepped even when nothing plays, but such frames are not recorded.
        if (!_player.IsPlaying) return;
        // A step that brings no new picture would make the film look cheaper than it is.
        if (_player.Frame > _shown) _film.Add(taken);
        // Counts the pictures passed over: from 4 to 7 it adds 7 - 4 - 1 = 2.
        _late += Math.Max(0, _player.Frame - _shown - 1);
        _shown = _player.Frame;
    }

    private void ShowBare()
    {
        long start = Stopwatch.GetTimestamp();
        _texture.SetData(_picture.Bytes);
        // The upload is noted midway on the same clock, so it is a part of the bare time and not
        // an addition to it.
        _upload.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        GraphicsDevice.Clear(Color.Black);
        _sprites.Begin();
        _sprites.Draw(_texture, new Rectangle(0, 0, Width, Height), Color.White);
        _sprites.End();
        _bare.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
    }

    /// <summary>
    /// Needs at least one time; of an even number it takes the upper of the two in the middle.
    /// </summary>
    private static double Median(List<double> times) => times.Order().ElementAt(times.Count / 2);
}
