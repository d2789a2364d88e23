/*
 * Checks the repeating CustomTimer and the conversion of dates to days, seconds and milliseconds
 * since 1970.
 */
namespace Tillory.Tests.Values;

public sealed class TimeTests
{
    [Fact]
    public void A_timer_fires_once_a_call_and_keeps_the_rest()
    {
        var timer = new CustomTimer(5);
        // The sums are 3, then 6, which fires and leaves 1, then 5, which fires because reaching
        // the period is enough.
        Assert.Equal([false, true, false], new[] { 3f, 3f, 4f }.Select(timer.Tick));

        timer.Reset();
        // Twelve seconds hold two periods, yet one call fires once and keeps 12 - 5 = 7 for the
        // next.
        Assert.True(timer.Tick(12));
        Assert.Equal(7, timer.Timer);
    }

    /// <summary>
    /// One millisecond before 1970 belongs to day -1 and second -1; cutting toward zero would give
    /// 0 for both.
    /// </summary>
    [Theory]
    [InlineData("1970-01-01", 0, 0)]
    [InlineData("1969-12-31 23:59:59.999", -1, -1)]
    [InlineData("2024-01-01 23:59:59", 19723, 1_704_153_599_000)]
    public void Dates_are_counted_from_1970_and_rounded_down(string date, int day, long milliseconds)
    {
        DateTime time = DateTime.Parse(date);

        Assert.Equal(day, TimeUtils.GetDateTimeDay(time));
        Assert.Equal(milliseconds, TimeUtils.ConvertToUnixMsTimestamp(time));
        Assert.Equal(Math.Floor(milliseconds / 1000.0), TimeUtils.ConvertToUnixTimestamp(time));
        Assert.Equal(time, TimeUtils.ConvertFromUnixMsTimestamp(milliseconds));
    }
}
