namespace Tillory.ContentBuilder.Tests;

public sealed class FontStepTests : IDisposable
{
    private const string Faces = """<Face file="Dosis-ExtraBold.otf"/><Face file="DejaVuSans-Bold.ttf"/><Face file="arialbd.ttf"/><Face file="Arial Bold.ttf"/>""";

    private readonly TempAssets _files = new();

    public void Dispose() => _files.Dispose();

    [Fact]
    public void Letters_of_the_texts_are_drawn_at_all_sizes_and_whole()
    {
        _files.With("fonts/Test.xml", $"""<Font sizes="20 30 40" edge="0.08">{Faces}</Font>""").With("texts/Czech/a.xml", """<text text="Čeština ţ ț"/>""");
        Assert.Equal(0, _files.Build(new FontStep()).Problems.Errors);
        Font font = Read("Test");

        Assert.Equal([20, 30, 40], font.Find('Č').Images.Select(image => image.Size));
        Assert.Equal([40], font.Find('ý').Images.Select(image => image.Size));
        Assert.Empty(font.Find(' ').Images);
        Assert.Equal(font.Find('ţ').Advance, font.Find('ț').Advance);
        Assert.True(font.Kerning[('T', 'o')] < 0);

        GlyphImage[] images = [.. font.Glyphs.SelectMany(glyph => glyph.Images)];
        Dictionary<Texture, byte[]> pixels = images.Select(static image => image.Page).Distinct().ToDictionary(static page => page, static page =>
        {
            using PixelLevels levels = page.ReadPixels()!;
            return levels[0].ToArray();
        });
        Assert.All(images, image =>
        {
            (int fill, int fillRim) = Cover(pixels[image.Page], image.Page, image.Fill);
            (int edge, int edgeRim) = Cover(pixels[image.Page], image.Page, image.Edge);
            Assert.Equal((0, 0), (fillRim, edgeRim));
            Assert.InRange(fill, 1, edge - 1);
        });
    }

    [Fact]
    public void Whoever_reads_a_language_with_a_font_of_its_own_has_its_letters_and_English_ones_and_nobody_else_has_them()
    {
        _files.With("fonts/Test.xml", $"""<Font sizes="20">{Faces}</Font>""")
            .With("fonts/Test_East.xml", $"""<Font sizes="20" languages="Greek Russian">{Faces}</Font>""")
            .With("texts/English/a.xml", """<text text="Smørrebrød ☺"/>""").With("texts/Czech/a.xml", """<text text="ř"/>""")
            .With("texts/Greek/a.xml", """<text text="ω"/>""").With("texts/Russian/a.xml", """<text text="ж"/>""")
            .With("resources/QuarnelAdCommon/Locales/Greek.json", "\"λ\"");
        Assert.Equal(0, _files.Build(new FontStep()).Problems.Errors);

        string Known(string font) => string.Concat("☺řωλж".Where(letter => Read(font).Find(letter).Character == letter));
        Assert.Equal(["☺ř", "☺ωλ", "☺ж"], [Known("Test"), Known("Test_Greek"), Known("Test_Russian")]);
    }

    /// <summary>No text here has them.</summary>
    [Theory]
    [InlineData("", "ŘĄŐȘ‹›₴₽₺")]
    [InlineData("ChineseSimplified", "冬圣诞，。《》")]
    [InlineData("Japanese", "冬聖誕牛丼ぢゅヴ。「」")]
    [InlineData("Korean", "겨울뽑")]
    [InlineData("Greek", "ΐΰ")]
    [InlineData("Ukrainian", "ґЄ")]
    [InlineData("Vietnamese", "Ỹỵ")]
    public void Texts_that_are_published_later_can_be_read(string language, string letters)
    {
        string languages = language.Length > 0 ? $"languages=\"{language}\"" : "";
        _files.With("fonts/Test.xml", $"""<Font sizes="20" {languages}>{Faces}<Face file="NotoSansCJK-Bold.ttc"/></Font>""");
        Assert.Equal(0, _files.Build(new FontStep()).Problems.Errors);
        Font font = Read(language.Length > 0 ? $"Test_{language}" : "Test");
        Assert.Equal(letters, string.Concat(letters.Where(letter => font.Find(letter).Character == letter)));
    }

    [Theory]
    [InlineData("""<Font sizes="20" egde="1">""", 1, "a font has no \"egde\"; did you mean \"edge\"?")]
    [InlineData("<Font>", 1, "<Font> needs \"sizes\".")]
    [InlineData("<Font sizes=\"20\">\n<Face file=\"x.ttf\" scale=\"big\"/>", 2, "The input string 'big' was not in a correct format.")]
    [InlineData("""<Font sizes="20" bold="Mian">""", 0, "there is no font \"Mian\" for bold words; did you mean \"Main\"?")]
    public void Mistakes_are_named_with_their_place(string font, int line, string problem)
    {
        _files.With("fonts/Main.xml", $"""<Font sizes="20">{Faces}</Font>""").With("fonts/Test.xml", $"{font}{Faces}</Font>");

        Assert.Equal([$"assets/fonts/Test.xml{(line > 0 ? $"({line})" : "")}: {problem}"],
            _files.Build(new FontStep()).Problems.Lines().Where(text => !text.Contains("warning")));
    }

    [Fact]
    public void A_computer_without_any_of_the_faces_is_told_what_to_install()
    {
        _files.With("fonts/Test.xml", """<Font sizes="20"><Face file="Nowhere.ttf"/></Font>""");

        Assert.Equal(["assets/fonts/Test.xml: none of its faces is installed on this computer; install Nowhere.ttf"],
            _files.Build(new FontStep()).Problems.Lines());
    }

    private Font Read(string name)
    {
        using BundleFile bundle = _files.Open(FontStep.Bundle);
        Dictionary<string, byte[]> contents = bundle.Entries.ToDictionary(entry => entry.Name, bundle.Read);
        return Font.Read(new BinaryReader(new MemoryStream(contents[name])), page => TextureOf(contents[page]));
    }

    private static Texture TextureOf(byte[] packed)
    {
        (int width, int height) = PackedPixels.ReadSize(packed);
        return new Texture(width, height, () => PackedPixels.Unpack(new MemoryStream(packed)));
    }

    /// <summary>How much of a part of the page is painted, and how much of its outermost pixels.</summary>
    private static (int All, int Rim) Cover(byte[] pixels, Texture page, Rect part)
    {
        int left = (int)MathF.Round(part.X * page.Width), top = (int)MathF.Round(part.Y * page.Height);
        int width = (int)MathF.Round(part.Width * page.Width), height = (int)MathF.Round(part.Height * page.Height);
        int all = 0, rim = 0;
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                int alpha = pixels[((top + y) * page.Width + left + x) * 4 + 3];
                all += alpha;
                if (x == 0 || y == 0 || x == width - 1 || y == height - 1) rim += alpha;
            }
        return (all, rim);
    }
}
