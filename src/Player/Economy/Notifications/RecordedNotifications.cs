namespace Tillory.Core.Common;

/// <summary>For devices that cannot call the player back: only remembers what is due, for tests and tools.</summary>
public sealed class RecordedNotifications : INotificationsController
{
    private readonly Dictionary<int, (DateTime Time, Notification Notification)> _scheduled = [];

    public bool IsNotificationsPermitted => true;

    public IReadOnlyCollection<(DateTime Time, Notification Notification)> Scheduled => _scheduled.Values;

    public void ScheduleNotification(DateTime time, Notification notification) => _scheduled[notification.Id] = (time, notification);

    public void CancelScheduledNotification(int id) => _scheduled.Remove(id);

    public void CancelAllScheduledNotifications() => _scheduled.Clear();
}
