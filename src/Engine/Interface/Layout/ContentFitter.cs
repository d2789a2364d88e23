using System.Numerics;

namespace Tillory.Engine;

/// <summary>Makes its object as large as its content wants: a text, an image or what a layout group holds.</summary>
public sealed class ContentFitter : RectFitter
{
    public bool Width { get; set => Set(ref field, value); } = true;
    public bool Height { get; set => Set(ref field, value); } = true;

    /// <summary>The room that there is. Content that wants more is shown smaller.</summary>
    public Vector2? Room { get; set => Set(ref field, value); }

    internal override bool FitsContent(int axis) => axis == 0 ? Width : Height;

    private protected override void ArrangeAxis(int axis)
    {
        if (!FitsContent(axis)) return;
        float size = LayoutSize.Of(Node, axis).Preferred;
        if (axis == 0) Rect.Width = size;
        else Rect.Height = size;
        if (Room is { } room) Node.LocalScale = new Vector2(MathF.Min(1, MathF.Min(room.X / Rect.Width, room.Y / Rect.Height)));
    }
}
