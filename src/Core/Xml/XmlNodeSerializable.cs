using System.Xml;

namespace QN.Utils.Xml;

/// <summary>
/// A record that keeps itself in an XML element: every part of a saved game is one. Its properties say how, with <see cref="SavedAttribute"/>;
/// only a record with a form of its own brings a Load and a Save.
/// </summary>
public interface XmlNodeSerializable<T> : XmlNodeLoadable<T>, XmlNodeSaveable<T> where T : XmlNodeSerializable<T>
{
    T XmlNodeLoadable<T>.Load(XmlNode node)
    {
        var record = (T)this;
        record.OnLoading(node);
        SavedRecord<T>.Load(record, node);
        record.OnLoaded();
        return record;
    }

    void XmlNodeSaveable<T>.Save(XmlElement element) => SavedRecord<T>.Save((T)this, element);

    /// <summary>The moment to bring an old document into the form that the properties expect.</summary>
    void OnLoading(XmlNode node) { }

    /// <summary>All properties have their values: the moment to put right what old documents say in another way.</summary>
    void OnLoaded() { }
}
