using System.Xml;

namespace QN.Utils.Xml;

/// <summary>A list or a dictionary: a child element for each item.</summary>
internal sealed class ItemsForm<TItems, TItem>(SavedAttribute mapping, Func<XmlNode, TItems> load, Action<XmlElement, TItems> save) : SavedForm<TItems>
    where TItems : ICollection<TItem>, new()
{
    public override bool TryLoad(XmlNode node, out TItems value)
    {
        value = [];
        if (mapping.In.Length == 0) value = load(node);
        else if (!mapping.InPieces) value = node.SelectFirstNode(mapping.In) is { } around ? load(around) : value;
        else
        {
            foreach (XmlNode piece in node.Children(mapping.In))
                foreach (TItem item in load(piece)) value.Add(item);
        }
        return true;
    }

    public override void Save(XmlElement element, TItems value) => save(mapping.In.Length == 0 ? element : element.AddChild(mapping.In), value);
}
