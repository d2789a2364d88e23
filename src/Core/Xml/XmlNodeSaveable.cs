using System.Xml;

namespace QN.Utils.Xml;

/// <summary>A record that writes itself into an XML element.</summary>
public interface XmlNodeSaveable<T>
{
    void Save(XmlElement element);
}
