using System.Numerics;

namespace Tillory.Engine;

/// <summary>A text in its object's rectangle. It may carry marks for colour, size, bold, line ends and small pictures.</summary>
public class Label : Graphic
{
    private readonly TextLayout _layout = new() { Style = new TextStyle(null) };

    public string Text { get => _layout.Text; set => _layout.Text = value; }

    /// <summary>None for the letters of headings and buttons, "fonts/Main".</summary>
    public Font? Font { get; set; }

    public float Size { get => _layout.Style.Size; set => Style = Style with { Size = value }; }

    /// <summary>A text too big for its rectangle shrinks as far as this; 0 keeps its size.</summary>
    public float MinSize { get => Style.MinSize; set => Style = Style with { MinSize = value }; }

    /// <summary>The colour around the letters; clear for none.</summary>
    public Color Edge { get => Style.Edge; set => Style = Style with { Edge = value }; }

    public HorizontalAlign Align { get => Style.Align; set => Style = Style with { Align = value }; }
    public VerticalAlign VerticalAlign { get => Style.VerticalAlign; set => Style = Style with { VerticalAlign = value }; }
    public bool Wrap { get => Style.Wrap; set => Style = Style with { Wrap = value }; }
    public float LineSpacing { get => Style.LineSpacing; set => Style = Style with { LineSpacing = value }; }

    /// <summary>A text lets taps through, to the button or panel behind it.</summary>
    public override bool TakesTaps { get; set; }

    private TextStyle Style { get => _layout.Style; set => _layout.Style = value; }
}
