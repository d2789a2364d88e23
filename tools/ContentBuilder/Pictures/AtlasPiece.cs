using System.Drawing;
using System.Numerics;

namespace Tillory.ContentBuilder;

/// <summary>A drawing that gets a place on an atlas page and becomes a sprite.</summary>
public sealed class AtlasPiece(SvgPicture picture, Drawing drawing)
{
    public string Name { get; } = drawing.Part.Length > 0 ? $"{picture.Name}.{drawing.Part}" : picture.Name;
    public PixelImage Image { get; } = drawing.Image!;

    /// <summary>Where its upper left pixel is on the page.</summary>
    public Point Place { get; set; }

    public Sprite On(Texture page)
    {
        float scale = picture.Scale;
        Vector2 size = picture.Size;
        return new Sprite(page,
            new Rect((float)Place.X / page.Width, (float)Place.Y / page.Height, (float)Image.Width / page.Width, (float)Image.Height / page.Height))
        {
            Name = Name,
            Size = size,
            Area = new Rect(drawing.Left / scale, size.Y - (drawing.Top + Image.Height) / scale, Image.Width / scale, Image.Height / scale),
            Pivot = picture.Pivot with { Y = size.Y - picture.Pivot.Y },
            Border = picture.Border,
            Corners = SeenShape.CornersOf(Image),
        };
    }
}
