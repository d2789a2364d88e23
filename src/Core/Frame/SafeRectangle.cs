using System.Numerics;

namespace QN.Utils;

/// <summary>Fits its rectangle to the part of the screen that nothing covers. On a desktop that is the whole window.</summary>
public sealed class SafeRectangle : Component
{
    protected override void OnCreated()
    {
        if (Node.Rect is not { } rect) return;
        rect.AnchorMin = Vector2.Zero;
        rect.AnchorMax = Vector2.One;
    }
}
