namespace Tillory.Engine;

public enum HorizontalAlign { Left, Center, Right }

public enum VerticalAlign { Top, Middle, Bottom }

/// <summary>How a text looks. Lengths are units of the world or the interface.</summary>
public readonly record struct TextStyle(Font? Font)
{
    public float Size { get; init; } = 48;

    /// <summary>A text too big for its box shrinks as far as this; 0 keeps its size.</summary>
    public float MinSize { get; init; }

    public Color Color { get; init; } = Color.White;

    /// <summary>The colour of the edge around the letters; clear for none. How wide it is belongs to the font.</summary>
    public Color Edge { get; init; } = Color.Clear;

    public HorizontalAlign Align { get; init; } = HorizontalAlign.Center;
    public VerticalAlign VerticalAlign { get; init; } = VerticalAlign.Middle;

    /// <summary>Lines end where the box does.</summary>
    public bool Wrap { get; init; } = true;

    /// <summary>The distance of two lines, as a share of what the font says.</summary>
    public float LineSpacing { get; init; } = 1;
}
