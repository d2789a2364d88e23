using System.Text;
using System.Xml;

namespace Tillory.ContentBuilder;

/// <summary>Texts below assets/resources: the game asks for them by path without ending, "Configs/Main/DefsConfig".</summary>
public sealed class ResourceTextStep : IBuildStep
{
    public const string Bundle = "resources";

    public IEnumerable<BundlePart> Parts(string assetsFolder)
    {
        IReadOnlyList<string> files = BundlePart.FilesBelow(Path.Combine(assetsFolder, Bundle), ".xml", ".xsd", ".json", ".txt");
        return files.Count > 0 ? [new BundlePart(Bundle, files)] : [];
    }

    public void Build(BundlePart part, PartBuild build)
    {
        foreach (string file in part.Files)
        {
            string text = File.ReadAllText(file);
            if (!file.EndsWith(".xml", StringComparison.OrdinalIgnoreCase) || IsPlainXml(file, text, build.Problems))
                build.Add(AssetKind.Text, NameOf(file, build.AssetsFolder), Encoding.UTF8.GetBytes(text));
        }
    }

    public static string NameOf(string file, string assetsFolder) =>
        Path.ChangeExtension(Path.GetRelativePath(Path.Combine(assetsFolder, Bundle), file), null).Replace('\\', '/');

    /// <summary>False for a template or the like, which <see cref="AuthoredStep"/> packs.</summary>
    private static bool IsPlainXml(string file, string text, Problems problems)
    {
        try
        {
            return AuthoredFile.KindOf(text) == null;
        }
        catch (XmlException error)
        {
            problems.Unreadable(file, error);
            return true;
        }
    }
}
