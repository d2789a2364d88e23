using System.Runtime.CompilerServices;
using QN.Utils;
using Tillory.Context;
using Tillory.Engine;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Tillory.Gallery.Tests;

/// <summary>Every page of the gallery, from the built content and without a window.</summary>
public sealed class GalleryTests : IDisposable
{
    private readonly List<string> _errors = [];
    private readonly Headless _game;

    static GalleryTests()
    {
        ProjectContextResolver.Register<FarmContext>();
        AppPaths.Content = ContentFolder();
        string folder = AppPaths.Data = Directory.CreateTempSubdirectory("tillory-gallery-").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
    }

    public GalleryTests()
    {
        _game = new Headless(AppPaths.Content);
        Report.ErrorFound += _errors.Add;
        Report.ExceptionThrown += (exception, source) => _errors.Add($"{source}: {exception}");
    }

    public void Dispose()
    {
        _game.Dispose();
        Assert.Empty(_errors);
    }

    [Fact]
    public void Every_page_opens_and_shows_something()
    {
        string[] pages = [.. GalleryPage.All];
        Assert.Contains("Contents", pages);
        Assert.Contains("level", pages);
        foreach (string page in pages)
        {
            GalleryPage.Open(page);
            _game.Step(30);
            Assert.True(_game.Draw().VertexCount > 0, page);
        }
    }

    [Fact]
    public void A_visitor_finds_the_way_through()
    {
        GalleryPage.Open("level");
        _game.Step();
        _game.Tap("Way back");
        _game.Step(2);
        _game.Tap("Taps");
        _game.Step(2);
        _game.Tap("Home");
        _game.Step(2);
        Assert.Equal("Contents", Scenes.Active.Name);
    }

    /// <summary>The level's screen with its figures, a coin that hops and steam over the stove.</summary>
    [Fact]
    public void A_warm_frame_of_the_level_costs_no_memory()
    {
        GalleryPage.Open("level");
        _game.Step();
        Node canvas = Scenes.Active.Objects.First(node => node.Get<Canvas>() != null);
        canvas.Children[3].TurnBy(10, 1).BackAndForth();
        canvas.Children[5].ScaleTo(1.2f, .7f).BackAndForth();
        canvas.Add(new ParticleSystem { Sprites = [Assets.Find<Sprite>("kitchen_common/steam_puff")!], Rate = 30 });
        for (int i = 0; i < 600; i++) Frame();

        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) Frame();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Frame()
        {
            _game.Step();
            _game.Draw();
        }
    }

    private static string ContentFolder([CallerFilePath] string file = "") => Path.Combine(Path.GetDirectoryName(file)!, "..", "..", "build", "content");
}
