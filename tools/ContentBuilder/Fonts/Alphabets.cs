using System.Text;

namespace Tillory.ContentBuilder;

/// <summary>Letters that the game's own texts may lack, but not those that are published later.</summary>
internal static class Alphabets
{
    private const int FirstRow = 16, RowLength = 94;

    /// <summary>Japanese schools teach these too, though the national standard keeps them among the rare ones.</summary>
    private const string RareJapaneseOfEverydayUse = "曖彙鬱楷諧毀嗅惧憬錮傲刹恣摯羞箋踪緻嘲塡貪丼剝訃璧哺頰喩瘍拉辣慄籠";

    /// <summary>What a language is written with. Without one, what many of them share.</summary>
    public static IEnumerable<char> Of(string language) => language switch
    {
        "Bulgarian" or "Russian" or "Ukrainian" => [.. Between('\u0400', '\u045F'), 'Ґ', 'ґ'],
        "Greek" => Between('\u0384', '\u03CE'),
        "Vietnamese" => Between('\u1EA0', '\u1EF9'),
        "ChineseSimplified" => CommonSigns(936, 55),
        "Japanese" => [.. Between('\u3041', '\u30FE'), .. CommonSigns(51932, 47), .. RareJapaneseOfEverydayUse],
        "Korean" => CommonSigns(51949, 40),
        "" => [.. Between('\u0100', '\u017F'), .. Between('\u0218', '\u021B'), .. Between('\u2010', '\u203A')],
        _ => [],
    };

    public static IEnumerable<char> Between(char first, char last) => Enumerable.Range(first, last - first + 1).Select(static code => (char)code);

    /// <summary>The national standards set their signs in rows, first those of everyday use.</summary>
    private static IEnumerable<char> CommonSigns(int standard, int lastRow)
    {
        Encoding encoding = CodePagesEncodingProvider.Instance.GetEncoding(standard)!;
        IEnumerable<char> signs =
            from row in Enumerable.Range(FirstRow, lastRow - FirstRow + 1)
            from place in Enumerable.Range(1, RowLength)
            select encoding.GetString([(byte)(0xA0 + row), (byte)(0xA0 + place)])[0];
        return [.. Between('\u3000', '\u301F'), .. Between('\uFF01', '\uFF5E'), .. signs];
    }
}
