using System.Numerics;

namespace Tillory.Engine;

/// <summary>A piece of a texture to be drawn. The colour is <see cref="Color.Premultiplied"/>.</summary>
public readonly record struct TextQuad(Texture Texture, Rect Uv, uint Color, Vector2 LowerLeft, Vector2 UpperLeft, Vector2 UpperRight, Vector2 LowerRight);
