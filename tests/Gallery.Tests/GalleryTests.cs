/*
 * Walks through the gallery as a visitor would: it opens every page, finds the way back by
 * tapping, and measures the memory that warm frames of the level take. The tests step and draw the
 * headless game of the base class.
 */
namespace Tillory.Gallery.Tests;

/// <summary>Every page of the gallery.</summary>
public sealed class GalleryTests : GalleryTest
{
    [Fact]
    public void Every_page_opens_and_shows_something()
    {
        string[] pages = [.. GalleryPage.All];
        Assert.Contains("Contents", pages);
        Assert.Contains("level", pages);
        foreach (string page in pages)
        {
            GalleryPage.Open(page);
            Game.Step(30);
            Assert.True(Game.Draw().VertexCount > 0, page);
        }
    }

    [Fact]
    public void A_visitor_finds_the_way_through()
    {
        GalleryPage.Open("level");
        Game.Step();
        Game.Tap("Way back");
        Game.Step(2);
        Game.Tap("Taps");
        Game.Step(2);
        Game.Tap("Home");
        Game.Step(2);
        Assert.Equal("Contents", Scenes.Active.Name);
    }

    /// <summary>The level's screen with its figures, a coin that hops and steam over the stove.</summary>
    [Fact]
    public void A_warm_frame_of_the_level_costs_no_memory()
    {
        GalleryPage.Open("level");
        Game.Step();
        Node canvas = Scenes.Active.Objects.First(node => node.Get<Canvas>() != null);
        // The children are picked by position, so a new order on the level's canvas changes what
        // moves here.
        canvas.Children[3].TurnBy(10, 1).BackAndForth();
        canvas.Children[5].ScaleTo(1.2f, .7f).BackAndForth();
        canvas.Add(new ParticleSystem { Sprites = [Assets.Find<Sprite>("kitchen_common/steam_puff")!], Rate = 30 });
        // 600 frames run unmeasured first, so that what is allocated only once is already there.
        // The 100 frames after them must then allocate nothing, in stepping as well as in drawing.
        Play(600);
        Assert.Equal(0, Allocated.By(() => Play(100)));

        void Play(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                Game.Step();
                Game.Draw();
            }
        }
    }
}
