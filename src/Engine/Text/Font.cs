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
        _missing = _glyphs.GetValueOrDefault(Missing) ?? new Glyph(Missing, .5f, 0, 0, []);
    }

    public IReadOnlyCollection<Glyph> Glyphs => _glyphs.Values;

    public required float LineHeight { get; init; }

    /// <summary>How high the letters stand above the lower edge of their line.</summary>
    public required float BaseLine { get; init; }

    /// <summary>What is added between two characters: a row for the left one, a column for the right one.</summary>
    public required float[,] Kerning { get; init; }

    /// <summary>The font of bold words; none when this one is as bold as it gets.</summary>
    public Font? Bold { get; init; }

    public Glyph Find(char character) => _glyphs.GetValueOrDefault(character) ?? _missing;

    public void Write(BinaryWriter writer)
    {
        writer.Write(LineHeight);
        writer.Write(BaseLine);
        writer.Write(Bold?.Name ?? "");
        writer.Write((byte)Kerning.GetLength(0));
        writer.Write((byte)Kerning.GetLength(1));
        foreach (float room in Kerning) writer.Write(room);

        Texture[] pages = [.. _glyphs.Values.SelectMany(glyph => glyph.Images).Select(image => image.Page).Distinct()];
        writer.Write(pages.Length);
        foreach (Texture page in pages) writer.Write(page.Name);

        writer.Write(_glyphs.Count);
        foreach (Glyph glyph in _glyphs.Values)
        {
            writer.Write(glyph.Character);
            writer.Write(glyph.Advance);
            writer.Write(glyph.KerningRow);
            writer.Write(glyph.KerningColumn);
            writer.Write((byte)glyph.Images.Length);
            foreach (GlyphImage image in glyph.Images)
            {
                writer.Write((byte)Array.IndexOf(pages, image.Page));
                writer.Write(image.Size);
                Write(writer, image.Area);
                Write(writer, image.Fill);
                Write(writer, image.Edge);
            }
        }
    }

    /// <param name="reader">What <see cref="Write"/> wrote.</param>
    /// <param name="find">Gives the other assets of the font's bundle by their names.</param>
    public static Font Read(BinaryReader reader, Func<string, Asset?> find)
    {
        float lineHeight = reader.ReadSingle(), baseLine = reader.ReadSingle();
        string bold = reader.ReadString();
        var kerning = new float[reader.ReadByte(), reader.ReadByte()];
        for (int row = 0; row < kerning.GetLength(0); row++)
            for (int column = 0; column < kerning.GetLength(1); column++)
                kerning[row, column] = reader.ReadSingle();

        var pages = new Texture[reader.ReadInt32()];
        for (int i = 0; i < pages.Length; i++)
        {
            string name = reader.ReadString();
            pages[i] = find(name) as Texture ?? throw new InvalidDataException($"The letters' page {name} is missing.");
        }

        var glyphs = new Glyph[reader.ReadInt32()];
        for (int i = 0; i < glyphs.Length; i++)
            glyphs[i] = new Glyph(reader.ReadChar(), reader.ReadSingle(), reader.ReadByte(), reader.ReadByte(), ReadImages(reader, pages));
        return new Font(glyphs) { LineHeight = lineHeight, BaseLine = baseLine, Kerning = kerning, Bold = bold.Length > 0 ? find(bold) as Font : null };
    }

    private static GlyphImage[] ReadImages(BinaryReader reader, Texture[] pages)
    {
        var images = new GlyphImage[reader.ReadByte()];
        for (int i = 0; i < images.Length; i++)
            images[i] = new GlyphImage(pages[reader.ReadByte()], reader.ReadSingle(), ReadRect(reader), ReadRect(reader), ReadRect(reader));
        return images;
    }

    private static Rect ReadRect(BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());

    private static void Write(BinaryWriter writer, Rect rect)
    {
        writer.Write(rect.X);
        writer.Write(rect.Y);
        writer.Write(rect.Width);
        writer.Write(rect.Height);
    }
}
