using System.Xml;

namespace QN.Utils.Xml;

/// <summary>A record in a child element, or without a name right in the element around it. Null is not written.</summary>
internal sealed class RecordForm<TRecord>(string name) : SavedForm<TRecord?> where TRecord : XmlNodeSerializable<TRecord>, new()
{
    public override bool TryLoad(XmlNode node, out TRecord? value)
    {
        XmlNode? own = name.Length == 0 ? node : node.SelectFirstNode(name);
        value = own == null ? default : new TRecord().Load(own);
        return own != null;
    }

    public override void Save(XmlElement element, TRecord? value) => value?.Save(name.Length == 0 ? element : element.AddChild(name));
}
