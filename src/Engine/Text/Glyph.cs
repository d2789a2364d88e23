namespace Tillory.Engine;

/// <summary>One character of a <see cref="Font"/>.</summary>
/// <param name="Advance">How far the next character stands behind this one, as a share of the text's size.</param>
/// <param name="Images">The character drawn at several sizes, smallest first; none for a space.</param>
public sealed record Glyph(char Character, float Advance, GlyphImage[] Images)
{
    // A picture that is enlarged a little still looks sharp.
    private const float Enlarged = 1.1f;

    /// <summary>The smallest picture that is sharp at a height of so many pixels.</summary>
    public GlyphImage? ImageFor(float pixels)
    {
        foreach (GlyphImage image in Images)
            if (image.Size * Enlarged >= pixels) return image;
        return Images.Length > 0 ? Images[^1] : null;
    }
}
