using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>What this game knows of its copy in the cloud.</summary>
public sealed class PlayerStateControllerState : XmlNodeSerializable<PlayerStateControllerState>
{
    /// <summary>The version last exchanged; -1 for none.</summary>
    public int LastUpdatedVersion { get; set; } = -1;

    /// <summary>The reward for the first login was given.</summary>
    public bool LoginRewardReceived { get; set; }

    public PlayerStateControllerState Load(XmlNode node)
    {
        LastUpdatedVersion = node.GetAttrValue("last_updated_version", LastUpdatedVersion);
        LoginRewardReceived = node.GetAttrValue("login_reward_received", false);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("last_updated_version", LastUpdatedVersion);
        element.AddAttrValue("login_reward_received", LoginRewardReceived);
    }
}
