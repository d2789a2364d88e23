using System.Numerics;

namespace Tillory.Engine;

/// <summary>A finger on the screen.</summary>
/// <param name="Position">In pixels from the window's lower left corner.</param>
/// <param name="Delta">How far it has moved since the last frame.</param>
public readonly record struct Finger(long Id, Vector2 Position, Vector2 Delta = default);
