using System.Text;

namespace QN.Utils;

/// <summary>Quotes a piece of a long text in an error message.</summary>
public static class StringFormatter
{
    /// <summary>The text between two places, both included, which may lie outside of it: "[2-3]: '...cd...'".</summary>
    public static string GetSpan(string? text, int unsafeStartIndex, int unsafeEndIndex)
    {
        try
        {
            ArgumentNullException.ThrowIfNull(text);
            int start = Math.Max(unsafeStartIndex, 0);
            int end = Math.Min(unsafeEndIndex, text.Length - 1);
            string piece = GetWriteSafeString(text.Substring(start, end - start + 1));
            string prefix = unsafeStartIndex > 0 ? "..." : "";
            string suffix = unsafeEndIndex < text.Length - 1 ? "..." : "";
            return $"[{start}-{end}]: '{prefix}{piece}{suffix}'";
        }
        catch (ArgumentException exception)
        {
            Log.TraceException(exception);
            return "internal_error";
        }
    }

    public static string GetPartAround(string? text, int centerIndex, int scopeSize) => GetSpan(text, centerIndex - scopeSize, centerIndex + scopeSize);

    public static string GetPartAtStart(string? text, int length) => GetSpan(text, 0, length);

    /// <summary>Control characters become "\n" and the like, so that the text stays on one line.</summary>
    public static string GetWriteSafeString(string text)
    {
        var safe = new StringBuilder(text.Length);
        foreach (char letter in text)
        {
            string? escaped = letter switch
            {
                '\0' => @"\0",
                '\a' => @"\a",
                '\b' => @"\b",
                '\t' => @"\t",
                '\n' => @"\n",
                '\v' => @"\v",
                '\f' => @"\f",
                '\r' => @"\r",
                '\\' => @"\\",
                _ => null,
            };
            if (escaped == null) safe.Append(letter);
            else safe.Append(escaped);
        }
        return safe.ToString();
    }
}
