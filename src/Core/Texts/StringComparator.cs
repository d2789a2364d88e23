/*
 * Compares two texts under the invariant culture and, when they differ, describes the first
 * difference found: a null, then the length, then a character. Compare wraps that description into
 * a Result and also writes it to the console; equal texts write nothing.
 */
namespace QN.Utils;

/// <summary>Compares two texts and says where they part.</summary>
public static class StringComparator
{
    /// <summary>
    /// Characters quoted on each side of the difference: at position 60 the message shows 10 to
    /// 110, cut at the end of the text.
    /// </summary>
    private const int Scope = 50;

    public readonly record struct Result(bool Equal, string Message);

    public static Result Compare(string? expectedValue, string? actualValue, bool ignoreCase = false)
    {
        if (FindDifference(expectedValue, actualValue, ignoreCase) is not { } difference) return new Result(true, "");
        EngineConsole.Write(ConsoleKind.Log, "", difference);
        return new Result(false, difference);
    }

    private static string? FindDifference(string? expected, string? actual, bool ignoreCase)
    {
        if (string.Equals(expected, actual, ignoreCase ? StringComparison.InvariantCultureIgnoreCase : StringComparison.InvariantCulture)) return null;
        if (expected == null || actual == null) return $"expected value is {Describe(expected)}, but actual value is {Describe(actual)}";
        // Must precede the loop, which uses one index for both texts.
        if (expected.Length != actual.Length) return $"expected value length is {expected.Length}, but actual length is {actual.Length}";
        for (int i = 0; i < expected.Length; i++)
        {
            if (expected[i] == actual[i] || (ignoreCase && char.ToUpperInvariant(expected[i]) == char.ToUpperInvariant(actual[i]))) continue;
            return $"at position {i} expected char is '{expected[i]}', but got '{actual[i]}' " +
                $"(expected {StringFormatter.GetPartAround(expected, i, Scope)}, actual {StringFormatter.GetPartAround(actual, i, Scope)})";
        }
        // Reached when the loop accepts each pair of characters though the culture comparison did
        // not; Compare then answers that the texts are equal.
        return null;
    }

    private static string Describe(string? text) => text == null ? "null" : "not null";
}
