using System.Xml;
using System.Xml.Linq;

namespace Tillory.ContentBuilder;

/// <summary>The templates, scenes and data assets below assets/bundles and among the resources.</summary>
internal static class AuthoredFile
{
    private const string Folder = "bundles", Ending = ".xml";

    /// <summary>The bundles with their files. Of those among the resources not every one is authored.</summary>
    public static IEnumerable<BundlePart> Parts(string assetsFolder)
    {
        foreach (BundlePart folder in BundlePart.OnePerFolder(Path.Combine(assetsFolder, Folder), Ending)) yield return folder;
        IReadOnlyList<string> resources = BundlePart.FilesBelow(Path.Combine(assetsFolder, ResourceTextStep.Bundle), Ending);
        if (resources.Count > 0) yield return new BundlePart(ResourceTextStep.Bundle, resources);
    }

    /// <summary>The asset's name in its bundle.</summary>
    public static string NameOf(string file, string bundle, string assetsFolder)
    {
        string folder = bundle == ResourceTextStep.Bundle ? Path.Combine(assetsFolder, bundle) : Path.Combine(assetsFolder, Folder, bundle);
        return Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');
    }

    /// <summary>What a file holds; none when its root element is not that of an authored text.</summary>
    /// <exception cref="XmlException">The text is no XML.</exception>
    public static AssetKind? KindOf(string text) => XDocument.Parse(text).Root!.Name.LocalName switch
    {
        TemplateReader.Object or TemplateReader.Use => AssetKind.Template,
        TemplateReader.Scene => AssetKind.Scene,
        string name => AuthoredTypes.Find(name, typeof(Record)).Length > 0 ? AssetKind.Record : null,
    };
}
