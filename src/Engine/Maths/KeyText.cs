/*
 * Splits text at blanks and each word at its first colon, reads the time as a finite number and
 * leaves the value to the caller's parser. Empty text gives no keys and succeeds.
 */
using System.Globalization;

namespace Tillory.Engine;

/// <summary>Keys of a curve as text: "0:1 0.5:2", in the order of their times, or a single value without a time.</summary>
internal static class KeyText
{
    public delegate bool ValueParser<T>(ReadOnlySpan<char> text, out T value);

    public static bool TryParse<T>(string text, ValueParser<T> parse, out List<(float Time, T Value)> keys)
    {
        keys = [];
        foreach (string word in text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
        {
            int colon = word.IndexOf(':');
            float time = 0;
            if (colon >= 0 && !TryParse(word.AsSpan(0, colon), out time) || !parse(word.AsSpan(colon + 1), out T value)) return false;
            // Only the first word may lack a time, which is then 0, and equal times pass: "5 1:7"
            // is read, "5 7" is not.
            if (keys.Count > 0 && (colon < 0 || time < keys[^1].Time)) return false;
            keys.Add((time, value));
        }
        return true;
    }

    public static bool TryParse(ReadOnlySpan<char> text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number) && float.IsFinite(number);
}
