using System.Xml;

namespace QN.Utils.Xml;

/// <summary>A list or a dictionary: a child element for each item.</summary>
internal class ItemsForm<TItems, TItem>(Func<XmlNode, SavedAttribute, TItems> load, Action<XmlElement, SavedAttribute, TItems> save) : SavedForm<TItems>
    where TItems : ICollection<TItem>, new()
{
    public override bool TryLoad(XmlNode node, SavedAttribute saved, out TItems value)
    {
        if (saved.InPieces) value = LoadPieces(node, saved);
        else if (saved.In.Length == 0) value = load(node, saved);
        else value = node.SelectFirstNode(saved.In) is { } around ? load(around, saved) : [];
        return true;
    }

    public override void Save(XmlElement element, SavedAttribute saved, TItems value) =>
        save(saved.In.Length == 0 ? element : element.AddChild(saved.In), saved, value);

    private TItems LoadPieces(XmlNode node, SavedAttribute saved)
    {
        TItems all = [];
        foreach (XmlNode piece in node.Children(saved.In))
            foreach (TItem item in load(piece, saved)) all.Add(item);
        return all;
    }
}
