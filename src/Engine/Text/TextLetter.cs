using System.Numerics;

namespace Tillory.Engine;

/// <summary>A character or small picture of a laid out text. Its place and looks may be changed before it is drawn.</summary>
public struct TextLetter
{
    /// <summary>How far italic letters lean, as a share of their height.</summary>
    private const float Slant = .2f;

    public char Character;
    public Color Color;

    /// <summary>False for spaces and for what is not shown yet.</summary>
    public bool IsVisible;

    public Vector2 LowerLeft, UpperLeft, UpperRight, LowerRight;

    /// <summary>The height at which the character stands on its line.</summary>
    public float BaseLine;

    /// <summary>The text's size here, its own width and the room before it; all before the text shrinks to fit its box.</summary>
    internal float Size, Width, Kerning;

    internal Font Font;
    internal Glyph? Glyph;
    internal GlyphImage? Image;
    internal Sprite? Sprite;
    internal bool IsSlanted;

    /// <summary>Counts the pieces that stay together when a line ends.</summary>
    internal int Word;

    /// <summary>The same for pieces that a reader would not like to see apart. Only Chinese and Japanese have longer ones than words.</summary>
    internal int Phrase;

    internal void Place(Vector2 pen, float scale, float pixelsPerUnit)
    {
        float size = Size * scale;
        BaseLine = pen.Y;
        Image = Glyph?.ImageFor(size * pixelsPerUnit);
        IsVisible = Image != null || Sprite != null;
        if (Image != null) SetCorners(pen, Image.Area, size);
        else if (Sprite != null) SetCorners(pen - new Vector2(0, Font.BaseLine * size), Sprite.Area, size * Font.LineHeight / Sprite.Size.Y);
    }

    private void SetCorners(Vector2 origin, Rect area, float scale)
    {
        float left = origin.X + area.X * scale, right = origin.X + area.Right * scale;
        float low = origin.Y + area.Y * scale, high = origin.Y + area.Top * scale;
        float leanLow = IsSlanted ? (low - BaseLine) * Slant : 0, leanHigh = IsSlanted ? (high - BaseLine) * Slant : 0;
        LowerLeft = new Vector2(left + leanLow, low);
        UpperLeft = new Vector2(left + leanHigh, high);
        UpperRight = new Vector2(right + leanHigh, high);
        LowerRight = new Vector2(right + leanLow, low);
    }
}
