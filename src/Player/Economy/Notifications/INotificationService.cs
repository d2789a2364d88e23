namespace Tillory.Core.Common;

/// <summary>Whoever can reach the player while the game is closed.</summary>
public interface INotificationService
{
    /// <summary>The player has not forbidden it in the device's own settings.</summary>
    bool IsPermitted { get; }

    /// <param name="time">In the player's own time zone.</param>
    void Schedule(DateTime time, Notification notification);

    void Cancel(int id);

    void CancelAll();
}
