using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Tillory.ContentBuilder;

/// <summary>Packs templates, scenes and data assets as they are written. <see cref="AuthoredCheckStep"/> reads them when all assets are there.</summary>
public sealed class AuthoredStep : IBuildStep
{
    public string Version => AuthoredClasses.Version;

    public IEnumerable<BundlePart> Parts(string assetsFolder) => AuthoredFile.Parts(assetsFolder);

    public void Build(BundlePart part, PartBuild build)
    {
        foreach (string file in part.Files)
        {
            string text = File.ReadAllText(file), name = AuthoredFile.NameOf(file, part.Bundle, build.AssetsFolder);
            try
            {
                if (AuthoredFile.KindOf(text) is { } kind) build.Add(kind, name, Encoding.UTF8.GetBytes(text));
                else if (part.Bundle != ResourceTextStep.Bundle) ReportRoot(file, text, build);
            }
            catch (XmlException error)
            {
                build.Problems.Unreadable(file, error);
                // Nobody can tell which it was to be.
                foreach (AssetKind kind in new[] { AssetKind.Template, AssetKind.Scene, AssetKind.Record }) build.AddFaulty(kind, name);
            }
        }
    }

    private static void ReportRoot(string file, string text, PartBuild build)
    {
        XElement root = XDocument.Parse(text, LoadOptions.SetLineInfo).Root!;
        string name = root.Name.LocalName;
        build.Problems.Unknown(file, ((IXmlLineInfo)root).LineNumber, $"there is no data asset \"{name}\"", name,
            [TemplateReader.Object, TemplateReader.Use, TemplateReader.Scene, .. AuthoredTypes.NamesFor(typeof(Record))]);
    }
}
