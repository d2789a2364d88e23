using System.Globalization;

namespace Tillory.Engine;

/// <summary>
/// Turns a text into letters and applies its marks: color, size, b, i (each until its closing mark), br and sprite.
/// A mark it does not know stays in the text as it is.
/// </summary>
internal sealed class MarkupReader
{
    private readonly Stack<Color> _colors = new();
    private readonly Stack<float> _sizes = new();
    private readonly Dictionary<string, Sprite> _pictures = [];
    private int _bold, _slanted;
    private TextStyle _style;

    public void Read(string text, in TextStyle style, List<TextLetter> letters)
    {
        _style = style;
        _colors.Clear();
        _sizes.Clear();
        _bold = _slanted = 0;

        for (int i = 0; i < text.Length; i++)
        {
            char character = text[i];
            if (character == '<' && ReadMark(text.AsSpan(i + 1), letters) is var length and > 0) i += length;
            else if (!IsSilent(character)) letters.Add(Letter(character == '\t' ? ' ' : character, letters));
        }
    }

    private static bool IsSilent(char character) =>
        character == '\r' || char.IsLowSurrogate(character) || char.GetUnicodeCategory(character) == UnicodeCategory.Format;

    /// <summary>Answers how many characters belong to the mark, without its first; 0 for no mark.</summary>
    private int ReadMark(ReadOnlySpan<char> text, List<TextLetter> letters)
    {
        int end = text.IndexOfAny('<', '>');
        if (end < 0 || text[end] == '<') return 0;

        ReadOnlySpan<char> name = text[..end], value = default;
        if (name.IndexOf('=') is var equals and >= 0)
        {
            value = name[(equals + 1)..].Trim('"');
            name = name[..equals];
        }
        return Apply(name, value, letters) ? end + 1 : 0;
    }

    private bool Apply(ReadOnlySpan<char> name, ReadOnlySpan<char> value, List<TextLetter> letters)
    {
        switch (name)
        {
            case "color" when ReadColor(value) is { } color: _colors.Push(color); return true;
            case "/color": _colors.TryPop(out _); return true;
            case "size" when ReadSize(value) is { } size: _sizes.Push(size); return true;
            case "/size": _sizes.TryPop(out _); return true;
            case "b": _bold++; return true;
            case "/b": _bold = Math.Max(0, _bold - 1); return true;
            case "i": _slanted++; return true;
            case "/i": _slanted = Math.Max(0, _slanted - 1); return true;
            case "br": letters.Add(Letter('\n', letters)); return true;
            case "sprite" when FindPicture(value) is { } sprite: letters.Add(Picture(sprite, letters)); return true;
            default: return false;
        }
    }

    private float Size => _sizes.TryPeek(out float size) ? size : _style.Size;

    private TextLetter Letter(char character, List<TextLetter> letters)
    {
        Font font = _bold > 0 && _style.Font!.Bold is { } bold ? bold : _style.Font!;
        Glyph glyph = font.Find(character);
        bool isPair = letters.Count > 0 && letters[^1].Font == font;
        return new TextLetter
        {
            Character = character,
            Color = _colors.TryPeek(out Color color) ? color.WithAlpha(color.A * _style.Color.A) : _style.Color,
            Font = font,
            Glyph = glyph,
            Size = Size,
            Width = glyph.Advance * Size,
            Kerning = isPair ? font.Kerning.GetValueOrDefault((letters[^1].Character, character)) * Size : 0,
            IsSlanted = _slanted > 0,
            Word = Word(character, letters),
            Phrase = Phrase(character, letters),
        };
    }

    /// <summary>A picture in the text is as high as its line and keeps its own colours.</summary>
    private TextLetter Picture(Sprite sprite, List<TextLetter> letters) => new()
    {
        Character = '\uFFFC',
        Color = Color.White.WithAlpha(_style.Color.A),
        Font = _style.Font!,
        Sprite = sprite,
        Size = Size,
        Width = Size * _style.Font!.LineHeight * sprite.Size.X / sprite.Size.Y,
        Word = Word('\uFFFC', letters),
        Phrase = Phrase('\uFFFC', letters),
    };

    private static int Word(char character, List<TextLetter> letters)
    {
        if (letters.Count == 0) return LineBreaks.IsSpace(character) ? 0 : 1;
        TextLetter last = letters[^1];
        return LineBreaks.Between(last.Character, character) ? last.Word + 1 : last.Word;
    }

    private static int Phrase(char character, List<TextLetter> letters) => letters.Count == 0 ? Word(character, letters)
        : letters[^1].Phrase + (LineBreaks.BetweenPhrases(letters[^1].Character, character) ? 1 : 0);

    /// <summary>Remembers pictures, so that a text that changes often makes no garbage.</summary>
    private Sprite? FindPicture(ReadOnlySpan<char> address)
    {
        var known = _pictures.GetAlternateLookup<ReadOnlySpan<char>>();
        if (known.TryGetValue(address, out Sprite? picture) && picture.IsAlive()) return picture;
        if (Assets.Find<Sprite>(address.ToString()) is not { } found) return null;
        return known[address] = found;
    }

    private float? ReadSize(ReadOnlySpan<char> value)
    {
        bool isShare = value.EndsWith("%");
        if (!float.TryParse(value.TrimEnd('%'), NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out float size)) return null;
        return isShare ? _style.Size * size / 100 : size;
    }

    private static Color? ReadColor(ReadOnlySpan<char> value) => value switch
    {
        "white" => Color.White,
        "black" => Color.Black,
        "red" => new Color(.9f, .16f, .12f),
        "green" => new Color(.24f, .56f, .13f),
        "blue" => new Color(.18f, .37f, .75f),
        "yellow" => new Color(1, .85f, .2f),
        "orange" => new Color(.95f, .52f, .1f),
        _ => Color.TryParse(value, out Color color) ? color : null,
    };
}
