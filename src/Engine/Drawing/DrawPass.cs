namespace Tillory.Engine;

/// <summary>What one camera draws: every batch of the pass is seen like this.</summary>
/// <param name="View">The part of the world that fills the viewport.</param>
/// <param name="Viewport">In pixels from the lower left corner of the window or the target.</param>
/// <param name="Target">The texture that is drawn into, emptied before; none for the window.</param>
/// <param name="Background">What the viewport is filled with before; none leaves it as it is.</param>
public readonly record struct DrawPass(Rect View, Rect Viewport, Texture? Target = null, Color? Background = null);
