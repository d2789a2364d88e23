/*
 * Holds one achievement's completed flag and progress count and carries them to and from XML
 * attributes; the type comes from the constructor alone, so Load leaves it as it is and Save does
 * not write it.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>How far the player is with an achievement.</summary>
public sealed class AchievementState(AchievementType type) : XmlNodeSerializable<AchievementState>
{
    public AchievementType Type { get; } = type;
    public bool IsCompleted { get; set; }
    public int Progress { get; set; }

    public AchievementState Load(XmlNode node)
    {
        IsCompleted = node.GetAttrValue("completed", false);
        Progress = node.GetAttrValue("progress", 0);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("completed", IsCompleted);
        element.AddAttrValue("progress", Progress);
    }
}
