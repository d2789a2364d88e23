using SkiaSharp;

namespace Tillory.ContentBuilder;

/// <summary>Draws the characters of a font in white. Only those pages take memory of which something is shown: what is used together lies together.</summary>
public sealed class FontBaker(FontSource source) : IDisposable
{
    private const int PageSide = 2048;

    /// <summary>So few signs that seldom turn up share one.</summary>
    private const int RarePageSide = 512;

    // Chinese signs have no kerning, and too many pairs to look at.
    private const char FirstSign = '\u2E80';

    private readonly FontFace[] _faces = [.. source.Faces.Select(FontFace.Open).OfType<FontFace>()];
    private readonly Dictionary<string, PixelImage> _pages = [];

    /// <param name="common">Characters of the texts: they get all sizes.</param>
    /// <param name="rare">Others that may turn up: drawn only at the largest size, on pages of their own.</param>
    public BakedFont Bake(IReadOnlySet<char> common, IReadOnlyCollection<char> rare)
    {
        Dictionary<char, FontFace> owners = common.Union(rare).Order()
            .Select(character => (Character: character, Face: _faces.FirstOrDefault(face => face.Has(character))))
            .Where(pair => pair.Face != null).ToDictionary(pair => pair.Character, pair => pair.Face!);
        KeyValuePair<char, FontFace>[] used = [.. owners.Where(owner => common.Contains(owner.Key))];
        // Digits, signs and the letters of English: most texts need no others.
        KeyValuePair<char, FontFace>[] everywhere = [.. used.Where(static owner => owner.Key <= '~' || !char.IsLetter(owner.Key))];

        ILookup<char, GlyphImage> images = Draw(everywhere, source.Sizes, PageSide)
            .Concat(Draw(used.Except(everywhere), source.Sizes, PageSide))
            .Concat(Draw(owners.Except(used), source.Sizes[^1..], RarePageSide))
            .OrderBy(image => image.Image.Size)
            .ToLookup(image => image.Character, image => image.Image);

        var font = new Font(owners.Select(owner => new Glyph(owner.Key, owner.Value.Advance(owner.Key), [.. images[owner.Key]])))
        {
            Name = source.Name,
            LineHeight = source.LineHeight,
            BaseLine = source.BaseLine,
            Kerning = Kerning(used),
            // Its name is all that is written.
            Bold = source.Bold.Length > 0 ? new Font([]) { Name = source.Bold, LineHeight = source.LineHeight, BaseLine = source.BaseLine } : null,
        };
        string lacking = string.Concat(common.Where(character => !owners.ContainsKey(character)).Order());
        return new BakedFont(PartBuild.Bytes(font.Write), [.. _pages.Select(static page => (page.Key, page.Value.ToTexture()))], lacking);
    }

    public void Dispose()
    {
        foreach (FontFace face in _faces) face.Dispose();
    }

    private static Dictionary<(char, char), float> Kerning(IEnumerable<KeyValuePair<char, FontFace>> owners)
    {
        Dictionary<(char, char), float> kerning = [];
        foreach (IGrouping<FontFace, char> group in owners.Where(owner => owner.Key < FirstSign).GroupBy(owner => owner.Value, owner => owner.Key))
            foreach (char left in group)
                foreach (char right in group)
                    if (group.Key.Kerning(left, right) is var room && MathF.Abs(room) >= .001f) kerning.Add((left, right), room);
        return kerning;
    }

    /// <summary>Sets the drawings in rows, the highest first, and begins a new page when one is full.</summary>
    private static List<List<GlyphDrawing>> Arrange(IEnumerable<GlyphDrawing> drawings, int pageSide)
    {
        List<List<GlyphDrawing>> pages = [];
        int x = 0, y = pageSide, rowHeight = 0;
        foreach (GlyphDrawing drawing in drawings.OrderByDescending(drawing => drawing.Height))
        {
            if (x + drawing.Width > pageSide)
            {
                x = 0;
                y += rowHeight + GlyphDrawing.Gap;
                rowHeight = 0;
            }
            if (y + drawing.Height > pageSide)
            {
                pages.Add([]);
                x = 0;
                y = 0;
                rowHeight = 0;
            }
            drawing.Place = new SKPointI(x, y);
            pages[^1].Add(drawing);
            x += drawing.Width + GlyphDrawing.Gap;
            rowHeight = Math.Max(rowHeight, drawing.Height);
        }
        return pages;
    }

    private IEnumerable<(char Character, GlyphImage Image)> Draw(IEnumerable<KeyValuePair<char, FontFace>> owners, float[] sizes, int pageSide)
    {
        IEnumerable<GlyphDrawing?> drawings =
            from owner in owners from size in sizes select GlyphDrawing.Create(owner.Value, owner.Key, size, source.Edge);
        return Arrange(drawings.OfType<GlyphDrawing>(), pageSide).SelectMany(page => Draw(page, pageSide));
    }

    private IEnumerable<(char Character, GlyphImage Image)> Draw(List<GlyphDrawing> drawings, int width)
    {
        using var bitmap = new SKBitmap(width, drawings.Max(drawing => drawing.Place.Y + drawing.Height), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        foreach (GlyphDrawing drawing in drawings) drawing.Draw(canvas);
        var texture = new Texture(bitmap.Width, bitmap.Height) { Name = $"{source.Name}_{_pages.Count}" };
        _pages.Add(texture.Name, new PixelImage(bitmap.Width, bitmap.Height, bitmap.Bytes));
        return drawings.Select(drawing => (drawing.Character, drawing.On(texture)));
    }
}
