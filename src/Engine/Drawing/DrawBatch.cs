namespace Tillory.Engine;

/// <summary>Triangles that the device draws in one go.</summary>
/// <param name="Texture">None: the triangles show their colours.</param>
/// <param name="Pass">The number of its <see cref="DrawPass"/>.</param>
/// <param name="Clip">The part of the world outside of which nothing of it is seen.</param>
public readonly record struct DrawBatch(Texture? Texture, int FirstIndex, int IndexCount, int Pass, Rect? Clip);
