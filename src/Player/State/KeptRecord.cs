using System.Xml;

namespace Tillory.Core.State;

/// <summary>The record of a controller that knows little of it: what was loaded is saved again, to the last detail.</summary>
public sealed class KeptRecord : XmlNodeSerializable<KeptRecord>
{
    private XmlElement _kept = new XmlDocument().CreateElement("record");

    public KeptRecord Load(XmlNode node)
    {
        _kept = (XmlElement)node;
        return this;
    }

    public void Save(XmlElement element)
    {
        foreach (XmlAttribute attribute in _kept.Attributes) element.SetAttribute(attribute.Name, attribute.Value);
        foreach (XmlNode child in _kept.ChildNodes) element.AppendChild(element.OwnerDocument.ImportNode(child, deep: true));
    }

    /// <summary>Empty when there is none.</summary>
    public string Get(string child, string attribute) => _kept[child]?.GetAttribute(attribute) ?? "";

    public void Set(string child, string attribute, string value) => Child(child).SetAttribute(attribute, value);

    public void Set(string child, string attribute, DateTime value) => Child(child).AddAttrValue(attribute, value);

    private XmlElement Child(string name) => _kept[name] ?? (XmlElement)_kept.AppendChild(_kept.OwnerDocument.CreateElement(name))!;
}
