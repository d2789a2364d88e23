namespace Tillory.Core.Common;

/// <summary>Whoever can reach the player while the game is closed.</summary>
public interface INotificationsController
{
    /// <summary>The player has not forbidden it in the device's own settings.</summary>
    bool IsNotificationsPermitted { get; }

    /// <param name="time">In the player's own time zone.</param>
    void ScheduleNotification(DateTime time, Notification notification);

    void CancelScheduledNotification(int id);

    void CancelAllScheduledNotifications();
}
