using SkiaSharp;

namespace Tillory.ContentBuilder;

/// <summary>A character at one size, with its edge to the right of it.</summary>
public sealed class GlyphDrawing
{
    // Keeps neighbours apart in the smaller copies of a page.
    public const int Gap = 3;

    private readonly SKPath _outline;
    private readonly SKRectI _box;
    private readonly float _edge;

    private GlyphDrawing(char character, float size, SKPath outline, float edge)
    {
        Character = character;
        Size = size;
        _outline = outline;
        _edge = edge;
        SKRect box = outline.TightBounds;
        // One clear pixel all around lets the rim fade out.
        box.Inflate(edge * size + 1, edge * size + 1);
        _box = SKRectI.Ceiling(box, true);
    }

    public char Character { get; }
    public float Size { get; }
    public int Width => _edge > 0 ? 2 * _box.Width + Gap : _box.Width;
    public int Height => _box.Height;

    /// <summary>Where it stands on its page.</summary>
    public SKPointI Place { get; set; }

    /// <summary>None for a character that leaves no trace, like a space.</summary>
    public static GlyphDrawing? Create(FontFace face, char character, float size, float edge) =>
        face.Outline(character, size) is { } outline ? new GlyphDrawing(character, size, outline, edge) : null;

    public void Draw(SKCanvas canvas)
    {
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.Translate(Place.X - _box.Left, Place.Y - _box.Top);
            canvas.DrawPath(_outline, paint);
            if (_edge <= 0) return;
            canvas.Translate(_box.Width + Gap, 0);
            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.StrokeWidth = 2 * _edge * Size;
            paint.StrokeJoin = SKStrokeJoin.Round;
            canvas.DrawPath(_outline, paint);
        }
    }

    public GlyphImage On(Texture page)
    {
        Rect Part(int x) => new((float)x / page.Width, (float)Place.Y / page.Height, (float)_box.Width / page.Width, (float)_box.Height / page.Height);
        return new GlyphImage(page, Size, new Rect(_box.Left / Size, -_box.Bottom / Size, _box.Width / Size, _box.Height / Size),
            Part(Place.X), _edge > 0 ? Part(Place.X + _box.Width + Gap) : default);
    }
}
