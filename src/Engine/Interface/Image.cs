using System.Numerics;

namespace Tillory.Engine;

/// <summary>
/// A picture that fills its rectangle; one with borders is stretched between them. Without a sprite nothing is seen.
/// A rectangle that was given no size gets that of the picture.
/// </summary>
public class Image : Graphic, ILayoutContent
{
    public Sprite? Sprite
    {
        get;
        set
        {
            if (!Changes(ref field, value) || !IsActiveAndEnabled) return;
            MarkChanged();
            Layouts.MarkChanged(Node);
        }
    }

    /// <summary>Shown in place of the sprite while a control is in another state.</summary>
    internal Sprite? Override { get; set => Set(ref field, value); }

    /// <summary>The picture keeps its shape and stands in the middle of the rectangle.</summary>
    public bool KeepAspect { get; set => Set(ref field, value); }

    public ImageFill Fill { get; set => Set(ref field, value); }

    /// <summary>How much of the picture is shown, from 0 to 1, unless it is shown whole.</summary>
    public float FillAmount { get; set => Set(ref field, value); } = 1;

    public Shine? Shine { get; set => Set(ref field, value); }

    /// <summary>The picture's own size; one that is stretched wants no more than its borders.</summary>
    public LayoutSize Wants(int axis)
    {
        if (Sprite is not { } sprite) return default;
        Border border = sprite.Border;
        if (border == default) return new LayoutSize(0, sprite.Size[axis], 0);
        return new LayoutSize(0, axis == 0 ? border.Left + border.Right : border.Top + border.Bottom, 0);
    }

    /// <summary>Makes the rectangle as large as the picture.</summary>
    public void SetNativeSize()
    {
        if (Sprite is { } sprite) Node.AddRect().Size = sprite.Size;
    }

    protected internal override void OnCreated()
    {
        base.OnCreated();
        if (Node.Rect is { } rect && rect.SizeDelta == Vector2.Zero && rect.AnchorMin == rect.AnchorMax) SetNativeSize();
    }

    protected override void Draw(DrawList list, Color color)
    {
        if ((Override ?? Sprite) is not { } sprite) return;
        Rect area = Area;
        Matrix3x2 place = Node.World;
        if (KeepAspect)
        {
            // The picture at its own size, scaled as a whole: its borders shrink with it.
            Vector2 center = area.Center, size = sprite.Size, room = area.Size / size;
            place = Matrix3x2.CreateScale(Math.Min(room.X, room.Y), center) * place;
            area = new Rect(center.X - size.X / 2, center.Y - size.Y / 2, size.X, size.Y);
        }
        list.AddSprite(sprite, place, area, color.Premultiplied, Fill, FillAmount);
        if (Shine is { } shine) list.AddShine(sprite, place, area, color, shine);
    }
}
