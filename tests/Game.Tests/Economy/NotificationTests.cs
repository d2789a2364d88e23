namespace Tillory.Tests.Economy;

public sealed class NotificationTests : EconomyTest
{
    public NotificationTests()
    {
        IEnumerable<string> texts = new[] { "LivesIncomeSmall", "LivesIncomeBig_3", "LetsPlay", "StrikeEvent" }
            .Select(static name => $"<text name='Notifications.{name}.Title' text='{name}'/><text name='Notifications.{name}.Message' text='{{0}}'/>");
        EmbedGame(Lives + "<notifications min_time_local_hours='9' max_time_local_hours='21' lives_small_trigger='2' lives_big_trigger='4'/>",
            feature: FeatureNames.Notifications, more: ("Configs/Locales/LocaleConfig_Russian", $"<root>{string.Concat(texts)}</root>"));
    }

    [Theory]
    // Lives are spent at this time of the day, and ten minutes later the player leaves.
    [InlineData("12:00", 4, "LivesIncomeSmall 04 12:40, LetsPlay 05 12:40")]
    [InlineData("12:00", 2, "LivesIncomeBig_3 04 13:10, LetsPlay 05 13:10")]
    [InlineData("21:00", 4, "LivesIncomeSmall 04 21:40, LetsPlay 05 21:40")]
    [InlineData("23:30", 4, "LivesIncomeSmall 05 09:10, LetsPlay 06 09:10")]
    public void Whoever_leaves_is_told_when_lives_are_back_but_not_at_night(string time, int spent, string expected)
    {
        Clock.Now = Noon.Date + TimeSpan.Parse(time);
        GameState state = OpenInRussian();
        state.LivesController.TrySubLives(spent);
        Pass(TimeSpan.FromMinutes(10));
        Assert.Equal("", Scheduled(state));
        App.SetPaused(true);
        Assert.Equal(expected, Scheduled(state));
        App.SetPaused(false);
        Assert.Equal("", Scheduled(state));

        state.NotificationsController.SetNotificationsState(false);
        state.LivesController.TrySubLives(1);
        App.SetPaused(true);
        Assert.Equal("", Scheduled(state));
        Assert.False(Open().NotificationsController.IsNotificationsEnabled);
    }

    [Fact]
    public void Each_variant_is_scheduled_once_and_hours_that_allow_nothing_delay_nothing()
    {
        EmbedGame("<notifications min_time_local_hours='20' max_time_local_hours='8'/>", more:
            ("Configs/Locales/LocaleConfig_Russian",
                "<root><text name='Notifications.StrikeEvent.Title' text='Event'/><text name='Notifications.StrikeEvent.Message' text='{0} levels'/></root>"));
        GameState state = OpenInRussian();
        NotificationsController notifications = state.NotificationsController;
        foreach ((int variant, int levels) in new[] { (0, 5), (1, 7), (1, 8) })
            notifications.ScheduleNotificationWithSleepZoneFormat(NotificationType.StrikeEvent, TimeSpan.FromHours(1), variant, levels);
        notifications.ScheduleNotificationWithSleepZoneFormat(NotificationType.LetsPlay, TimeSpan.Zero, 0);
        Assert.Equal([(9000, "5 levels"), (9001, "8 levels")],
            ((RecordedNotifications)notifications.Service).Scheduled.Select(static item => (item.Notification.Id, item.Notification.Message)));
        Assert.Equal("Event 04 13:00, Event 04 13:00", Scheduled(state));
        Assert.Contains("LetsPlay", Assert.Single(Log.Records).Text);
    }

    private GameState OpenInRussian()
    {
        GameState state = Open();
        state.LocaleController.CurrentLocale = SystemLanguage.Russian;
        return state;
    }

    private static string Scheduled(GameState state) =>
        string.Join(", ",
            ((RecordedNotifications)state.NotificationsController.Service).Scheduled.Select(static item => $"{item.Notification.Title} {item.Time:dd HH:mm}"));
}
