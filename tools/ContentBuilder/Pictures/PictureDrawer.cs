using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Tillory.ContentBuilder;

/// <summary>Draws pictures. The only class here that loads the drawing library; nothing unchanged comes this far.</summary>
public static class PictureDrawer
{
    /// <summary>Raise it when the same file would be drawn differently.</summary>
    private const int Version = 3;

    // The picture's neighbours on the page must not shine through at its rim, so the cut leaves some clear pixels.
    private const int ClearRim = 2;

    private static readonly XNamespace Svg = "http://www.w3.org/2000/svg";

    /// <summary>Each of the given parts, drawn alone and whole, or without parts the picture.</summary>
    public static Drawing[] Draw(SvgPicture picture, IReadOnlyCollection<string> parts, BuildCache cache)
    {
        string files = string.Join(' ', picture.Included.Prepend(picture.File).Select(BuildCache.HashOf));
        return Drawing.Unpack(cache.Get($"picture {Version} {files} {string.Join(' ', parts)}",
            () => Drawing.Pack(parts.Count == 0 ? [DrawWhole(picture)] : [.. parts.Select(part => DrawPart(picture, part))])));
    }

    private static Drawing DrawWhole(SvgPicture picture) => Draw(picture.Root, "", 0, 0, picture.Size.X, picture.Size.Y, picture.Scale);

    private static Drawing DrawPart(SvgPicture picture, string part)
    {
        // A part may reach out of the picture: in the setup pose much of it can be covered or cut off.
        // The margin is made of whole pixels, so that the part lies on the same ones as in the whole picture.
        float marginX = MathF.Ceiling(picture.Size.X / 2 * picture.Scale) / picture.Scale,
            marginY = MathF.Ceiling(picture.Size.Y / 2 * picture.Scale) / picture.Scale;
        float width = picture.Size.X + 2 * marginX, height = picture.Size.Y + 2 * marginY;
        var alone = new XElement(Svg + "svg", picture.Root.Attributes(), new XElement(Svg + "defs", picture.Root.Elements()),
            new XElement(Svg + "use", new XAttribute("href", "#" + part)));
        alone.SetAttributeValue("viewBox", FormattableString.Invariant($"{-marginX} {-marginY} {width} {height}"));
        return Draw(alone, part, -marginX, -marginY, width, height, picture.Scale);
    }

    private static Drawing Draw(XElement source, string part, float left, float top, float width, float height, float scale)
    {
        // Some programs write another size there, in millimetres or as it was shown last.
        source.SetAttributeValue("width", width);
        source.SetAttributeValue("height", height);
        using var svg = new SKSvg();
        using SKPicture? picture = svg.FromSvg(source.ToString(SaveOptions.DisableFormatting));
        if (picture == null) throw new InvalidDataException("it cannot be drawn");

        using var bitmap = new SKBitmap((int)MathF.Ceiling(width * scale), (int)MathF.Ceiling(height * scale), SKColorType.Rgba8888, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            canvas.Scale(scale);
            canvas.Translate(-picture.CullRect.Left, -picture.CullRect.Top);
            canvas.DrawPicture(picture);
        }
        SKRectI seen = Seen(bitmap);
        if (seen.IsEmpty) return new Drawing(part, 0, 0, null);
        int marginX = -(int)MathF.Round(left * scale), marginY = -(int)MathF.Round(top * scale);
        SKRectI cut = WithRim(seen, SKRectI.Inflate(bitmap.Info.Rect, -marginX, -marginY), bitmap.Info.Rect);
        return new Drawing(part, cut.Left - marginX, cut.Top - marginY, Cut(bitmap, cut));
    }

    /// <summary>Adds clear pixels around a drawing, except where it goes up to the picture's edge: there the next tile joins it.</summary>
    private static SKRectI WithRim(SKRectI seen, SKRectI picture, SKRectI canvas) => new(
        seen.Left == picture.Left ? seen.Left : Math.Max(seen.Left - ClearRim, canvas.Left),
        seen.Top == picture.Top ? seen.Top : Math.Max(seen.Top - ClearRim, canvas.Top),
        seen.Right == picture.Right ? seen.Right : Math.Min(seen.Right + ClearRim, canvas.Right),
        seen.Bottom == picture.Bottom ? seen.Bottom : Math.Min(seen.Bottom + ClearRim, canvas.Bottom));

    /// <summary>The smallest part of the picture that holds all that can be seen.</summary>
    private static SKRectI Seen(SKBitmap bitmap)
    {
        int left = bitmap.Width, top = bitmap.Height, right = 0, bottom = 0;
        for (int y = 0; y < bitmap.Height; y++)
        {
            ReadOnlySpan<byte> row = bitmap.GetPixelSpan().Slice(y * bitmap.RowBytes, bitmap.Width * PixelImage.BytesPerPixel);
            int first = row.IndexOfAnyExcept((byte)0);
            if (first < 0) continue;
            left = Math.Min(left, first / PixelImage.BytesPerPixel);
            right = Math.Max(right, row.LastIndexOfAnyExcept((byte)0) / PixelImage.BytesPerPixel + 1);
            top = Math.Min(top, y);
            bottom = y + 1;
        }
        return right > 0 ? new SKRectI(left, top, right, bottom) : SKRectI.Empty;
    }

    private static PixelImage Cut(SKBitmap bitmap, SKRectI box)
    {
        byte[] pixels = new byte[box.Width * box.Height * PixelImage.BytesPerPixel];
        int rowLength = box.Width * PixelImage.BytesPerPixel;
        for (int y = 0; y < box.Height; y++)
            bitmap.GetPixelSpan().Slice((box.Top + y) * bitmap.RowBytes + box.Left * PixelImage.BytesPerPixel, rowLength).CopyTo(pixels.AsSpan(y * rowLength));
        return new PixelImage(box.Width, box.Height, pixels);
    }
}
