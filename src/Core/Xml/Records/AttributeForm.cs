using System.Xml;

namespace QN.Utils.Xml;

/// <summary>A value in an attribute.</summary>
internal sealed class AttributeForm<TValue>(string name, AttributeForm<TValue>.Reader read, Action<XmlElement, string, TValue> write) : SavedForm<TValue>
{
    public delegate bool Reader(XmlNode node, string name, out TValue value);

    public override bool TryLoad(XmlNode node, out TValue value) => read(node, name, out value);

    public override void Save(XmlElement element, TValue value) => write(element, name, value);
}
