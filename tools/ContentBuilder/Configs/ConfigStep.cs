using System.Text;
using System.Xml;
using System.Xml.Linq;
using Tillory.Core.Common;
using Tillory.Engine;

namespace Tillory.ContentBuilder.Configs;

/// <summary>
/// The game's configs: assets/configs/PACK/CLASS[_VARIANT].xml and assets/configs/Schemas/CLASS.xsd. The texts of each language become a config
/// too, LocaleConfig_LANGUAGE. All are checked with the game's own reader. They come with the game, and <see cref="ConfigPacks"/> makes the
/// archives that a content server offers.
/// </summary>
public sealed class ConfigStep : IBuildStep
{
    private const string SchemaFolder = "Schemas";

    public string Version => typeof(ConfigPack).Module.ModuleVersionId.ToString();

    public IEnumerable<BundlePart> Parts(string assetsFolder)
    {
        string[] files = [.. BundlePart.FilesBelow(Path.Combine(assetsFolder, "configs"), ".xml", ".xsd"), .. BundlePart.FilesBelow(Path.Combine(assetsFolder, "texts"), ".xml")];
        return files.Length > 0 ? [new BundlePart(ResourceTextStep.Bundle, files)] : [];
    }

    public void Build(BundlePart part, PartBuild build)
    {
        using var checker = new ConfigChecker(build.Problems);
        string configs = Path.Combine(build.AssetsFolder, "configs"), texts = Path.Combine(build.AssetsFolder, "texts");
        foreach (string file in part.Files.Where(file => file.StartsWith(configs, StringComparison.Ordinal))) Add(file, Path.GetFileName(Path.GetDirectoryName(file)!), build, checker);
        foreach (IGrouping<string, string> language in part.Files.Where(file => file.StartsWith(texts, StringComparison.Ordinal)).GroupBy(file => Path.GetRelativePath(texts, file).Split('/', '\\')[0]))
            AddText($"Configs/{ConfigPack.Locales}/LocaleConfig_{language.Key}", Merge(language, build.Problems).ToString(SaveOptions.DisableFormatting), build);
    }

    private static void Add(string file, string folder, PartBuild build, ConfigChecker checker)
    {
        string name = Path.GetFileNameWithoutExtension(file), text = File.ReadAllText(file);
        if (folder == SchemaFolder)
        {
            AddText($"ConfigSchemas/{name}", text, build);
            return;
        }
        if (!Enum.TryParse(folder, out ConfigPack _)) build.Problems.Unknown(file, 0, $"there is no config pack \"{folder}\"", folder, Enum.GetNames<ConfigPack>());
        checker.Check(file, text);
        AddText($"Configs/{folder}/{name}", text, build);
    }

    private static void AddText(string name, string text, PartBuild build) => build.Add(AssetKind.Text, name, Encoding.UTF8.GetBytes(text));

    /// <summary>An id may come from any file, but only from one.</summary>
    private static XElement Merge(IEnumerable<string> files, Problems problems)
    {
        var merged = new XElement("root");
        var ids = new HashSet<string>();
        foreach (string file in files)
        {
            try
            {
                XElement root = XElement.Load(file, LoadOptions.SetLineInfo);
                foreach (XElement text in root.Descendants().Where(static element => element.Attribute("text") != null))
                    if (!ids.Add(GameTexts.IdOf(text))) problems.Add(file, ((IXmlLineInfo)text).LineNumber, $"there is another text \"{GameTexts.IdOf(text)}\"");
                merged.Add(root.Elements());
            }
            catch (XmlException error)
            {
                problems.Add(file, error.LineNumber, error.Message);
            }
        }
        return merged;
    }
}
