using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>What the clock must remember.</summary>
public sealed class TimeControllerState : XmlNodeSerializable<TimeControllerState>
{
    /// <summary>The latest time that a server told, carried on by our own clock.</summary>
    public DateTime LastServerTimeOnStart { get; set; }

    /// <summary>For testing: how far all times are moved.</summary>
    public TimeDelta TimeCheatOffset { get; set; }

    public TimeControllerState Load(XmlNode node)
    {
        LastServerTimeOnStart = node.GetAttrValue("last_server_time", DateTime.MinValue);
        TimeCheatOffset = node.GetAttrValue("time_cheat_offset", TimeDelta.Zero);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("last_server_time", LastServerTimeOnStart);
        element.AddAttrValue("time_cheat_offset", TimeCheatOffset);
    }
}
