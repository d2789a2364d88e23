using System.Xml;
using QN.Utils.Xml;

namespace Tillory.Common;

/// <summary>A cell of the town.</summary>
public readonly record struct GridCoords(int X, int Y) : XmlNodeSerializable<GridCoords>
{
    public static readonly GridCoords Empty = new(int.MinValue, int.MinValue);

    public bool IsEmpty => this == Empty;

    public GridCoords Load(XmlNode node) => new(node.GetAttrValue("x", 0), node.GetAttrValue("y", 0));

    public void Save(XmlElement element)
    {
        element.AddAttrValue("x", X);
        element.AddAttrValue("y", Y);
    }
}
