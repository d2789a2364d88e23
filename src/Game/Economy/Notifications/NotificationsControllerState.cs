/*
 * Keeps one switch, which is on until the player or a save turns it off.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>Whether this device may call the player back.</summary>
public sealed class NotificationsControllerState : XmlNodeSerializable<NotificationsControllerState>
{
    public bool IsNotificationsEnabled { get; set; } = true;

    public NotificationsControllerState Load(XmlNode node)
    {
        // The fallback matches the property's initial value, so a save without the attribute
        // behaves like a new game.
        IsNotificationsEnabled = node.GetAttrValue("notifications_enabled", true);
        return this;
    }

    public void Save(XmlElement element) => element.AddAttrValue("notifications_enabled", IsNotificationsEnabled);
}
