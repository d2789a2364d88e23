using System.Numerics;
using System.Text;

namespace Tillory.Engine.Tests.Text;

public sealed class TextLayoutTests : IDisposable
{
    private readonly string _pictures = Path.GetTempFileName();

    /// <summary>Loads a bundle with a coin, twice as wide as high.</summary>
    public TextLayoutTests()
    {
        var coin = new Sprite(new Texture(1, 1) { Name = "page" }, new Rect(0, 0, 1, 1))
        {
            Size = new Vector2(20, 10),
            Area = new Rect(0, 0, 20, 10),
            Pivot = default,
        };
        using var contents = new MemoryStream();
        coin.Write(new BinaryWriter(contents));
        BundleFile.Write(_pictures, "ui", [],
            [(AssetKind.Texture, "page", PackedPixels.Pack(1, 1, [new byte[4]])), (AssetKind.Sprite, "coin", contents.ToArray())]);
        Assets.LoadFile(_pictures);
    }

    public void Dispose()
    {
        Assets.Close();
        File.Delete(_pictures);
    }

    [Theory]
    [InlineData("one two three", 0, "one two three")]
    [InlineData("one two three", 40, "one two|three")]
    [InlineData("one two   three", 40, "one two|three")]
    [InlineData("one\u00A0two three", 30, "one\u00A0tw|o|three")]
    [InlineData("a\n\nb<br>c\n", 40, "a||b|c|")]
    [InlineData("  one", 16, "  on|e")]
    [InlineData("a wonderful day", 30, "a|wonder|ful|day")]
    [InlineData("日本語中文", 11, "日本|語中|文")]
    [InlineData("日本。語「中」文", 11, "日|本。|語|「中|」文")]
    [InlineData("Tab日本", 21, "Tab日|本")]
    public void Lines_end_at_the_box(string text, float width, string lines)
    {
        TextLayout layout = TestFont.Layout(text, width);

        // "one two" takes 15 + 2.5 + 15 = 32.5 of 40, and "three" would make it 60. A word wider
        // than the box is cut between letters: at 30, "wonder" fills a line. Closing signs may not
        // begin a line nor opening ones end it, unless the signs held together are too wide, as
        // "「中」" with 15 in a box of 11.
        Assert.Equal(lines, LinesOf(layout));
        Assert.Equal(lines.Count(c => c == '|') + 1, layout.LineCount);
    }

    [Theory]
    [InlineData(HorizontalAlign.Left, "one two three|four")]
    [InlineData(HorizontalAlign.Center, "one two|three four")]
    public void No_word_is_left_alone_below_a_text_in_the_middle(HorizontalAlign align, string lines)
    {
        // "one two three" is 60 wide and fits into 65, which leaves "four" alone. Centred text
        // breaks earlier, into lines of 32.5 and 47.5.
        TextLayout layout = TestFont.Layout("one two three four", 65);
        layout.Style = layout.Style with { Align = align };
        Assert.Equal(lines, LinesOf(layout));
    }

    [Theory]
    [InlineData("パンの香りと牛乳の味", 25, 99, 0, "パンの|香りと|牛乳の味")]
    [InlineData("新鮮！お皿を取ろう。", 25, 99, 0, "新鮮！|お皿を|取ろう。")]
    [InlineData("礼物是你的了，谢谢观看", 45, 99, 0, "礼物是你的了，|谢谢观看")]
    // In the height of two lines: a little smaller, or within a phrase when that is too little.
    [InlineData("パンの香りと牛乳の味", 25, 20, 8, "パンの香りと|牛乳の味")]
    [InlineData("日本語中文日本語", 22, 20, 8, "日本語中|文日本語")]
    public void Japanese_and_Chinese_lines_end_where_a_reader_would_pause(string text, float width, float height, float minSize, string lines)
    {
        // A line of 25 holds five signs at size 10, but the break comes after a phrase of three.
        // Where the height allows only two lines, six signs need a size of at most 25 / 3, about
        // 8.3, which is still above the smallest size of 8.
        TextLayout layout = TestFont.Layout(text, width, height);
        layout.Style = layout.Style with { Align = HorizontalAlign.Center, MinSize = minSize };
        Assert.Equal(lines, LinesOf(layout));
    }

    [Theory]
    [InlineData("A<color=#FF0000>b</color>C", "A b#FF0000FF C")]
    [InlineData("<color=#FF0000>a<color=#00FF00>b</color>c</color>d", "a#FF0000FF b#FF00FF00 c#FF0000FF d")]
    [InlineData("<size=80%>a</size>b<size=40>c", "a*8 b c*40")]
    [InlineData("<b>a<i>b</b>c</i>d", "a+ b+/ c/ d")]
    [InlineData("5<sprite=\"ui/coin\">6", "5 (coin) 6")]
    [InlineData("1<2 <x>", "1 < 2 < x >")]
    [InlineData("<color=nope>", "< c o l o r = n o p e >")]
    [InlineData("</b></color>a", "a")]
    public void Marks_change_what_follows(string text, string letters)
    {
        // Each visible letter becomes itself plus signs for what differs from the plain style: #
        // colour, * size, + bold, / slanted.
        var found = new StringBuilder();
        foreach (TextLetter letter in TestFont.Layout(text).Letters)
        {
            if (!letter.IsVisible) continue;
            bool isPicture = letter.Character == '\uFFFC';
            // A letter's image is 0.7 of its size high, a picture the whole size, so the division
            // gives back the size. The width is then relative to it: 0.5 for regular, 0.6 for bold
            // and 2 for the coin.
            float size = (letter.UpperLeft.Y - letter.LowerLeft.Y) / (isPicture ? 1 : .7f), width = (letter.LowerRight.X - letter.LowerLeft.X) / size;
            found.Append(found.Length > 0 ? " " : "").Append(isPicture ? "(coin)" : letter.Character);
            if (letter.Color != Color.White) found.Append($"#{letter.Color.Premultiplied:X8}");
            if (MathF.Round(size) != 10) found.Append($"*{size:0}");
            // The upper bound keeps the coin from counting as bold.
            if (width is > .55f and < 1) found.Append('+');
            if (letter.UpperLeft.X > letter.LowerLeft.X) found.Append('/');
        }
        Assert.Equal(letters, found.ToString());
    }

    [Theory]
    [InlineData(HorizontalAlign.Left, VerticalAlign.Top, 0, 82, 72)]
    [InlineData(HorizontalAlign.Center, VerticalAlign.Middle, 45, 47, 37)]
    [InlineData(HorizontalAlign.Right, VerticalAlign.Bottom, 90, 12, 2)]
    public void Text_stands_where_it_is_aligned(HorizontalAlign horizontal, VerticalAlign vertical, float left, float first, float second)
    {
        TextLayout layout = TestFont.Layout("ab \nabcd", 100, 90);
        layout.Style = layout.Style with { Align = horizontal, VerticalAlign = vertical };

        Span<TextLetter> letters = layout.Letters;
        // The space before the line break does not count: "ab" is 10 wide, so centred it begins at
        // (100 - 10) / 2 = 45. Heights count upwards and the base line lies 2 above the bottom of
        // its line, so at the top of 90 the first is at 82.
        Assert.Equal((left, first, second), (letters[0].LowerLeft.X, letters[0].BaseLine, letters[^1].BaseLine));
        Assert.Equal(20, layout.Bounds.Width);
        Assert.Equal(20, layout.Bounds.Height);
    }

    [Fact]
    public void Measured_room_is_enough()
    {
        TextLayout layout = TestFont.Layout("AV one <size=133%>two</size> three");
        Vector2 whole = layout.Measure();
        // "A" counts 4 because "V" moves a tenth of the size, 1, towards it. "two" at 13.3 is 3 *
        // 6.65 = 19.95 wide.
        Assert.Equal(4 + 5 + 2.5 + 15 + 2.5 + 19.95 + 2.5 + 25, whole.X, .01);

        layout.Box = new Rect(0, 0, whole.X, whole.Y);
        // A box of just the measured width must not break the line through rounding.
        Assert.Equal(1, layout.LineCount);
        // One unit less makes two lines, one of 13.3 and one of 10.
        Assert.Equal(23.3f, layout.Measure(whole.X - 1).Y, .01f);
        // Measuring for another width leaves the layout itself as it was.
        Assert.Equal(1, layout.LineCount);
    }

    [Theory]
    [InlineData("one two", 40, 10, 10)]
    [InlineData("one two three", 40, 20, 10)]
    [InlineData("one two three", 40, 19, 9)]
    [InlineData("wonderful", 40, 90, 8)]
    [InlineData("one two three four five", 20, 10, 4.5)]
    public void Long_text_shrinks_to_its_box(string text, float width, float height, float size)
    {
        TextLayout layout = TestFont.Layout(text, width, height);
        layout.Style = layout.Style with { MinSize = 4.5f };

        // The size goes down in whole steps: two lines in a height of 19 would fit at 9.5, but 9
        // is taken. "wonderful" shrinks to 8 rather than being cut, though there is height for
        // more lines. The last row does not fit even at 4.5 and stays at that smallest size.
        Assert.Equal(size, layout.FittedSize);
    }

    [Fact]
    public void Hidden_words_keep_their_places()
    {
        TextLayout layout = TestFont.Layout("one two\nthree 日本");
        // Three words and two Japanese signs, which count as a word each.
        Assert.Equal(5, layout.WordCount);
        Vector2 place = layout.Letters[4].LowerLeft;

        layout.VisibleWords = 2;
        Assert.Equal(6, layout.Quads.Length);
        Assert.Equal(place, layout.Letters[4].LowerLeft);

        layout.VisibleLetters = 5;
        // The space is one of the five letters but has no quad.
        Assert.Equal(4, layout.Quads.Length);
    }

    [Fact]
    public void Edges_lie_below_all_letters()
    {
        TextLayout layout = TestFont.Layout("a b");
        layout.Style = layout.Style with { Edge = Color.Black };
        layout.Alpha = .5f;

        // Edges come first in the list and so lie below. The colours are premultiplied with alpha
        // in the highest byte: white at half alpha is 80808080, while the black edge has a
        // quarter, 0.5 * 0.5.
        Assert.Equal([0x40000000, 0x40000000, 0x80808080, 0x80808080], layout.Quads.ToArray().Select(quad => quad.Color));
        Assert.Equal(layout.Quads[0].LowerLeft, layout.Quads[2].LowerLeft);
        Assert.NotEqual(layout.Quads[0].Uv, layout.Quads[2].Uv);
    }

    [Fact]
    public void Letters_can_be_moved_until_the_text_is_reset()
    {
        TextLayout layout = TestFont.Layout("ab");
        Vector2 corner = layout.Quads[1].UpperRight;

        layout.Letters[0].IsVisible = false;
        layout.Letters[1].UpperRight += Vector2.One;
        // Changes go straight into the letters of the layout, and a hidden letter yields no quad,
        // so only the moved one is left.
        Assert.Equal([corner + Vector2.One], layout.Quads.ToArray().Select(quad => quad.UpperRight));

        layout.Reset();
        Assert.Equal(corner, layout.Quads[1].UpperRight);
    }

    [Fact]
    public void A_warm_label_allocates_nothing()
    {
        TextLayout layout = TestFont.Layout("", 30, 20);
        string[] texts = ["<color=red>1</color>/3", "<size=80%>one</size> two three <sprite=\"ui/coin\">", "日本語"];
        void Change()
        {
            foreach (string text in texts)
            {
                layout.Text = text;
                layout.Style = layout.Style with { MinSize = 5, Edge = Color.Black };
                _ = layout.Measure(25);
                _ = layout.Quads;
            }
        }
        // The first round lets the buffers grow to the size these texts need; the second is
        // measured.
        Change();

        Assert.Equal(0, Allocated.By(Change));
    }

    /// <summary>The lines as they are seen, with "|" between them.</summary>
    private static string LinesOf(TextLayout layout)
    {
        var lines = new StringBuilder();
        float height = float.NaN;
        foreach (TextLetter letter in layout.Letters)
        {
            bool isEnd = letter.Character == '\n';
            // Heights count upwards, so a lower base line means a new line.
            if (isEnd || letter.BaseLine < height) TrimSpaces().Append('|');
            if (!isEnd) lines.Append(letter.Character);
            // A comparison with NaN is false, so the first letter after a line break does not add
            // a second bar: "a\n\nb" gives "a||b".
            height = isEnd ? float.NaN : letter.BaseLine;
        }
        return lines.ToString();

        // Spaces at a break stay among the letters but are not seen, so they are removed before
        // the bar.
        StringBuilder TrimSpaces()
        {
            while (lines.Length > 0 && lines[^1] == ' ') lines.Length--;
            return lines;
        }
    }
}
