using System.Numerics;

namespace Tillory.Engine;

/// <summary>A picture that fills its rectangle; one with borders is stretched between them. Without a sprite nothing is seen.</summary>
public class Image : Graphic, ILayoutContent
{
    private Sprite? _sprite;

    public Sprite? Sprite
    {
        get => _sprite;
        set
        {
            if (_sprite == value) return;
            _sprite = value;
            MarkChanged();
        }
    }

    /// <summary>The picture keeps its shape and stands in the middle of the rectangle.</summary>
    public bool KeepAspect { get; set; }

    public ImageFill Fill { get; set; }

    /// <summary>How much of the picture is shown, from 0 to 1, unless it is shown whole.</summary>
    public float FillAmount { get; set; } = 1;

    /// <summary>The picture's own size; one that is stretched wants no more than its borders.</summary>
    public LayoutSize Wants(int axis)
    {
        if (_sprite is not { } sprite) return default;
        Border border = sprite.Border;
        return new LayoutSize(0, border == default ? sprite.Size[axis] : axis == 0 ? border.Left + border.Right : border.Top + border.Bottom, 0);
    }

    /// <summary>Makes the rectangle as large as the picture.</summary>
    public void SetNativeSize()
    {
        if (Sprite is { } sprite) Node.AddRect().Size = sprite.Size;
    }
}
