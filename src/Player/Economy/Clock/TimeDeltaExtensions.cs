namespace Tillory.Common;

/// <summary>Durations as players read them.</summary>
public static class TimeDeltaExtensions
{
    /// <summary>"5:03": minutes and seconds, without the hours.</summary>
    public static string PrettyWithMinutes(this TimeDelta time) => $"{time.Span.Minutes}:{time.Span.Seconds:D2}";

    /// <summary>"1:05": hours and minutes, without the days.</summary>
    public static string PrettyHoursWithMinutes(this TimeDelta time) => $"{time.Span.Hours}:{time.Span.Minutes:D2}";

    /// <summary>"2:07": days and hours.</summary>
    public static string PrettyDaysWithHours(this TimeDelta time) => $"{time.Span.Days}:{time.Span.Hours:D2}";

    /// <summary>"1h 5m", "3m 20s": the two largest units, without one that is zero.</summary>
    public static string GetUnformattedPrettyTimeText(this TimeDelta time, LocaleController locale)
    {
        const string Text = "Common.TimeDelta.PrettyShort";
        int hours = (int)time.Span.TotalHours, minutes = time.Span.Minutes, seconds = time.Span.Seconds;
        return (hours, minutes, seconds) switch
        {
            (0, 0, _) => locale.TransFormat(Text + "Seconds", seconds),
            (0, _, 0) => locale.TransFormat(Text + "Minutes", minutes),
            (0, _, _) => locale.TransFormat(Text + "MinutesWithSeconds", minutes, seconds),
            (_, 0, _) => locale.TransFormat(Text + "Hours", hours),
            _ => locale.TransFormat(Text + "HoursWithMinutes", hours, minutes),
        };
    }
}
