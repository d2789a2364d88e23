namespace Tillory.Engine.Tests.Text;

/// <summary>Every letter is half as wide as high and every space a quarter; "A" and "V" move together by a tenth.</summary>
internal static class TestFont
{
    public static readonly Texture Page = new(64, 64) { Name = "Test_0" };

    public static readonly Font Regular = Create("Test", .5f, Create("TestBold", .6f, null));

    /// <summary>A layout with letters ten units high in lines of ten units.</summary>
    public static TextLayout Layout(string text, float width = 0, float height = 0) => new()
    {
        Text = text,
        Box = new Rect(0, 0, width, height),
        Style = new TextStyle(Regular) { Size = 10, Align = HorizontalAlign.Left, VerticalAlign = VerticalAlign.Top },
    };

    private static Font Create(string name, float width, Font? bold)
    {
        const string signs = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789<>=/#%.,!?-日本語中文。「」";
        GlyphImage Image(float size) => new(Page, size, new Rect(0, 0, width, .7f), new Rect(0, 0, .1f, .1f), new Rect(.5f, 0, .1f, .1f));
        return new Font([.. signs.Select(sign => new Glyph(sign, width, [Image(8), Image(16)])), new Glyph(' ', .25f, []), new Glyph('\u00A0', .25f, [])])
        {
            Name = name,
            LineHeight = 1,
            BaseLine = .2f,
            Kerning = new Dictionary<(char, char), float> { [('A', 'V')] = -.1f },
            Bold = bold,
        };
    }
}
