using System.Collections;
using System.Xml;

namespace QN.Utils.Xml;

/// <summary>A list or a dictionary: a child element for each item.</summary>
internal class ItemsForm<TItems, TItem>(Func<XmlNode, SavedAttribute, TItems> load, Action<XmlElement, SavedAttribute, TItems> save) : SavedForm<TItems>
    where TItems : ICollection<TItem>, new()
{
    public override bool TryLoad(XmlNode node, SavedAttribute saved, out TItems value)
    {
        if (saved.InPieces) value = LoadPieces(node, saved);
        else if (saved.In.Length == 0) value = LoadNamed(node, saved);
        else value = node.SelectFirstNode(saved.In) is { } around ? LoadNamed(around, saved) : [];
        return true;
    }

    public override void Save(XmlElement element, SavedAttribute saved, TItems value) =>
        save(saved.In.Length == 0 ? element : element.AddChild(saved.In), saved, value);

    private TItems LoadPieces(XmlNode node, SavedAttribute saved)
    {
        TItems all = [];
        foreach (XmlNode piece in node.Children(saved.In))
            foreach (TItem item in LoadNamed(piece, saved)) all.Add(item);
        return all;
    }

    // Without its key, or its text in a list of texts, an item cannot be loaded. It goes alone, and not with the whole saved game.
    private TItems LoadNamed(XmlNode node, SavedAttribute saved)
    {
        string? key = typeof(TItem) == typeof(string) ? saved.Item : typeof(IDictionary).IsAssignableFrom(typeof(TItems)) ? "name" : null;
        if (key == null || node.Children(saved.Name).All(HasName)) return load(node, saved);
        XmlNode named = node.CloneNode(true);
        foreach (XmlNode nameless in named.Children(saved.Name).Where(item => !HasName(item)).ToArray())
        {
            Log.TraceErrorFormat(LogTag.Xml, "An entry '{0}' of '{1}' has no name and is not loaded.", saved.Name, node.Name);
            named.RemoveChild(nameless);
        }
        return load(named, saved);

        bool HasName(XmlNode item) => item.GetAttrValue(key, "").Length > 0;
    }
}
