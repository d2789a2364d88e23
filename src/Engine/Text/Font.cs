namespace Tillory.Engine;

/// <summary>
/// Letters drawn by the content builder at a few sizes. All lengths are shares of the text's size, so a text measures the same everywhere.
/// </summary>
public sealed class Font : Asset
{
    /// <summary>Stands for every character that the font lacks.</summary>
    public const char Missing = '□';

    private readonly Dictionary<char, Glyph> _glyphs;
    private readonly Glyph _missing;

    public Font(IEnumerable<Glyph> glyphs)
    {
        _glyphs = glyphs.ToDictionary(glyph => glyph.Character);
        _missing = _glyphs.GetValueOrDefault(Missing) ?? new Glyph(Missing, .5f, []);
    }

    public IReadOnlyCollection<Glyph> Glyphs => _glyphs.Values;

    public required float LineHeight { get; init; }

    /// <summary>How high the letters stand above the lower edge of their line.</summary>
    public required float BaseLine { get; init; }

    /// <summary>What is added between two characters that stand side by side.</summary>
    public IReadOnlyDictionary<(char Left, char Right), float> Kerning { get; init; } = new Dictionary<(char, char), float>();

    /// <summary>The font of bold words; none when this one is as bold as it gets.</summary>
    public Font? Bold { get; init; }

    public Glyph Find(char character) => _glyphs.GetValueOrDefault(character) ?? Fonts.Borrow(character) ?? _missing;

    public void Write(BinaryWriter writer)
    {
        Texture[] pages = [.. _glyphs.Values.SelectMany(glyph => glyph.Images).Select(image => image.Page).Distinct()];
        writer.Write(LineHeight);
        writer.Write(BaseLine);
        writer.Write(Bold?.Name ?? "");
        writer.WriteList(Kerning, pair =>
        {
            writer.Write(pair.Key.Left);
            writer.Write(pair.Key.Right);
            writer.Write(pair.Value);
        });
        writer.WriteList(pages, page => writer.Write(page.Name));
        writer.WriteList(_glyphs.Values, glyph =>
        {
            writer.Write(glyph.Character);
            writer.Write(glyph.Advance);
            writer.WriteList(glyph.Images, image =>
            {
                writer.Write(Array.IndexOf(pages, image.Page));
                writer.Write(image.Size);
                writer.Write(image.Area);
                writer.Write(image.Fill);
                writer.Write(image.Edge);
            });
        });
    }

    /// <param name="reader">What <see cref="Write"/> wrote.</param>
    /// <param name="find">Gives the other assets of the font's bundle by their names.</param>
    public static Font Read(BinaryReader reader, Func<string, Asset?> find)
    {
        float lineHeight = reader.ReadSingle(), baseLine = reader.ReadSingle();
        string bold = reader.ReadString();
        Dictionary<(char, char), float> kerning = reader.ReadArray(() => (Pair: (reader.ReadChar(), reader.ReadChar()), Room: reader.ReadSingle()))
            .ToDictionary(entry => entry.Pair, entry => entry.Room);
        Texture[] pages = reader.ReadArray(() => reader.ReadString() is var name && find(name) is Texture page
            ? page
            : throw new InvalidDataException($"The letters' page {name} is missing."));
        GlyphImage ReadImage() => new(pages[reader.ReadInt32()], reader.ReadSingle(), reader.ReadRect(), reader.ReadRect(), reader.ReadRect());
        Glyph[] glyphs = reader.ReadArray(() => new Glyph(reader.ReadChar(), reader.ReadSingle(), reader.ReadArray(ReadImage)));
        return new Font(glyphs) { LineHeight = lineHeight, BaseLine = baseLine, Kerning = kerning, Bold = bold.Length > 0 ? find(bold) as Font : null };
    }
}
