namespace Tillory.Core.Controller.State;

/// <summary>Whether this device may call the player back.</summary>
public sealed class NotificationsControllerState : XmlNodeSerializable<NotificationsControllerState>
{
    [Saved("notifications_enabled")] public bool IsNotificationsEnabled { get; set; } = true;
}
