using System.Xml;

namespace QN.Utils.Xml;

/// <summary>A record that fills itself from the attributes and children of an XML node.</summary>
public interface XmlNodeLoadable<T>
{
    /// <summary>Answers the filled record, as a rule the record itself.</summary>
    T Load(XmlNode node);
}
