/*
 * Carries one total of seconds to and from the total_time_in_game attribute; the read is given 0
 * as its default, so a new player's count starts there.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>How long the player has played.</summary>
public sealed class TimeInGameControllerState : XmlNodeSerializable<TimeInGameControllerState>
{
    /// <summary>Seconds.</summary>
    public float TotalTimeInGame { get; set; }

    public TimeInGameControllerState Load(XmlNode node)
    {
        TotalTimeInGame = node.GetAttrValue("total_time_in_game", 0f);
        return this;
    }

    public void Save(XmlElement element) => element.AddAttrValue("total_time_in_game", TotalTimeInGame);
}
