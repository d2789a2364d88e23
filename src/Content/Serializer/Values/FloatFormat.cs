using System.Globalization;

namespace QN.Core.ConfigSerializer;

/// <summary>Fractions are rounded to a number of decimals, which is their format; halves go to the even neighbour.</summary>
public static class FloatFormat
{
    public const int DefaultRound = 2;

    public static int ParseRoundFormat(string format) =>
        int.TryParse(format, NumberStyles.Integer, CultureInfo.InvariantCulture, out int digits) && digits >= 0 ? digits : DefaultRound;

    public static float ParseValue(string text, string format) => (float)Math.Round((double)ParseNumber(text), ParseRoundFormat(format));

    public static string SerializeValue(float value, string format) =>
        Math.Round((double)value, ParseRoundFormat(format)).ToString(CultureInfo.InvariantCulture);

    internal static float ParseNumber(string text) => text.TrySafeParseToFloat(out float value) && float.IsFinite(value) ? value : 0;
}
