using System.Numerics;

namespace Tillory.Engine;

/// <summary>Shows a sprite at its object's place. Without one nothing is seen.</summary>
public sealed class SpriteView : Drawable
{
    private Sprite? _sprite;
    private Vector2? _size;
    private Color _color = Color.White;
    private float _glow;
    private uint _bits = Color.White.Premultiplied;
    private Rect _rect;

    public Sprite? Sprite
    {
        get => _sprite;
        set
        {
            if (_sprite == value) return;
            _sprite = value;
            Fit();
        }
    }

    /// <summary>Tints the picture.</summary>
    public Color Color
    {
        get => _color;
        set
        {
            _color = value;
            Mix();
        }
    }

    public float Alpha
    {
        get => _color.A;
        set => Color = _color.WithAlpha(value);
    }

    /// <summary>0 covers what lies behind, 1 only adds light to it, as flames and sparks do.</summary>
    public float Glow
    {
        get => _glow;
        set
        {
            _glow = value;
            Mix();
        }
    }

    /// <summary>Mirrors the picture at its pivot.</summary>
    public bool FlipX { get; set; }

    public bool FlipY { get; set; }

    /// <summary>The picture's own size unless another one was set; then the picture is stretched between its borders.</summary>
    public Vector2 Size
    {
        get => _size ?? _sprite?.Size ?? Vector2.Zero;
        set
        {
            _size = value;
            Fit();
        }
    }

    public ImageFill Fill { get; set; }

    /// <summary>How much of the picture is shown, from 0 to 1, unless it is shown whole.</summary>
    public float FillAmount { get; set; } = 1;

    public Shine? Shine { get; set; }

    /// <summary>The part of the world in which the picture lies.</summary>
    public Rect Bounds => _rect.Transform(Node.World);

    /// <summary>Whether the picture fills this point of the world.</summary>
    public bool Covers(Vector2 world)
    {
        Vector3 local = Node.ToLocal(new Vector3(world, 0));
        return CoversLocally(new Vector2(local.X, local.Y));
    }

    internal bool CoversLocally(Vector2 point)
    {
        if (!IsActiveAndEnabled || _sprite is not { } sprite) return false;
        if (FlipX) point.X = -point.X;
        if (FlipY) point.Y = -point.Y;
        Rect area = sprite.Area;
        Vector2 place = point + sprite.Pivot;
        if (!area.Contains(place)) return false;
        return sprite.Corners.Length == 0 || Outline.IsInside(sprite.Corners, (place - new Vector2(area.X, area.Y)) / area.Size);
    }

    protected internal override void Draw(DrawList list)
    {
        if (_sprite is not { } sprite || _bits == 0) return;
        if (!FlipX && !FlipY) Draw(list, sprite, Node.World);
        else Draw(list, sprite, Matrix3x2.CreateScale(FlipX ? -1 : 1, FlipY ? -1 : 1) * Node.World);
    }

    private void Draw(DrawList list, Sprite sprite, in Matrix3x2 place)
    {
        list.AddSprite(sprite, place, _rect, _bits, Fill, FillAmount);
        if (Shine is { } shine) list.AddShine(sprite, place, _rect, _color, shine);
    }

    private void Fit()
    {
        if (_sprite is not { } sprite) return;
        Vector2 size = Size, pivot = sprite.Pivot / sprite.Size * size;
        _rect = new Rect(-pivot.X, -pivot.Y, size.X, size.Y);
        // Large enough for the mirrored picture too.
        Vector2 reach = Vector2.Max(pivot, size - pivot);
        Area = new Rect(-reach.X, -reach.Y, reach.X * 2, reach.Y * 2);
    }

    private void Mix() => _bits = _color.Glowing(_glow);
}
