namespace Tillory.Engine;

/// <summary>A text in its object's rectangle. It may carry marks for colour, size, bold, line ends and small pictures.</summary>
public class Label : Graphic, ILayoutContent
{
    /// <summary>Nobody reads more. A server's text may go on for a million letters, and each takes its room.</summary>
    private const int LongestText = 5000;

    private readonly TextLayout _layout = new() { Style = new TextStyle(null) };
    private Font? _font;
    private string _language = "";

    public string Text
    {
        get => _layout.Text;
        set
        {
            if (value.Length > LongestText) value = value[..LongestText];
            if (_layout.Text == value) return;
            _layout.Text = value;
            MarkTextChanged();
        }
    }

    /// <summary>None for <see cref="Fonts.Main"/>.</summary>
    public Font? Font { get => _font; set => SetStyle(_layout.Style with { Font = _font = value }); }

    public float Size { get => _layout.Style.Size; set => SetStyle(_layout.Style with { Size = value }); }

    /// <summary>A text too big for its rectangle shrinks as far as this; 0 keeps its size.</summary>
    public float MinSize { get => _layout.Style.MinSize; set => SetStyle(_layout.Style with { MinSize = value }); }

    /// <summary>The colour around the letters; clear for none.</summary>
    public Color Edge { get => _layout.Style.Edge; set => SetStyle(_layout.Style with { Edge = value }); }

    public HorizontalAlign Align { get => _layout.Style.Align; set => SetStyle(_layout.Style with { Align = value }); }
    public VerticalAlign VerticalAlign { get => _layout.Style.VerticalAlign; set => SetStyle(_layout.Style with { VerticalAlign = value }); }

    /// <summary>Lines end where the rectangle does.</summary>
    public bool Wrap { get => _layout.Style.Wrap; set => SetStyle(_layout.Style with { Wrap = value }); }

    /// <summary>The distance of two lines, as a share of what the font says.</summary>
    public float LineSpacing { get => _layout.Style.LineSpacing; set => SetStyle(_layout.Style with { LineSpacing = value }); }

    /// <summary>How many words are shown; the others keep their places.</summary>
    public int VisibleWords
    {
        get => _layout.VisibleWords;
        set
        {
            _layout.VisibleWords = value;
            MarkChanged();
        }
    }

    public int WordCount => Ready().WordCount;

    /// <summary>The width the text would like to have, in one line unless it has line ends of its own.</summary>
    public float PreferredWidth => Ready().Measure().X;

    /// <summary>The height the text needs at the width it has.</summary>
    public float PreferredHeight => Ready().Measure(Wrap ? Area.Width : float.PositiveInfinity).Y;

    /// <summary>The part of the rectangle that the text fills.</summary>
    public Rect TextBounds => Ready().Bounds;

    /// <summary>The letters in their places, in the object's own space. They may be changed, and stay so until the text or its size changes.</summary>
    public Span<TextLetter> Letters
    {
        get
        {
            MarkChanged();
            return Ready().Letters;
        }
    }

    /// <summary>A text lets taps through, to the button or panel behind it.</summary>
    public override bool TakesTaps { get; set; }

    public LayoutSize Wants(int axis)
    {
        float size = axis == 0 ? PreferredWidth : PreferredHeight;
        return new LayoutSize(0, size, 0);
    }

    /// <summary>Takes back what was done to the letters.</summary>
    public void ResetLetters()
    {
        _layout.Reset();
        MarkChanged();
    }

    protected override void Draw(DrawList list, Color color)
    {
        if (Text.Length == 0) return;
        _layout.Alpha = color.A;
        list.AddText(Ready(), Node.World);
    }

    /// <summary>The layout, with all it has to know before it can answer: whatever it learns later would undo changes to its letters.</summary>
    private TextLayout Ready()
    {
        UiRect rect = Node.AddRect();
        _layout.Style = _layout.Style with { Font = _font ?? FindFont(), Color = (Color * Tint).WithAlpha(1) };
        _layout.Box = rect.Local;
        _layout.PixelsPerUnit = (rect.Page ?? Canvas.Of(Node))?.PixelsPerUnit ?? 1;
        return _layout;
    }

    private Font? FindFont()
    {
        if (_layout.Style.Font is { } found && _language == Fonts.Language) return found;
        _language = Fonts.Language;
        return Fonts.Main;
    }

    private void SetStyle(TextStyle style)
    {
        if (_layout.Style == style) return;
        _layout.Style = style;
        MarkTextChanged();
    }

    private void MarkTextChanged()
    {
        if (!IsActiveAndEnabled) return;
        MarkChanged();
        Layouts.MarkChanged(Node);
    }
}
