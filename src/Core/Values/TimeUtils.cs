/*
 * Converts between dates and whole days, seconds or milliseconds, counting from the date that
 * GetOriginTime gives.
 */
namespace QN.Utils;

/// <summary>Dates as counts since 1970-01-01. Dates carry no time zone: pass UTC.</summary>
public static class TimeUtils
{
    /// <summary>
    /// Its Kind is Unspecified, and so is that of dates converted from a timestamp.
    /// </summary>
    public static DateTime GetOriginTime() => new(1970, 1, 1);

    public static int GetDateTimeDay(DateTime date) => (int)Floor(date, TimeSpan.TicksPerDay);

    public static DateTime ConvertFromUnixTimestamp(long seconds) => GetOriginTime().AddSeconds(seconds);

    public static DateTime ConvertFromUnixMsTimestamp(long milliseconds) => GetOriginTime().AddMilliseconds(milliseconds);

    public static long ConvertToUnixTimestamp(DateTime date) => Floor(date, TimeSpan.TicksPerSecond);

    public static long ConvertToUnixMsTimestamp(DateTime date) => Floor(date, TimeSpan.TicksPerMillisecond);

    public static float FromHoursToMinutes(float hours) => hours * 60;

    /// <summary>
    /// Division cuts towards zero, so a negative rest takes one more off: half a second before 1970
    /// is second -1, not 0.
    /// </summary>
    private static long Floor(DateTime date, long ticksPerUnit)
    {
        (long whole, long rest) = Math.DivRem((date - GetOriginTime()).Ticks, ticksPerUnit);
        return rest < 0 ? whole - 1 : whole;
    }
}
