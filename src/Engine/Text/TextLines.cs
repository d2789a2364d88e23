using System.Numerics;

namespace Tillory.Engine;

/// <summary>A line's letters, its width without the spaces at its end, and the size of its largest letter.</summary>
internal readonly record struct TextLine(int Start, int End, float Width, float Size);

/// <summary>Letters split into lines.</summary>
internal sealed class TextLines
{
    // A text fits into the width that was measured for it, whatever the sums were rounded to.
    public const float Tolerance = .01f;

    private readonly List<TextLine> _lines = [];

    public int Count => _lines.Count;
    public TextLine this[int index] => _lines[index];

    /// <summary>True when a word was too long for a line and had to be cut.</summary>
    public bool IsCut { get; private set; }

    /// <param name="phrases">Lines end only between phrases, not between any two words.</param>
    public void Split(ReadOnlySpan<TextLetter> letters, float width, bool phrases)
    {
        _lines.Clear();
        IsCut = false;
        if (letters.Length == 0) return;

        int start = 0, word = 0;
        float pen = 0, filled = 0, filledBeforeWord = 0;
        for (int i = 0; i < letters.Length; i++)
        {
            ref readonly TextLetter letter = ref letters[i];
            if (letter.Character == '\n')
            {
                Add(letters, start, i, filled);
                start = word = i + 1;
                pen = filled = 0;
                continue;
            }
            if (filled > 0 && (phrases ? letter.Phrase != letters[i - 1].Phrase : letter.Word != letters[i - 1].Word))
            {
                word = i;
                filledBeforeWord = filled;
            }
            pen += letter.Kerning + letter.Width;
            if (LineBreaks.IsSpace(letter.Character)) continue;

            if (pen <= width + Tolerance || filled == 0)
            {
                filled = pen;
                continue;
            }
            bool cut = word == start;
            IsCut |= cut;
            Add(letters, start, cut ? i : word, cut ? filled : filledBeforeWord);
            start = word = cut ? i : word;
            i = start - 1;
            pen = filled = 0;
        }
        Add(letters, start, letters.Length, filled);
    }

    public float HeightOf(int line, in TextStyle style) => _lines[line].Size * style.Font!.LineHeight * (line == 0 ? 1 : style.LineSpacing);

    public Vector2 SizeWith(in TextStyle style)
    {
        Vector2 size = default;
        for (int i = 0; i < _lines.Count; i++) size = new Vector2(Math.Max(size.X, _lines[i].Width), size.Y + HeightOf(i, style));
        return size;
    }

    private void Add(ReadOnlySpan<TextLetter> letters, int start, int end, float width)
    {
        // An empty line is as high as the line end that makes it.
        float size = letters[Math.Min(start, letters.Length - 1)].Size;
        foreach (ref readonly TextLetter letter in letters[start..end]) size = Math.Max(size, letter.Size);
        _lines.Add(new TextLine(start, end, width, size));
    }
}
