using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>Whether the cat comes to the next level is decided once.</summary>
public sealed class FarmCatControllerState : XmlNodeSerializable<FarmCatControllerState>
{
    /// <summary>The level for which it was decided.</summary>
    public LevelId? NextLevelId { get; set; }

    public bool NextLevelHasCat { get; set; }

    public FarmCatControllerState Load(XmlNode node)
    {
        NextLevelId = LevelId.FromXmlNode(node);
        NextLevelHasCat = node.GetAttrValue("has_cat", false);
        return this;
    }

    public void Save(XmlElement element)
    {
        NextLevelId?.Save(element);
        element.AddAttrValue("has_cat", NextLevelHasCat);
    }
}
