using System.Xml;

namespace QN.Utils.Xml;

/// <summary>A record in a child element, or without a name right in the element around it. Null is not written.</summary>
internal sealed class RecordForm<TRecord> : SavedForm<TRecord?> where TRecord : XmlNodeSerializable<TRecord>, new()
{
    public override bool TryLoad(XmlNode node, SavedAttribute saved, out TRecord? value)
    {
        XmlNode? own = saved.Name.Length == 0 ? node : node.SelectFirstNode(saved.Name);
        value = own == null ? default : new TRecord().Load(own);
        return own != null;
    }

    public override void Save(XmlElement element, SavedAttribute saved, TRecord? value) =>
        value?.Save(saved.Name.Length == 0 ? element : element.AddChild(saved.Name));
}
