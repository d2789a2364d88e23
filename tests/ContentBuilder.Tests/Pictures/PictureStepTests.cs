using System.Buffers.Binary;
using System.Numerics;

namespace Tillory.ContentBuilder.Tests;

public sealed class PictureStepTests : IDisposable
{
    private readonly TempAssets _files = new();

    public void Dispose()
    {
        Assets.Close();
        _files.Dispose();
    }

    [Fact]
    public void A_sprite_knows_its_picture_without_the_empty_margin()
    {
        _files.With("art/ui/panel.svg",
            Svg(100, 60, """<rect x="20" y="10" width="40" height="30" fill="#FF0000" fill-opacity=".5"/>""",
                "data-pivot=\"50 60\" data-border=\"25 12 45 22\""));
        Sprite panel = Build("ui").Load<Sprite>("Panel")!;

        // Two clear pixels stay around what can be seen.
        Assert.Equal((new Vector2(100, 60), new Rect(18, 18, 44, 34), new Vector2(50, 0), new Border(25, 12, 45, 22)),
            (panel.Size, panel.Area, panel.Pivot, panel.Border));
        Assert.Equal([0, 0, 0, 0], PixelAt(panel, 1, 1));
        Assert.Equal([128, 0, 0, 128], PixelAt(panel, 2, 2));
        Assert.Equal([128, 0, 0, 128], PixelAt(panel, 41, 31));
        Assert.Equal([0, 0, 0, 0], PixelAt(panel, 42, 32));
    }

    [Fact]
    public void A_picture_is_as_large_as_its_box_whatever_width_a_program_wrote()
    {
        _files.With("art/ui/dot.svg", Svg(10, 10, Square).Replace("width=\"10\" height=\"10\"", "width=\"20mm\" height=\"20mm\""));
        Assert.Equal(new Rect(0, 0, 10, 10), Build("ui").Load<Sprite>("dot")!.Area);
    }

    [Fact]
    public void A_picture_from_a_server_is_as_large_as_the_same_one_that_comes_with_the_game()
    {
        string winter = Svg(200, 100, """<rect width="200" height="100" fill="#FF0000"/>""", "data-scale=\"0.5\"");
        _files.With("art/ui/winter.svg", winter).With("served/sales/winter.svg", winter);
        Assert.Equal(new Vector2(200, 100), Build("ui").Load<Sprite>("winter")!.Size);
        var problems = new Problems(_files.Assets);
        ServedPictures.Write(_files.Assets, _files.Output, problems);
        Assert.Empty(problems.Lines());
        byte[] png = File.ReadAllBytes(Path.Combine(_files.Output, "configs/sales/winter.png"));
        Assert.Equal((200, 100), (BinaryPrimitives.ReadInt32BigEndian(png.AsSpan(16)), BinaryPrimitives.ReadInt32BigEndian(png.AsSpan(20))));
    }

    [Fact]
    public void A_picture_shows_others_as_they_are_now()
    {
        _files.With("art/ui/nest.svg", Svg(10, 10, """<defs><g id="red"><rect width="4" height="4" fill="#FF0000"/></g></defs><use href="#red"/>"""))
            .With("art/ui/home.svg", Svg(10, 10, """<rect id="red" width="2" height="10" fill="#0000FF"/><use href="nest.svg" x="3" y="1"/>"""))
            .With("art/u/street.svg", Svg(10, 10, """<rect width="1" height="1" fill="#0000FF"/><use href="../ui/yard.svg#hen" x="3" y="1"/>"""))
            .With("art/ui/yard.svg", Svg(10, 10, """<rect width="9" height="9" fill="#0000FF"/><g id="hen"><rect width="2" height="4" fill="#FF0000"/></g>"""))
            .With("resources/card.svg", Svg(10, 10, """<rect width="1" height="1" fill="#0000FF"/><use href="../art/ui/home.svg"/>"""));
        Assert.Equal([255, 0, 0, 255], PixelAt(Build("ui").Load<Sprite>("Home")!, 4, 2));
        Sprite part = Build("u").LoadAll<Sprite>().Single();
        Assert.Equal([255, 0, 0, 255], PixelAt(part, 4, 2));
        Assert.Equal([0, 0, 0, 0], PixelAt(part, 6, 2));
        Assert.Equal([255, 0, 0, 255], PixelAt(Build("resources").Load<Sprite>("card")!, 4, 2));

        Assets.Close();
        _files.With("art/ui/nest.svg", Svg(10, 10, """<rect width="4" height="4" fill="#00FF00"/>"""));
        Assert.Equal([0, 255, 0, 255], PixelAt(Build("ui").Load<Sprite>("Home")!, 4, 2));
        Assert.Equal([0, 255, 0, 255], PixelAt(Build("resources").Load<Sprite>("card")!, 4, 2));
    }

    [Fact]
    public void Neighbours_on_a_page_never_shine_in_down_to_a_quarter_of_the_size()
    {
        string[] colours = ["#FF0000", "#00FF00", "#0000FF"];
        for (int i = 0; i < 30; i++) _files.With($"art/tiles/{i}.svg", Svg(21 + i, 50 - i, $"""<rect width="100" height="100" fill="{colours[i % 3]}"/>"""));
        IReadOnlyList<Sprite> sprites = Build("tiles").LoadAll<Sprite>();
        Assert.Equal(30, sprites.Count);
        Assert.Single(sprites.Select(sprite => sprite.Texture).Distinct());

        Texture page = sprites[0].Texture;
        using PixelLevels levels = page.ReadPixels()!;
        Assert.Equal(4, levels[levels.Count - 1].Length);
        foreach (Sprite sprite in sprites)
            for (int level = 0; level <= 2; level++)
            {
                int width = page.Width >> level, height = page.Height >> level, colour = int.Parse(sprite.Name) % 3;
                // All pixels that count when the device smooths the picture at this size.
                for (int y = (int)MathF.Floor(sprite.Uv.Y * height - .5f); y <= MathF.Floor(sprite.Uv.Top * height + .5f); y++)
                    for (int x = (int)MathF.Floor(sprite.Uv.X * width - .5f); x <= MathF.Floor(sprite.Uv.Right * width + .5f); x++)
                        Assert.Equal(255, levels[level][(y * width + x) * 4 + colour]);
            }
    }

    [Fact]
    public void Empty_corners_of_large_pictures_are_not_filled()
    {
        _files.With("art/ui/cell.svg", Svg(204, 102, "<path d=\"M102 0 L204 51 L102 102 L0 51 Z\" fill=\"#112233\"/>"))
            .With("art/ui/full.svg", Svg(204, 102, "<rect width=\"204\" height=\"102\" fill=\"#112233\"/>", "version=\"1.1\""))
            .With("art/ui/small.svg", Svg(20, 20, "<circle cx=\"10\" cy=\"10\" r=\"10\" fill=\"#112233\"/>"));
        IReadOnlyList<Sprite> sprites = Build("ui").LoadAll<Sprite>();
        Assert.All(sprites.Where(static sprite => sprite.Name != "cell"), static sprite => Assert.Empty(sprite.Corners));

        Sprite cell = sprites.Single(static sprite => sprite.Name == "cell");
        Assert.InRange(cell.Corners.Length, 4, 8);
        var shape = new Outline(cell.Corners);
        byte[] pixels = Pixels.Of(cell)!.Bytes;
        int[] left = [.. Enumerable.Range(0, 204 * 102).Where(i => !shape.Contains(new Vector2((i % 204 + .5f) / 204, 1 - (i / 204 + .5f) / 102)))];
        Assert.All(left, i => Assert.Equal(0, pixels[i * 4 + 3]));
        Assert.InRange(left.Length / (204f * 102), .35f, .5f);
    }

    /// <summary>Else games would download bundles in which nothing has changed.</summary>
    [Fact]
    public void The_same_pictures_always_give_the_same_bundle()
    {
        for (int i = 0; i < 8; i++) _files.With($"art/ui/{i}.svg", Svg(1100, 1000, """<rect width="1100" height="1000" fill="#112233"/>"""));
        Bundle ui = Build("ui");
        Assert.All(Enumerable.Range(0, 8), i => Assert.Equal($"page {i}", ui.Load<Sprite>($"{i}")!.Texture.Name));
    }

    [Fact]
    public void Only_changed_pictures_are_drawn_again()
    {
        _files.With("art/ui/a.svg", Svg(10, 10, Square)).With("art/ui/b.svg", Svg(11, 10, Square));
        Assert.Equal(2, _files.Build(new PictureStep()).Made);

        _files.With("art/ui/b.svg", Svg(12, 10, Square));
        Assert.Equal(1, _files.Build(new PictureStep()).Made);
        Assert.Equal(12, Bundle("ui").Load<Sprite>("b")!.Size.X);
    }

    [Fact]
    public void Everything_that_is_wrong_in_all_pictures_is_listed_at_once()
    {
        _files.With("art/a/border.svg", Svg(10, 10, Square, "data-border=\"6 0 6 0\""))
            .With("art/a/empty.svg", Svg(10, 10, ""))
            .With("art/a/pivot.svg", Svg(10, 10, Square, "data-pivot=\"5\""))
            .With("art/b/broken.svg", Svg(10, 10, "\n<g></rect>"))
            .With("art/b/names.svg",
                Svg(10, 10,
                    $"{Square}\n<rct/>\n<rect widht=\"3\"/>\n<text>Hello</text>\n<g id=\"hand\"/><use href=\"#hnad\"/>\n<rect fill=\"red\"/><g id=\"hand\"/>"))
            .With("art/b/shown.svg", Svg(10, 10,
                $"{Square}\n<use href=\"../c/man.svg#haed\"/>\n<use href=\"../c/men.svg\"/>\n<use href=\"broken.svg\"/>\n<use href=\"names.svg\"/>"))
            .With("art/c/frame.svg", Svg(10, 10, $"{Square}\n<use href=\"mirror.svg\"/>"))
            .With("art/c/mirror.svg", Svg(10, 10, $"{Square}\n\n<use href=\"frame.svg\"/>"))
            .With("art/c/man.svg", Svg(10, 10, $"<g id=\"head\">{Square}</g>"));

        Assert.Equal(
        [
            "assets/art/a/border.svg(1): the border is larger than the picture, which measures 10 x 10",
            "assets/art/a/empty.svg: the picture shows nothing",
            "assets/art/a/pivot.svg(1): data-pivot needs 2 numbers, not \"5\"",
            "assets/art/b/broken.svg(2): The 'g' start tag on line 2 position 2 does not match the end tag of 'rect'. Line 2, position 6.",
            "assets/art/b/names.svg(2): a picture must not hold <rct>; did you mean \"rect\"?",
            "assets/art/b/names.svg(3): <rect> must not have \"widht\"; did you mean \"width\"?",
            "assets/art/b/names.svg(4): a picture must not hold <text>; did you mean \"rect\"?",
            "assets/art/b/names.svg(5): nothing in this picture has the id \"hnad\"; did you mean \"hand\"?",
            "assets/art/b/names.svg(6): \"red\" is no colour; write #RRGGBB, none or url(#ID)",
            "assets/art/b/names.svg(6): the id \"hand\" is there twice",
            "assets/art/b/shown.svg(2): ../c/man.svg has no part \"haed\"; did you mean \"head\"?",
            "assets/art/b/shown.svg(3): there is no picture ../c/men.svg, seen from its folder",
            "assets/art/c/frame.svg(2): mirror.svg shows this picture, so this one cannot show it",
            "assets/art/c/mirror.svg(3): frame.svg shows this picture, so this one cannot show it",
        ], _files.Build(new PictureStep()).Problems.Lines().Order(StringComparer.Ordinal));
    }

    internal const string Square = """<rect width="8" height="8" fill="#112233"/>""";

    internal static string Svg(int width, int height, string contents, string more = "") =>
        $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {width} {height}" width="{width}" height="{height}" {more}>{contents}</svg>""";

    private Bundle Build(string bundle)
    {
        Assert.Empty(_files.Build(new PictureStep()).Problems.Lines());
        return Bundle(bundle);
    }

    private Bundle Bundle(string name)
    {
        Assets.Open(_files.Output);
        return Assets.LoadBundle(name)!;
    }

    internal static byte[] PixelAt(Sprite sprite, int x, int y)
    {
        int left = (int)MathF.Round(sprite.Uv.X * sprite.Texture.Width), top = (int)MathF.Round(sprite.Uv.Y * sprite.Texture.Height);
        using PixelLevels levels = sprite.Texture.ReadPixels()!;
        return levels[0].Slice(((top + y) * sprite.Texture.Width + left + x) * 4, 4).ToArray();
    }
}
