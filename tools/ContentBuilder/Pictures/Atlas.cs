using System.Drawing;

namespace Tillory.ContentBuilder;

/// <summary>Arranges drawings on as few pages as they need, so that many sprites can be drawn at one go.</summary>
public static class Atlas
{
    private const int LargestSide = 4096;

    // Sides grow by this step, which also keeps the mipmaps in line with the page.
    private const int Step = 128;

    // Enough that a picture stays clean down to a quarter of its size.
    private const int Gap = 8;

    // Backgrounds: nobody wants one in memory because of a neighbour on its page.
    private const int OwnPageArea = 1_000_000;

    /// <summary>Adds the pages and then the sprites to a bundle, and answers with the sprites.</summary>
    public static IReadOnlyList<Sprite> Add(IReadOnlyCollection<AtlasPiece> pieces, PartBuild build)
    {
        List<(Size Size, List<AtlasPiece> Pieces)> pages = [];
        foreach (AtlasPiece large in pieces.Where(IsLarge).OrderBy(static piece => piece.Name, StringComparer.Ordinal)) pages.Add(Arrange([large]));
        for (List<AtlasPiece> left = [.. pieces.Where(piece => !IsLarge(piece))]; left.Count > 0;)
        {
            pages.Add(Arrange(left));
            left = [.. left.Except(pages[^1].Pieces)];
        }

        byte[][] contents = new byte[pages.Count][];
        Parallel.For(0, pages.Count, i => contents[i] = Compose(pages[i].Size, pages[i].Pieces).ToTexture());
        List<Sprite> sprites = [];
        for (int i = 0; i < pages.Count; i++)
        {
            var texture = new Texture(pages[i].Size.Width, pages[i].Size.Height) { Name = $"page {i}" };
            build.Add(AssetKind.Texture, texture.Name, contents[i]);
            sprites.AddRange(pages[i].Pieces.Select(piece => piece.On(texture)));
        }
        sprites.Sort((a, b) => string.CompareOrdinal(a.Name, b.Name));
        foreach (Sprite sprite in sprites) build.Add(AssetKind.Sprite, sprite.Name, sprite.Write);
        return sprites;
    }

    private static bool IsLarge(AtlasPiece piece) => piece.Image.Width * piece.Image.Height > OwnPageArea;

    private static Size RoomOf(AtlasPiece piece) => new(piece.Image.Width + 2 * Gap, piece.Image.Height + 2 * Gap);

    /// <summary>The smallest page that holds all the pieces, or a full page of the largest size with what it holds.</summary>
    private static (Size Size, List<AtlasPiece> Pieces) Arrange(List<AtlasPiece> pieces)
    {
        AtlasPiece[] sorted = [.. pieces.OrderByDescending(piece => Math.Max(piece.Image.Width, piece.Image.Height))
            .ThenBy(piece => piece.Name, StringComparer.Ordinal)];
        long area = pieces.Sum(piece => (long)RoomOf(piece).Width * RoomOf(piece).Height);
        IEnumerable<Size> sizes = from width in Enumerable.Range(1, LargestSide / Step)
                                  from height in Enumerable.Range(1, width)
                                  select new Size(width * Step, height * Step);
        foreach (Size size in sizes.Where(size => (long)size.Width * size.Height >= area).OrderBy(size => size.Width * size.Height).ThenBy(size => size.Width))
            if (Place(sorted, size) is var placed && placed.Count == sorted.Length) return (size, placed);
        var full = new Size(LargestSide, LargestSide);
        return (full, Place(sorted, full));
    }

    private static List<AtlasPiece> Place(AtlasPiece[] pieces, Size page)
    {
        var room = new FreeRoom(page.Width, page.Height);
        List<AtlasPiece> placed = [];
        foreach (AtlasPiece piece in pieces)
        {
            if (room.Take(RoomOf(piece)) is not { } place) continue;
            piece.Place = place + new Size(Gap, Gap);
            placed.Add(piece);
        }
        return placed;
    }

    private static PixelImage Compose(Size size, List<AtlasPiece> pieces)
    {
        var page = new PixelImage(size.Width, size.Height, new byte[size.Width * size.Height * PixelImage.BytesPerPixel]);
        foreach (AtlasPiece piece in pieces) page.Draw(piece.Image, piece.Place, Gap);
        return page;
    }
}
