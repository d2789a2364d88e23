using System.Globalization;
using System.Xml;
using QN.Utils.Xml;

namespace QN.Utils;

/// <summary>A duration. Made from numbers it is a whole count of milliseconds, halves rounded away from zero.</summary>
[Tillory.Engine.WrittenAs("a duration like 1m 30s")]
public readonly record struct TimeDelta : IComparable<TimeDelta>, XmlNodeSerializable<TimeDelta>
{
    private const string TimeAttribute = "time";

    // Just below what a time span holds.
    private const float MaxSeconds = 9.2e11f;

    private TimeDelta(TimeSpan span) => Span = span;

    public static TimeDelta Zero => default;

    public TimeSpan Span { get; }

    public long MsLong => Span.Ticks / TimeSpan.TicksPerMillisecond;

    public float Sec => (float)Span.TotalSeconds;

    public float Minutes => (float)Span.TotalMinutes;

    public float Hours => (float)Span.TotalHours;

    public bool IsZero => Span == TimeSpan.Zero;

    /// <summary>"26:05:07": hours, minutes, seconds.</summary>
    public string Pretty => $"{Span.Days * 24 + Span.Hours:D2}:{Span.Minutes:D2}:{Span.Seconds:D2}";

    /// <summary>"1:02:05:07": days, hours, minutes, seconds.</summary>
    public string PrettyWithDays => $"{Span.Days:D1}:{Span.Hours:D2}:{Span.Minutes:D2}:{Span.Seconds:D2}";

    /// <summary>With days from the first full day on.</summary>
    public string PrettyAuto => Span.Days < 1 ? Pretty : PrettyWithDays;

    public static TimeDelta FromMsLong(long milliseconds) => new(TimeSpan.FromTicks(checked(milliseconds * TimeSpan.TicksPerMillisecond)));

    public static TimeDelta FromSec(float seconds) => FromMsLong(checked((long)Math.Round(seconds * 1000.0, MidpointRounding.AwayFromZero)));

    public static TimeDelta FromMin(float minutes) => FromSec(minutes * 60);

    public static TimeDelta FromHours(float hours) => FromSec(hours * 60 * 60);

    /// <summary>Keeps fractions of a millisecond.</summary>
    public static TimeDelta FromSpan(TimeSpan span) => new(span);

    public static TimeDelta FromValues(float days, float hours, float mins, float secs) => FromSec(GetTotalSecs(days, hours, mins, secs));

    public static float GetTotalSecs(float days, float hours, float mins, float secs) => days * 24 * 60 * 60 + (hours * 60 * 60 + (mins * 60 + secs));

    /// <summary>Reads "1d 2h 3m 4.5s"; any part may be missing.</summary>
    public static bool TryParse(string? text, out TimeDelta result)
    {
        result = Zero;
        if (string.IsNullOrEmpty(text)) return false;
        if (!TryGetPart(text, 'd', out float days) || !TryGetPart(text, 'h', out float hours)
            || !TryGetPart(text, 'm', out float mins) || !TryGetPart(text, 's', out float secs)) return false;
        float seconds = GetTotalSecs(days, hours, mins, secs);
        if (!(Math.Abs(seconds) < MaxSeconds)) return false;
        result = FromSec(seconds);
        return true;
    }

    /// <summary>The form that <see cref="TryParse"/> reads: "1d 2h 3m 4.5s", without the parts that are zero.</summary>
    public static string ToComplexString(TimeDelta value)
    {
        if (value.IsZero) return "0s";
        TimeSpan span = value.Span;
        float seconds = span.Seconds + span.Milliseconds * 0.001f;
        string text = "";
        if (span.Days >= 1) text += $"{span.Days}d ";
        if (span.Hours >= 1) text += $"{span.Hours}h ";
        if (span.Minutes >= 1) text += $"{span.Minutes}m ";
        if (seconds > 0) text += seconds.ToString("G7", CultureInfo.InvariantCulture) + "s";
        return text.TrimEnd();
    }

    /// <summary>"93784.5s".</summary>
    public static string ToSecondsString(TimeDelta value) =>
        value.Span.TotalSeconds.ToString("G15", CultureInfo.InvariantCulture) + "s";

    /// <summary>The milliseconds in the attribute "time", zero when there are none. A text such as "1h" is not read here.</summary>
    public TimeDelta Load(XmlNode node) => node.TryGetAttrValue(TimeAttribute, out long _) ? Zero.Load(TimeAttribute, node) : Zero;

    /// <summary>The duration in an attribute of that name, else this one.</summary>
    public TimeDelta Load(string name, XmlNode node) => node.GetAttrValue(name, this);

    public void Save(XmlElement element) => element.AddAttrValue(TimeAttribute, MsLong);

    public int CompareTo(TimeDelta other) => Span.CompareTo(other.Span);

    /// <summary>"(1500)": whole milliseconds.</summary>
    public override string ToString() => $"({MsLong})";

    public static TimeDelta operator +(TimeDelta left, TimeDelta right) => new(left.Span + right.Span);

    public static TimeDelta operator -(TimeDelta left, TimeDelta right) => new(left.Span - right.Span);

    public static TimeDelta operator *(TimeDelta value, float factor) => FromMsLong(checked((long)(value.MsLong * factor)));

    public static bool operator <(TimeDelta left, TimeDelta right) => left.Span < right.Span;

    public static bool operator >(TimeDelta left, TimeDelta right) => left.Span > right.Span;

    public static bool operator <=(TimeDelta left, TimeDelta right) => left.Span <= right.Span;

    public static bool operator >=(TimeDelta left, TimeDelta right) => left.Span >= right.Span;

    // The number that stands right before the first such letter; no letter, no part.
    private static bool TryGetPart(string text, char unit, out float number)
    {
        number = 0;
        int end = text.IndexOf(unit);
        if (end < 0) return true;
        int start = end;
        while (start > 0 && (char.IsDigit(text[start - 1]) || char.IsPunctuation(text[start - 1]))) start--;
        return float.TryParse(text.AsSpan(start, end - start), NumberStyles.Any, CultureInfo.InvariantCulture, out number);
    }
}
