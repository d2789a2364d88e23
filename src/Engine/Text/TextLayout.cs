using System.Numerics;
using System.Runtime.InteropServices;

namespace Tillory.Engine;

/// <summary>
/// A text set in letters inside a box: give it <see cref="Text"/>, <see cref="Style"/> and <see cref="Box"/>, ask <see cref="Measure"/> how
/// much room it wants, and draw its <see cref="Quads"/>. It works only when something has changed, and then allocates nothing.
/// </summary>
public sealed class TextLayout
{
    /// <summary>Letters may be so much smaller, if that keeps phrases together.</summary>
    private const float WorthPhrases = .8f;

    /// <summary>How far the text has been worked out since the last change.</summary>
    private enum Stage { Changed, Read, Placed, Drawn }

    private readonly MarkupReader _reader = new();
    private readonly List<TextLetter> _letters = [];
    private readonly TextLines _lines = new(), _measured = new();
    private readonly List<TextQuad> _quads = [];
    private Stage _stage;
    private Rect _bounds;
    private float _scale = 1;

    /// <summary>The lines end between phrases, not between any two words.</summary>
    private bool _phrases;

    /// <summary>May carry marks: color, size, b, i, br and sprite.</summary>
    public string Text { get; set => Set(ref field, value, Stage.Changed); } = "";

    public TextStyle Style { get; set => Set(ref field, value, Stage.Changed); }

    /// <summary>Where the text stands. A side without length sets no limit.</summary>
    public Rect Box { get; set => Set(ref field, value, Stage.Read); }

    /// <summary>How large a unit is on the screen: decides how sharp the letters are, never where they stand.</summary>
    public float PixelsPerUnit { get; set => Set(ref field, value, Stage.Read); } = 1;

    /// <summary>Fades the whole text without setting it anew.</summary>
    public float Alpha { get; set => Set(ref field, value, Stage.Placed); } = 1;

    /// <summary>How many words are shown; the others keep their places.</summary>
    public int VisibleWords { get; set => Set(ref field, value, Stage.Read); } = int.MaxValue;

    /// <summary>How many characters are shown, spaces included.</summary>
    public int VisibleLetters { get; set => Set(ref field, value, Stage.Read); } = int.MaxValue;

    /// <summary>In Chinese and Japanese every sign counts as a word.</summary>
    public int WordCount => After(Stage.Read)._letters is [.., var last] ? last.Word : 0;

    public int LineCount => After(Stage.Placed)._lines.Count;

    /// <summary>The part of the box that the lines fill, or more when they don't fit.</summary>
    public Rect Bounds => After(Stage.Placed)._bounds;

    /// <summary>The text's size after it has shrunk to fit the box.</summary>
    public float FittedSize => After(Stage.Placed)._scale * Style.Size;

    /// <summary>The letters in their places. They may be changed, and stay so until the layout changes or <see cref="Reset"/> is called.</summary>
    public Span<TextLetter> Letters
    {
        get
        {
            After(Stage.Placed)._stage = Stage.Placed;
            return CollectionsMarshal.AsSpan(_letters);
        }
    }

    /// <summary>What to draw, in drawing order.</summary>
    public ReadOnlySpan<TextQuad> Quads => CollectionsMarshal.AsSpan(After(Stage.Drawn)._quads);

    /// <summary>The room the text wants at its full size, in lines of at most this width.</summary>
    public Vector2 Measure(float width = float.PositiveInfinity)
    {
        Span<TextLetter> letters = CollectionsMarshal.AsSpan(After(Stage.Read)._letters);
        _measured.Split(letters, width, true);
        if (_measured.IsCut) _measured.Split(letters, width, false);
        return _measured.SizeWith(Style);
    }

    /// <summary>Takes back what was done to the letters.</summary>
    public void Reset() => _stage = Stage.Changed;

    private void Set<T>(ref T field, T value, Stage keep)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (_stage > keep) _stage = keep;
    }

    private TextLayout After(Stage stage)
    {
        if (_stage < Stage.Read) Read();
        if (_stage < Stage.Placed && stage >= Stage.Placed) Place();
        if (_stage < Stage.Drawn && stage >= Stage.Drawn) Draw();
        return this;
    }

    private void Read()
    {
        _letters.Clear();
        if (Style.Font != null) _reader.Read(Text, Style, _letters);
        _stage = Stage.Read;
    }

    private void Place()
    {
        FitLines();
        if (Style.Align == HorizontalAlign.Center) BalanceLines();
        Vector2 size = _lines.SizeWith(Style) * _scale;
        float top = Style.VerticalAlign switch
        {
            VerticalAlign.Top => Box.Top,
            VerticalAlign.Middle => Box.Center.Y + size.Y / 2,
            _ => Box.Y + size.Y,
        };
        _bounds = new Rect(LeftOf(size.X), top - size.Y, size.X, size.Y);

        Span<TextLetter> letters = CollectionsMarshal.AsSpan(_letters);
        for (int i = 0; i < _lines.Count; i++)
        {
            TextLine line = _lines[i];
            top -= _lines.HeightOf(i, Style) * _scale;
            var pen = new Vector2(LeftOf(line.Width * _scale), top + Style.Font!.BaseLine * line.Size * _scale);
            foreach (ref TextLetter letter in letters[line.Start..line.End])
            {
                pen.X += letter.Kerning * _scale;
                letter.Place(pen, _scale, PixelsPerUnit);
                pen.X += letter.Width * _scale;
            }
        }
        for (int i = 0; i < letters.Length; i++) letters[i].IsVisible &= letters[i].Word <= VisibleWords && i < VisibleLetters;
        _stage = Stage.Placed;
    }

    private float LeftOf(float width) => Style.Align switch
    {
        HorizontalAlign.Left => Box.X,
        HorizontalAlign.Center => Box.Center.X - width / 2,
        _ => Box.Right - width,
    };

    /// <summary>Ends the lines between phrases where that costs little of the letters' size.</summary>
    private void FitLines()
    {
        _phrases = true;
        float whole = Shrink() ? _scale : 0;
        if (whole == 1 || _letters is not [.., var last] || last.Phrase == last.Word) return;
        _phrases = false;
        Shrink();
        if (whole < _scale * WorthPhrases) return;
        _phrases = true;
        Shrink();
    }

    /// <summary>Takes unit after unit off the size until the text fits its box. False when it doesn't even at the smallest one.</summary>
    private bool Shrink()
    {
        int less = 0, most = Style.MinSize > 0 ? (int)Math.Max(0, MathF.Ceiling(Style.Size - Style.MinSize)) : 0;
        while (less < most)
        {
            int middle = (less + most) / 2;
            if (Fits(middle)) most = middle;
            else less = middle + 1;
        }
        return Fits(less);
    }

    private bool Fits(int less)
    {
        _scale = less == 0 ? 1 : Math.Max(Style.Size - less, Style.MinSize) / Style.Size;
        Split(Style.Wrap && Box.Width > 0 ? Box.Width / _scale : float.PositiveInfinity);
        Vector2 size = _lines.SizeWith(Style) * _scale;
        return !_lines.IsCut && (Box.Width <= 0 || size.X <= Box.Width + TextLines.Tolerance)
            && (Box.Height <= 0 || size.Y <= Box.Height + TextLines.Tolerance);
    }

    /// <summary>Makes the lines about equally long, so that no single word is left for the last one.</summary>
    private void BalanceLines()
    {
        int count = _lines.Count;
        if (count < 2 || _lines.IsCut) return;
        float enough = _lines.SizeWith(Style).X, tooNarrow = 0;
        while (enough - tooNarrow > Style.Size / 4)
        {
            float middle = (enough + tooNarrow) / 2;
            Split(middle);
            if (_lines.Count > count || _lines.IsCut) tooNarrow = middle;
            else enough = middle;
        }
        Split(enough);
    }

    private void Split(float width) => _lines.Split(CollectionsMarshal.AsSpan(_letters), width, _phrases);

    private void Draw()
    {
        _quads.Clear();
        foreach (ref readonly TextLetter letter in CollectionsMarshal.AsSpan(_letters))
        {
            if (letter is not { IsVisible: true, Image: { Edge.Width: > 0 } image } || Style.Edge.A <= 0) continue;
            // Edges overlap one another and lie below the letters: in a text that fades they must go first.
            float alpha = letter.Color.A * Alpha;
            Add(letter, image.Page, image.Edge, Style.Edge.WithAlpha(Style.Edge.A * alpha * alpha));
        }
        foreach (ref readonly TextLetter letter in CollectionsMarshal.AsSpan(_letters))
            if (letter.IsVisible)
                Add(letter, letter.Image?.Page ?? letter.Sprite!.Texture,
                    letter.Image?.Fill ?? letter.Sprite!.Uv, letter.Color.WithAlpha(letter.Color.A * Alpha));
        _stage = Stage.Drawn;
    }

    private void Add(in TextLetter letter, Texture texture, Rect uv, Color color) =>
        _quads.Add(new TextQuad(texture, uv, color.Premultiplied, letter.LowerLeft, letter.UpperLeft, letter.UpperRight, letter.LowerRight));
}
