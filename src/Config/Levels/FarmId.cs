/*
 * Holds a farm's name as a value and carries it to and from the "farm" attribute of an XML node,
 * with an optional prefix.
 */
using System.Xml;

namespace Tillory.Common;

/// <summary>Names a farm: a kitchen with its levels.</summary>
public sealed record FarmId(string FarmName) : XmlNodeSerializable<FarmId>
{
    public string FarmName { get; private set; } = FarmName;

    public bool IsValid => FarmName.Length > 0;

    public static FarmId Empty => new("");

    public FarmId Load(XmlNode node) => Load(node, "");

    /// <summary>
    /// Overwrites this instance and returns it, so other holders of the id see the change; without
    /// the attribute the id becomes invalid.
    /// </summary>
    public FarmId Load(XmlNode node, string prefix)
    {
        FarmName = node.GetAttrValue(prefix + "farm", "");
        return this;
    }

    public void Save(XmlElement element) => Save(element, "");

    public void Save(XmlElement element, string prefix) => element.AddAttrValue(prefix + "farm", FarmName);

    public override string ToString() => IsValid ? FarmName : "Unknown";
}
