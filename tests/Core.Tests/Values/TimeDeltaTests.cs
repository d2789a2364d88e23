/*
 * Checks TimeDelta, a duration held in whole milliseconds: how it is made from seconds, texts and
 * factors, shown in several formats, and kept in XML attributes. Making one from float seconds
 * rounds, while a factor or a TimeSpan cuts off the fraction, so the expected values differ by the
 * way in.
 */
using System.Xml;

namespace Tillory.Tests.Values;

public sealed class TimeDeltaTests
{
    /// <summary>
    /// Half a millisecond is rounded away from zero, on the negative side too.
    /// </summary>
    [Theory]
    [InlineData(0.0004f, 0)]
    [InlineData(0.0005f, 1)]
    [InlineData(-0.0005f, -1)]
    [InlineData(1.5f, 1500)]
    public void Seconds_are_rounded_to_milliseconds(float seconds, long milliseconds) =>
        Assert.Equal(milliseconds, TimeDelta.FromSec(seconds).MsLong);

    /// <summary>
    /// Parts are summed in whatever order they come: 86,400,000 + 7,200,000 + 180,000 + 4,500 gives
    /// 93,784,500. A failed parse, an overflow included, returns false and leaves zero; "no unit"
    /// is accepted as zero, so the returned flag must be checked and not the value.
    /// </summary>
    [Theory]
    [InlineData("1d 2h 3m 4.5s", 93_784_500)]
    [InlineData("90s", 90_000)]
    [InlineData("2h", 7_200_000)]
    [InlineData("4s 1m", 64_000)]
    [InlineData("-2m", -120_000)]
    [InlineData("soon", null)]
    [InlineData("no unit", 0)]
    [InlineData("10ms", null)]
    [InlineData("99999999999999999999d", null)]
    [InlineData("", null)]
    [InlineData(null, null)]
    public void Durations_are_read_from_texts(string? text, int? milliseconds)
    {
        Assert.Equal(milliseconds != null, TimeDelta.TryParse(text, out TimeDelta value));
        Assert.Equal(milliseconds ?? 0, value.MsLong);
    }

    /// <summary>
    /// The pretty form drops fractions and shows days from one full day on. The complex form leaves
    /// out parts that are zero, except for zero itself, and is empty for a negative duration; the
    /// seconds form keeps the sign.
    /// </summary>
    [Theory]
    [InlineData(0, "00:00:00", "0s", "0s")]
    [InlineData(1.25, "00:00:01", "1.25s", "1.25s")]
    [InlineData(61, "00:01:01", "1m 1s", "61s")]
    [InlineData(7200, "02:00:00", "2h", "7200s")]
    [InlineData(86399, "23:59:59", "23h 59m 59s", "86399s")]
    [InlineData(93907, "1:02:05:07", "1d 2h 5m 7s", "93907s")]
    [InlineData(-5, "00:00:-05", "", "-5s")]
    public void Durations_are_shown_and_written(double seconds, string pretty, string complex, string inSeconds)
    {
        TimeDelta value = TimeDelta.FromSpan(TimeSpan.FromSeconds(seconds));

        Assert.Equal((pretty, complex, inSeconds), (value.PrettyAuto, TimeDelta.ToComplexString(value), TimeDelta.ToSecondsString(value)));
    }

    [Fact]
    public void Hours_go_on_past_a_day_unless_days_are_asked_for()
    {
        TimeDelta value = TimeDelta.FromValues(1, 2, 5, 7);

        Assert.Equal(("26:05:07", "1:02:05:07"), (value.Pretty, value.PrettyWithDays));
    }

    [Fact]
    public void A_duration_times_a_factor_is_cut_to_milliseconds() =>
        Assert.Equal(3, (TimeDelta.FromMsLong(5) * 0.7f).MsLong);

    /// <summary>
    /// 1e15 seconds are 1e18 milliseconds, which a long could hold, so the accepted range is
    /// narrower than that of MsLong.
    /// </summary>
    [Theory]
    [InlineData(float.NaN)]
    [InlineData(float.PositiveInfinity)]
    [InlineData(1e15f)]
    public void What_is_no_duration_is_refused(float seconds) => Assert.Throws<OverflowException>(() => TimeDelta.FromSec(seconds));

    [Fact]
    public void A_duration_keeps_itself_in_an_element()
    {
        XmlElement element = new XmlDocument().CreateElement("timer");
        TimeDelta.FromSpan(TimeSpan.FromMilliseconds(1500.9)).Save(element);
        element.SetAttribute("rest", "2m");

        Assert.Equal("1500", element.GetAttribute("time"));
        // Without a name, Load reads plain milliseconds from "time"; with a name it reads a text
        // such as "2m". A missing attribute keeps the value Load was called on, but an unreadable
        // "time" gives zero.
        Assert.Equal(1500, default(TimeDelta).Load(element).MsLong);
        Assert.Equal(2, default(TimeDelta).Load("rest", element).Minutes);
        Assert.Equal(3, TimeDelta.FromSec(3).Load("missing", element).Sec);
        element.SetAttribute("time", "2m");
        Assert.True(TimeDelta.FromSec(3).Load(element).IsZero);
    }
}
