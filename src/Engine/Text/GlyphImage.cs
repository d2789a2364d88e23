namespace Tillory.Engine;

/// <summary>
/// A character drawn in white: once as it is, and once grown all around, which is drawn below it as its edge.
/// Both fill the same area, measured from the pen's place on the base line in shares of the text's size.
/// </summary>
/// <param name="Size">The text's height in pixels for which it was drawn.</param>
/// <param name="Fill">The part of the page, as in <see cref="Sprite.Uv"/>.</param>
/// <param name="Edge">The same for the edge; empty in a font without edges.</param>
public sealed record GlyphImage(Texture Page, float Size, Rect Area, Rect Fill, Rect Edge);
