namespace Tillory.Core.Controller;

/// <summary>
/// Tells the player of what happens while the game is closed. Notifications are scheduled when the game goes to the background and taken back when it returns.
/// </summary>
public sealed class NotificationsController(
    ISavedGame owner, LocaleController locale, DefsController defs, LivesController lives, TimeController time, GamePauseWatcher pauseWatcher)
    : DeviceRecordController<NotificationsControllerState>(owner)
{
    private const int HoursOfADay = 24;

    /// <summary>What there would be to tell if the player left now, and how long after.</summary>
    private readonly Dictionary<NotificationType, TimeSpan> _due = [];

    public override string Name => "notifications";

    public INotificationsController Service { get; set; } = new RecordedNotifications();

    public bool IsNotificationsPermitted => Service.IsNotificationsPermitted;

    /// <summary>The player wants them, here and in the device's settings.</summary>
    public bool IsNotificationsLocallyEnabled => Saved.IsNotificationsEnabled && IsNotificationsPermitted;

    public bool IsNotificationsEnabled => defs.GetFeature(FeatureNames.Notifications) && IsNotificationsLocallyEnabled;

    public override void Init()
    {
        Listen(lives.OnLivesChanged, OnLivesChanged);
        Listen(pauseWatcher.OnPause, OnPause);
    }

    public void SetNotificationsState(bool isEnabled)
    {
        Saved.IsNotificationsEnabled = isEnabled;
        Owner.SaveLocalOnly();
        if (!isEnabled) Service.CancelAllScheduledNotifications();
    }

    /// <summary>Nobody is woken up: what would come at night comes in the morning.</summary>
    /// <param name="variant">Notifications of one type are apart when their variants are.</param>
    /// <param name="arguments">For the message.</param>
    public void ScheduleNotificationWithSleepZoneFormat(NotificationType type, TimeSpan delay, int variant, params object[] arguments)
    {
        if (Notification.Create(type, variant, locale, arguments) is not { } notification) return;
        Cancel(type, variant);
        SafeCallWrapper.Call(() => Service.ScheduleNotification(AfterTheNight(time.TimeZoneTime + delay), notification), "ScheduleNotificationWithSleepZone");
    }

    /// <summary>For testers: comes in a moment, whatever the hour.</summary>
    public void SendTestNotification()
    {
        if (Notification.Create(NotificationType.TestNotification, 0, locale) is { } test) Service.ScheduleNotification(time.TimeZoneTime.AddSeconds(3), test);
    }

    private void OnLivesChanged(int count)
    {
        NotificationsInfo info = defs.NotificationsInfo;
        TimeSpan untilNext = lives.LivesDeliveryTimeLeft;
        if (count < info.LivesSmallTrigger) Expect(NotificationType.LivesIncomeSmall, NotificationType.LivesIncomeBig, untilNext);
        else if (count <= info.LivesBigTrigger)
            Expect(NotificationType.LivesIncomeBig, NotificationType.LivesIncomeSmall, untilNext + lives.AddLiveTime.Span * (lives.MaxLives - count - 1));
        else Forget(NotificationType.LivesIncomeBig, NotificationType.LivesIncomeSmall);
    }

    /// <summary>A day after the one that is due, the player is reminded once more.</summary>
    private void Expect(NotificationType type, NotificationType other, TimeSpan delay)
    {
        Forget(other);
        _due[type] = delay;
        _due[NotificationType.LetsPlay] = delay + TimeSpan.FromDays(1);
    }

    private void Forget(params ReadOnlySpan<NotificationType> types)
    {
        foreach (NotificationType type in types)
        {
            _due.Remove(type);
            Cancel(type, 0);
        }
    }

    private void OnPause(bool isPaused)
    {
        if (!isPaused)
        {
            Service.CancelAllScheduledNotifications();
            return;
        }
        if (IsNotificationsEnabled)
            foreach ((NotificationType type, TimeSpan delay) in _due) ScheduleNotificationWithSleepZoneFormat(type, delay, 0);
        _due.Clear();
    }

    private void Cancel(NotificationType type, int variant) =>
        SafeCallWrapper.Call(() => Service.CancelScheduledNotification(Notification.IdOf(type, variant)), "CancelScheduledNotificationByType");

    /// <summary>Where no hour is allowed, none is better than another.</summary>
    private DateTime AfterTheNight(DateTime due)
    {
        NotificationsInfo info = defs.NotificationsInfo;
        for (DateTime at = due; at < due.AddHours(HoursOfADay); at = at.AddHours(1))
            if (at.Hour >= info.MinNotificationHour && at.Hour <= info.MaxNotificationHour) return at;
        return due;
    }
}
