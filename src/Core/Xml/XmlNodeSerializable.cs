namespace QN.Utils.Xml;

/// <summary>A record that keeps itself in an XML element: every part of a saved game is one.</summary>
public interface XmlNodeSerializable<T> : XmlNodeLoadable<T>, XmlNodeSaveable<T>;
