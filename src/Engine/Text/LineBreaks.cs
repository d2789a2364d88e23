namespace Tillory.Engine;

/// <summary>Where a line may end: behind a space, and between any two signs of Chinese or Japanese, which write without spaces.</summary>
internal static class LineBreaks
{
    private const string NeverFirst = "、。，．・：；？！ー々〜…‥）］｝〕〉》」』】”’ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮ,.:;?!)]}%";
    private const string NeverLast = "（［｛〔〈《「『【“‘([{$€¥";

    public static bool IsSpace(char character) => character is ' ' or '\n' or '\u3000';

    public static bool Between(char left, char right)
    {
        if (IsSpace(right)) return false;
        if (IsSpace(left)) return true;
        return (IsSign(left) || IsSign(right)) && !NeverFirst.Contains(right) && !NeverLast.Contains(left);
    }

    /// <summary>Whether a reader would also pause there: after a mark, or where Japanese goes from an ending to the next word.</summary>
    public static bool BetweenPhrases(char left, char right) => Between(left, right)
        && (IsSpace(left) || char.IsPunctuation(left) || IsHiragana(left) && !IsHiragana(right) && left is not ('お' or 'ご'));

    private static bool IsHiragana(char character) => character is >= '\u3041' and <= '\u309F';

    // Korean is left out: it has spaces.
    private static bool IsSign(char character) => character is >= '\u2E80' and <= '\u9FFF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF00' and <= '\uFFEF';
}
