using System.Xml;

namespace Tillory.Core.State;

/// <summary>The record of a controller that does not look into it: what was loaded is saved again, to the last detail.</summary>
public sealed class KeptRecord : XmlNodeSerializable<KeptRecord>
{
    private XmlNode? _loaded;

    public KeptRecord Load(XmlNode node)
    {
        _loaded = node;
        return this;
    }

    public void Save(XmlElement element)
    {
        if (_loaded == null) return;
        foreach (XmlAttribute attribute in _loaded.Attributes!) element.SetAttribute(attribute.Name, attribute.Value);
        foreach (XmlNode child in _loaded.ChildNodes) element.AppendChild(element.OwnerDocument.ImportNode(child, deep: true));
    }
}
