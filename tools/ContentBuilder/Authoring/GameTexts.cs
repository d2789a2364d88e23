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

    public static IEnumerable<XElement> In(XElement root) => root.Descendants().Where(static element => element.Attribute("text") != null);

    /// <summary>The names from the outside in.</summary>
    public static string IdOf(XElement text) =>
        string.Join('.', text.AncestorsAndSelf().Select(static element => (string?)element.Attribute("name")).OfType<string>().Reverse());

    /// <summary>None when a file cannot be read: then nobody can say which text is missing.</summary>
    public static IReadOnlyCollection<string> ReadIds(string assetsFolder)
    {
        var ids = new HashSet<string>();
        foreach (string file in Files(assetsFolder))
        {
            try
            {
                ids.UnionWith(In(XElement.Load(file)).Select(IdOf));
            }
            catch (XmlException)
            {
                // Whoever packs the texts reports it.
                return [];
            }
        }
        return ids;
    }
}
