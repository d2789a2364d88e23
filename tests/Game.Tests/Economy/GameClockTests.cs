namespace Tillory.Tests.Economy;

public sealed class GameClockTests : EconomyTest
{
    [Fact]
    public void The_time_stands_still_for_a_frame_and_can_be_moved_for_tests()
    {
        TimeController time = Open().TimeController;
        Clock.Now += TimeSpan.FromHours(1);
        Assert.Equal(Noon, time.InterpolatedTime);
        Step();
        Assert.Equal(Noon.AddHours(1), time.InterpolatedTime);

        time.CheatAddDays(2);
        time.CheatAddMinutes(-1);
        time = Open().TimeController;
        Assert.Equal(Noon.AddHours(49).AddMinutes(-1), time.InterpolatedTime);
        Assert.Equal((time.InterpolatedTime, Noon.AddHours(1)), (time.ServerTime, time.CleanInterpolatedTime));
    }

    [Theory]
    [InlineData("05:30", 6)]
    [InlineData("04:30", 4)]
    [InlineData("-03:30", -4)]
    [InlineData("-11:00", -11)]
    public void The_players_day_begins_at_their_midnight(string offset, int hours)
    {
        Clock.Offset = TimeSpan.Parse(offset);
        Clock.Now = Noon.Date.AddHours(hours > 0 ? 24 - hours : -hours);
        TimeController time = Open().TimeController;
        Assert.Equal((hours, TimeSpan.Zero), (TimeController.TimeZoneHoursOffset, time.TimeZoneTime.TimeOfDay));
        Assert.Equal(hours > 0 ? 1 : 0, time.TimeZoneInterpolatedDay - time.InterpolatedDay);
        Pass(TimeSpan.FromSeconds(-1));
        Assert.Equal(hours > 0 ? 0 : -1, time.TimeZoneInterpolatedDay - time.InterpolatedDay);
    }

    [Fact]
    public void Once_a_server_has_told_the_time_the_players_clock_no_longer_counts()
    {
        using var server = new CloudSettings("http://127.0.0.1:1");
        GameState state = Open();
        TimeController time = state.TimeController;
        double seconds = 100;
        Time.RealClock = () => seconds;
        LogIn(Noon.AddDays(-1));
        seconds += 60;
        Pass(TimeSpan.FromDays(7));
        LogIn(null);
        Step();
        LogIn(DateTime.MaxValue);
        Step(frames: 2);
        Assert.Equal((Noon.AddDays(-1).AddMinutes(1), Noon.AddDays(-1), true), (time.InterpolatedTime, time.ServerTime, time.IsAvailable));

        // A saved game from another machine does not bring its old time along.
        state.Save();
        state.Reload();
        Assert.Equal(Noon.AddDays(-1).AddMinutes(1), time.InterpolatedTime);
    }

    [Fact]
    public void Time_in_the_game_is_counted_in_steps_and_kept_when_the_player_leaves()
    {
        Open();
        Step(1, 31);
        World.Quit();
        Assert.Equal(30, Open().TimeInGameController.TotalTimeInGame);
    }
}
