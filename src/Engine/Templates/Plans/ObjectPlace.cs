using System.Numerics;

namespace Tillory.Engine;

/// <summary>The attributes with which a template says where an object stands. Those from <see cref="Size"/> on belong to the interface.</summary>
internal abstract class ObjectPlace
{
    private static readonly Vector2 Middle = new(.5f, .5f);

    /// <summary>x and y, and z if it matters; in the interface measured from where <see cref="Layout"/> holds the object.</summary>
    public Vector3 At { get; set; }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Turn { get; set; }

    public Scaling? Scale { get; set; }

    public Vector2? Size { get; set; }

    /// <summary>Where in its parent the object is held: "left top", "bottom", "fill", "fill top"; in the middle unless said.</summary>
    public Anchors? Layout { get; set; }

    /// <summary>The point of the object that stands at its place.</summary>
    public AnchorPoint? Pivot { get; set; }

    /// <summary>How far the edges stay inside of the parent's, where the object fills it.</summary>
    public Border? Margin { get; set; }

    /// <param name="isInterface">True below an object of the interface, whose children are all part of it.</param>
    public void Apply(Node node, bool isInterface)
    {
        if (At != default) node.LocalPosition = At;
        if (Turn != 0) node.LocalRotation = Turn;
        if (Scale is { } scale) node.LocalScale = scale.By;
        if (isInterface || Size != null || Layout != null || Pivot != null || Margin != null) Apply(node.AddRect());
    }

    private void Apply(UiRect rect)
    {
        (Vector2 min, Vector2 max) = Layout is { } layout ? (layout.Min, layout.Max) : (Middle, Middle);
        Vector2 pivot = Pivot?.Share ?? Middle, size = Size ?? default, at = new(At.X, At.Y);
        Border margin = Margin ?? default;
        rect.AnchorMin = min;
        rect.AnchorMax = max;
        rect.Pivot = pivot;
        (float Delta, float At) across = Along(min.X < max.X, size.X, at.X, pivot.X, margin.Left, margin.Right);
        (float Delta, float At) up = Along(min.Y < max.Y, size.Y, at.Y, pivot.Y, margin.Bottom, margin.Top);
        rect.SizeDelta = new Vector2(across.Delta, up.Delta);
        rect.AnchoredPosition = new Vector2(across.At, up.At);
    }

    /// <summary>Size and place in one direction: an object that fills its parent there goes by its margins, any other by its own size.</summary>
    private static (float Delta, float At) Along(bool fills, float size, float at, float pivot, float low, float high) =>
        fills ? (-low - high, at + low - (low + high) * pivot) : (size, at);
}
