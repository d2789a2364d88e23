using System.Globalization;

namespace QN.Utils;

/// <summary>Reads numbers the lenient way, in the invariant culture: white space, signs, thousands separators and exponents are welcome.</summary>
public static class ParsingExtensions
{
    public static bool TrySafeParseToInt(this string? text, out int value) => int.TryParse(text, NumberStyles.Any, CultureInfo.InvariantCulture, out value);

    public static bool TrySafeParseToLong(this string? text, out long value) => long.TryParse(text, NumberStyles.Any, CultureInfo.InvariantCulture, out value);

    public static bool TrySafeParseToFloat(this string? text, out float value) =>
        float.TryParse(text, NumberStyles.Any, CultureInfo.InvariantCulture, out value);
}
