using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>What the player has of a building material.</summary>
public sealed class CollectibleState(CollectibleType type) : XmlNodeSerializable<CollectibleState>
{
    public CollectibleType CollectibleType { get; } = type;
    public int Amount { get; set; }

    /// <summary>What every player begins with was given.</summary>
    public bool InitialGiven { get; set; }

    public CollectibleState Load(XmlNode node)
    {
        Amount = node.GetAttrValue("amount", 0);
        InitialGiven = node.GetAttrValue("initial_given", false);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("amount", Amount);
        element.AddAttrValue("initial_given", InitialGiven);
    }
}
