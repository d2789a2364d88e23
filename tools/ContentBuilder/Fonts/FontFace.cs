using HarfBuzzSharp;
using SkiaSharp;

namespace Tillory.ContentBuilder;

/// <summary>A font file: the outlines, widths and kerning of its characters.</summary>
public sealed class FontFace : IDisposable
{
    // Letters that melt into one another ("fi") would be one character that nobody baked.
    private static readonly Feature[] NoLigatures = [new(Tag.Parse("liga"), 0), new(Tag.Parse("clig"), 0), new(Tag.Parse("calt"), 0)];

    private readonly SKFont _outlines;
    private readonly Face _face;
    private readonly HarfBuzzSharp.Font _shaper;
    private readonly HarfBuzzSharp.Buffer _pair = new();

    private readonly FaceSource _source;
    private readonly float _unit;

    private FontFace(FaceSource source, SKTypeface typeface, string path)
    {
        _source = source;
        _outlines = new SKFont(typeface) { Hinting = SKFontHinting.None };
        using Blob blob = Blob.FromFile(path);
        _face = new Face(blob, source.Index);
        _shaper = new HarfBuzzSharp.Font(_face);
        _unit = source.Scale / _face.UnitsPerEm;
    }

    /// <summary>None when the file is not installed on this computer.</summary>
    public static FontFace? Open(FaceSource source) =>
        InstalledFonts.Find(source.File) is { } path && SKTypeface.FromFile(path, source.Index) is { } typeface ? new FontFace(source, typeface, path) : null;

    public bool Has(char character) => _outlines.ContainsGlyph(CodeOf(character));

    /// <summary>How far the next character stands behind this one, for a size of 1.</summary>
    public float Advance(char character) => _shaper.GetHorizontalGlyphAdvance(_outlines.GetGlyph(CodeOf(character))) * _unit;

    /// <summary>What is added to it when <paramref name="right"/> is the next one.</summary>
    public float Kerning(char left, char right)
    {
        _pair.ClearContents();
        _pair.AddUtf16([CodeOf(left), CodeOf(right)]);
        _pair.GuessSegmentProperties();
        _shaper.Shape(_pair, NoLigatures);
        return _pair.GetGlyphPositionSpan()[0].XAdvance * _unit - Advance(left);
    }

    /// <summary>The outline at a size, with the pen at 0 0 and y down; none for a space.</summary>
    public SKPath? Outline(char character, float size)
    {
        _outlines.Size = size * _source.Scale;
        SKPath? path = _outlines.GetGlyphPath(_outlines.GetGlyph(CodeOf(character)));
        if (path == null || path.IsEmpty) return null;
        using var paint = new SKPaint { Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 2 * _source.Weight * size, StrokeJoin = SKStrokeJoin.Round };
        return _source.Weight > 0 ? paint.GetFillPath(path) : path;
    }

    /// <summary>Many fonts have the Romanian letters with a comma below in the places of those with a cedilla: once they had no places of their own.</summary>
    private char CodeOf(char character) => _outlines.ContainsGlyph(character) ? character : character switch
    {
        'ț' => 'ţ',
        'Ț' => 'Ţ',
        _ => character,
    };

    public void Dispose()
    {
        _pair.Dispose();
        _shaper.Dispose();
        _face.Dispose();
        _outlines.Typeface?.Dispose();
        _outlines.Dispose();
    }
}
