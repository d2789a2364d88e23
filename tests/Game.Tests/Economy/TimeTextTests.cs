namespace Tillory.Tests.Economy;

public class TimeTextTests : GameTest
{
    private readonly GameState _state;

    public TimeTextTests()
    {
        Embed(("Configs/Locales/LocaleConfig_English", """
            <root>
              <group name="Common">
                <group name="TimeDelta">
                  <text name="PrettyShortSeconds" text="{0}s"/>
                  <text name="PrettyShortMinutes" text="{0}m"/>
                  <text name="PrettyShortMinutesWithSeconds" text="{0}m {1}s"/>
                  <text name="PrettyShortHours" text="{0}h"/>
                  <text name="PrettyShortHoursWithMinutes" text="{0}h {1}m"/>
                  <text name="PrettyShortDays" text="{0}d"/>
                </group>
                <text name="UnlimitedLivesAmount" text="{0} {1}"/>
                <text name="UnlimitedLivesAmount_NoSpace" text="{0}{1}"/>
              </group>
            </root>
            """));
        _state = Start();
    }

    [Theory]
    [InlineData("0s", "0s")]
    [InlineData("59.9s", "59s")]
    [InlineData("3m", "3m")]
    [InlineData("3m 20s", "3m 20s")]
    [InlineData("2h 40s", "2h")]
    [InlineData("2h 5m", "2h 5m")]
    [InlineData("24h", "24h")]
    [InlineData("1d 12h 30m", "36h 30m")]
    public void A_duration_is_told_in_its_two_largest_units(string time, string expected) =>
        Assert.Equal(expected, Parse(time).GetUnformattedPrettyTimeText(_state.LocaleController));

    [Theory]
    [InlineData("48h", "2 d")]
    [InlineData("36h", "36 h")]
    [InlineData("2h 30m", "2 h")]
    [InlineData("3h 30m", "4 h")]
    [InlineData("45m", "45 m")]
    [InlineData("90s", "2 m")]
    [InlineData("30s", "0 m")]
    public void Unlimited_time_is_told_in_one_unit(string time, string expected)
    {
        Assert.Equal(expected, TimeDeltaStrHelper.GetUnlimitedTimeText(Parse(time), _state.LocaleController, noSeparator: false));
        Assert.Equal(expected.Replace(" ", ""), TimeDeltaStrHelper.GetUnlimitedTimeText(Parse(time), _state.LocaleController, noSeparator: true));
    }

    [Fact]
    public void Countdowns_show_two_units()
    {
        TimeDelta time = Parse("2d 1h 5m 3s");
        Assert.Equal(("5:03", "1:05", "2:01"), (time.PrettyWithMinutes(), time.PrettyHoursWithMinutes(), time.PrettyDaysWithHours()));
    }

    [Fact]
    public void Times_are_written_anew_once_a_second()
    {
        double now = 10.5;
        Time.RealClock = () => now;
        _ = TimerUpdater.Instance;
        Step();
        var ticks = new List<double>();
        for (int i = 0; i < 8; i++)
        {
            now += 0.25;
            Step();
            if (TimerUpdater.Instance.ShouldTick) ticks.Add(now);
        }
        Assert.Equal([11, 12], ticks);

        now += 60; // the machine slept
        Step();
        Assert.True(TimerUpdater.Instance.ShouldTick);
    }

    private static TimeDelta Parse(string text) => TimeDelta.TryParse(text, out TimeDelta time) ? time : throw new FormatException(text);
}
