using System.Xml;

namespace Tillory.Core.Config;

/// <summary>The texts of one language. A text's key is made of the names of all elements around it: "MainMenu.PlayWindow.Title".</summary>
public sealed class LocaleConfig : IConfig
{
    public Dictionary<string, string> Translations { get; } = [];

    public bool Load(XmlNode root)
    {
        foreach (XmlNode node in root.ChildNodes) LoadTransText(node, "");
        return true;
    }

    private void LoadTransText(XmlNode node, string prefix)
    {
        string name = node.GetAttrValue("name", ""), text = node.GetAttrValue("text", "");
        string key = prefix.Length == 0 ? name : $"{prefix}.{name}";
        if (text.Length > 0 && !Translations.TryAdd(key, text))
        {
            Log.TraceErrorFormat(FarmLogTag.Locale, "Duplicate entries in loc file for '{0}'", key);
            Translations[key] = text;
        }
        foreach (XmlNode child in node.ChildNodes) LoadTransText(child, key);
    }
}
