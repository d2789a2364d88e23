using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>Where the player was asked for a rating.</summary>
public sealed class RateMeControllerState : XmlNodeSerializable<RateMeControllerState>
{
    /// <summary>The player does not want to be asked again.</summary>
    public bool IsStopped { get; set; }

    /// <summary>Everything that the player has passed already counts as asked. For one load.</summary>
    public bool Skip { get; set; }

    public List<string> ShownIds { get; private set; } = [];

    public RateMeControllerState Load(XmlNode node)
    {
        IsStopped = node.GetAttrValue("stop", false);
        Skip = node.GetAttrValue("skip", false);
        ShownIds = node.LoadNodeList("shown", "id");
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("stop", IsStopped);
        element.AddAttrValue("skip", Skip);
        element.SaveNodeList("shown", "id", ShownIds);
    }
}
