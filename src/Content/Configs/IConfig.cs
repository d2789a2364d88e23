using System.Xml;

namespace QN.Configs;

/// <summary>A configuration record that comes as an XML document. It is created empty, with its defaults, and then filled.</summary>
public interface IConfig
{
    /// <summary>False when the data cannot be used. May run on a worker thread.</summary>
    bool Load(XmlNode root);
}
