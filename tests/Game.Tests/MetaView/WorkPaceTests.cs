namespace Tillory.Tests.MetaView;

/// <summary>How the steps of a workshop fit the time that a product takes.</summary>
public sealed class WorkPaceTests
{
    [Theory]
    [InlineData(10, 2, 3, 5, 1)]
    [InlineData(4, 2, 3, 0, 1.25)]
    [InlineData(5, 2, 3, 0, 1)]
    public void Work_lasts_as_long_as_there_is_time_for_it(float time, float begin, float end, float work, float speed) =>
        AssertPace(new WorkPace(begin, work, speed), WorkPace.Fit(time, begin, end));

    [Theory]
    [InlineData(10, 6, .8)]
    [InlineData(5, 3, 1)]
    [InlineData(4, 3, 1.25)]
    [InlineData(11, 6, .727)]
    public void Work_is_not_broken_off_in_the_middle_of_a_pass(float time, float work, float speed) =>
        AssertPace(new WorkPace(1, work, speed), WorkPace.FitPasses(time, begin: 1, pass: 3, end: 1));

    /// <summary>The pig wants to sleep for 4 seconds, eat for 10, drink for 5 and idle for 3. It walks for 10.</summary>
    [Theory]
    [InlineData(40, "4 10 5 11", 1)]
    [InlineData(25, "3 6 3 3", 1)]
    [InlineData(8, "1.2 2.4 1.2 1.2", 2)]
    public void The_pig_has_a_day_of_any_length(float time, string stays, float speed)
    {
        PigDay day = PigDay.Fit(time, walks: 10, new PigDay(4, 10, 5, 3, 1));
        Assert.Equal(stays, FormattableString.Invariant($"{day.Sleep} {day.Eat} {day.Drink} {day.Idle}"));
        Assert.Equal(speed, day.Speed, .001f);
    }

    private static void AssertPace(WorkPace expected, WorkPace pace)
    {
        Assert.Equal(expected.Begin, pace.Begin, .001f);
        Assert.Equal(expected.Work, pace.Work, .001f);
        Assert.Equal(expected.Speed, pace.Speed, .001f);
    }
}
