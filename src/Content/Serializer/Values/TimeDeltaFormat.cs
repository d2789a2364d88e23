/*
 * Converts durations from and to text, with the format choosing the unit. ParseValue and
 * SerializeValue must treat each format alike, or a written value would come back changed.
 */
using System.Globalization;

namespace QN.Core.ConfigSerializer;

/// <summary>The forms of a duration: a number in one unit, or a text such as "1d 2h 3m 4.5s".</summary>
public static class TimeDeltaFormat
{
    public const string Sec = "sec";
    public const string Ms = "ms";
    public const string Min = "min";
    public const string Hr = "hr";
    public const string Complex = "cmplx";
    public const string ComplexSeconds = "cmplx_s";
    public const int DefaultRound = 2;

    public static TimeDelta ParseValue(string text, string format)
    {
        try
        {
            // Numbers are rounded to two decimals before the unit applies: "1.239" in seconds
            // gives 1.24, and "12.7" in milliseconds is then cut to 12. A format not listed counts
            // as hours, as in SerializeValue.
            return format switch
            {
                Complex or ComplexSeconds => TimeDelta.TryParse(text, out TimeDelta value) ? value : TimeDelta.Zero,
                "" or Sec => TimeDelta.FromSec(ParseNumber(text)),
                Ms => TimeDelta.FromMsLong((long)ParseNumber(text)),
                Min => TimeDelta.FromMin(ParseNumber(text)),
                _ => TimeDelta.FromHours(ParseNumber(text)),
            };
        }
        catch (OverflowException)
        {
            // An overflow counts as a bad text.
            return TimeDelta.Zero;
        }
    }

    public static string SerializeValue(TimeDelta value, string format) => format switch
    {
        Complex => TimeDelta.ToComplexString(value),
        ComplexSeconds => TimeDelta.ToSecondsString(value),
        "" or Sec => WriteNumber(value.Sec),
        Ms => value.MsLong.ToString(CultureInfo.InvariantCulture),
        Min => WriteNumber(value.Minutes),
        _ => WriteNumber(value.Hours),
    };

    /// <summary>
    /// Halves go to the even digit, so 0.125 becomes 0.12.
    /// </summary>
    public static float GetRoundValue(float value) => (float)Math.Round((double)value, DefaultRound);

    private static float ParseNumber(string text) => GetRoundValue(FloatFormat.ParseNumber(text));

    private static string WriteNumber(float value) => GetRoundValue(value).ToString(CultureInfo.InvariantCulture);
}
