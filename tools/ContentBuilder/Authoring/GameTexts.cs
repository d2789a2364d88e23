using System.Xml;
using System.Xml.Linq;

namespace Tillory.ContentBuilder;

/// <summary>The texts of the game in its own language; assets/texts/English/README.md describes them.</summary>
public static class GameTexts
{
    public const string English = nameof(SystemLanguage.English);

    public static IReadOnlyList<string> Files(string assetsFolder) => BundlePart.FilesBelow(Path.Combine(assetsFolder, "texts", English), ".xml");

    public static IEnumerable<string> Languages(string assetsFolder) =>
        BundlePart.OnePerFolder(Path.Combine(assetsFolder, "texts"), ".xml").Select(static folder => folder.Bundle);

    /// <summary>An empty text is none: the game reads it so, and programs for translators write it for what is still to come.</summary>
    public static IEnumerable<XElement> In(XElement root) => root.Descendants().Where(static element => element.Attribute("text") is { Value.Length: > 0 });

    /// <summary>The names from the outside in.</summary>
    public static string IdOf(XElement text) =>
        string.Join('.', text.AncestorsAndSelf().Select(static element => (string?)element.Attribute("name")).OfType<string>().Reverse());

    public static XElement Write(string id, string words) => new("text", new XAttribute("name", id), new XAttribute("text", words));

    /// <inheritdoc cref="Read"/>
    public static IReadOnlyCollection<string> ReadIds(string assetsFolder) => Read(assetsFolder).Keys;

    /// <summary>All English texts by their ids. None when a file cannot be read: then nobody can say which text is missing.</summary>
    public static Dictionary<string, string> Read(string assetsFolder)
    {
        Dictionary<string, string> texts = [];
        foreach (string file in Files(assetsFolder))
        {
            try
            {
                foreach (XElement text in In(XElement.Load(file))) texts[IdOf(text)] = text.Attribute("text")!.Value;
            }
            catch (XmlException)
            {
                // Whoever packs the texts reports it.
                return [];
            }
        }
        return texts;
    }
}
