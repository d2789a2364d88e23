/*
 * Copies a text character by character, leaving out those for which FindFault gives a reason, and
 * logs an error for each one dropped. Positions and neighbours refer to the input, not to the
 * shortened copy.
 */
using System.Text;

namespace QN.Utils;

/// <summary>Takes out of a text what no XML document may hold, and reports it.</summary>
public static class StringSanitizer
{
    /// <param name="context">Names the text in the reports.</param>
    public static string? Sanitize(string? unsafeInput, string context)
    {
        if (unsafeInput == null) return null;
        var safe = new StringBuilder(unsafeInput.Length);
        for (int i = 0; i < unsafeInput.Length; i++)
        {
            if (FindFault(unsafeInput, i, context) is { } fault)
                Log.TraceError(LogTag.Utils, $"Invalid char with code point {(int)unsafeInput[i]:X} at pos {i} found{fault}");
            else safe.Append(unsafeInput[i]);
        }
        return safe.ToString();
    }

    /// <summary>
    /// Tab, line feed and carriage return are the only characters up to U+001F that pass.
    /// Surrogates pass here too and are judged in FindFault.
    /// </summary>
    public static bool IsValidUnescapedXmlChar(char letter) => letter is '\t' or '\n' or '\r' or > '\u001F';

    private static string? FindFault(string text, int index, string context)
    {
        char letter = text[index];
        if (!IsValidUnescapedXmlChar(letter)) return $" ({context}).";
        if (char.IsHighSurrogate(letter) && !(index + 1 < text.Length && char.IsLowSurrogate(text[index + 1]))) return $": missing surrogate tail ({context})!";
        if (char.IsLowSurrogate(letter) && !(index > 0 && char.IsHighSurrogate(text[index - 1]))) return $": missing surrogate head ({context})!";
        return null;
    }
}
