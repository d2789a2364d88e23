using Tillory.Context;

namespace Tillory.Core.Controller;

/// <summary>Tells the player of what happens while the game is closed.</summary>
public sealed class NotificationsController(
    GameState owner, LocaleController locale, DefsController defs, LivesController lives, TimeController time, GamePauseWatcher pauseWatcher)
    : DeviceRecordController<NotificationsControllerState>(owner)
{
    public override string Name => "notifications";
}
