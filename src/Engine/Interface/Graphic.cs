using System.Numerics;

namespace Tillory.Engine;

/// <summary>Something visible of the interface, as large as its object's rectangle. Its <see cref="Canvas"/> draws it.</summary>
public abstract class Graphic : Component
{
    private Motion? _tinting;

    public Color Color { get; set => Set(ref field, value); } = Color.White;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(value);
    }

    /// <summary>Taps on it stop here and go to the nearest handler on its object or above.</summary>
    public virtual bool TakesTaps { get; set; } = true;

    /// <summary>Multiplied with <see cref="Color"/>: how a control shows its state.</summary>
    internal Color Tint { get; set => Set(ref field, value); } = Color.White;

    /// <summary>The rectangle in the object's own space.</summary>
    protected Rect Area => Node.Rect!.Local;

    /// <summary>Changes the tint over some seconds, whatever the time scale.</summary>
    public void FadeTint(Color tint, float seconds)
    {
        _tinting?.Kill();
        if (seconds <= 0) Tint = tint;
        else if (Tint != tint) _tinting = Motion.To(this, () => Tint, value => Tint = value, tint, seconds).Eased(Ease.Linear).On(MotionClock.Unscaled);
    }

    internal void Paint(DrawList list, float alpha)
    {
        Color color = Color * Tint;
        if (color.A > 0) Draw(list, color.WithAlpha(color.A * alpha));
    }

    /// <summary>Whether it covers a point of its object's space.</summary>
    protected internal virtual bool Covers(Vector2 point) => Area.Contains(point);

    /// <summary>Adds its triangles, in world units. Called again only after <see cref="MarkChanged"/>, or when something around it has changed.</summary>
    /// <param name="color">Its colour with all that tints and fades it.</param>
    protected abstract void Draw(DrawList list, Color color);

    /// <summary>For setters of what is seen.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (Changes(ref field, value)) MarkChanged();
    }

    /// <summary>Its looks are out of date.</summary>
    protected void MarkChanged()
    {
        if (IsActiveAndEnabled) Canvas.MarkChanged(Node);
    }

    internal override void Join(Node node)
    {
        base.Join(node);
        node.AddRect();
    }

    protected internal override void OnEnabled() => MarkChanged();

    protected internal override void OnDisabled() => Canvas.MarkChanged(Node);
}
