using System.Text;
using System.Xml;
using System.Xml.Linq;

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
        string[] files = [.. BundlePart.FilesBelow(Path.Combine(assetsFolder, "configs"), ".xml", ".xsd"),
            .. BundlePart.FilesBelow(Path.Combine(assetsFolder, "texts"), ".xml")];
        return files.Length > 0 ? [new BundlePart(ResourceTextStep.Bundle, files)] : [];
    }

    public void Build(BundlePart part, PartBuild build)
    {
        using var checker = new ConfigChecker(build.Problems);
        string configs = Path.Combine(build.AssetsFolder, "configs"), texts = Path.Combine(build.AssetsFolder, "texts");
        string[] configFiles = [.. part.Files.Where(file => file.StartsWith(configs, StringComparison.Ordinal))];
        foreach (string file in configFiles) Add(file, Path.GetFileName(Path.GetDirectoryName(file)!), build, checker);
        if (build.Problems.Errors == 0)
            CheckTogether([.. configFiles.Where(static file => file.EndsWith(".xml", StringComparison.Ordinal))],
                Path.Combine(configs, SchemaFolder), build.Problems);
        foreach (IGrouping<string, string> language in part.Files.Where(file => file.StartsWith(texts, StringComparison.Ordinal))
            .GroupBy(file => Path.GetRelativePath(texts, file).Split('/', '\\')[0]))
        {
            AddText($"Configs/{ConfigPack.Locales}/LocaleConfig_{language.Key}",
                Merge(language, build.Problems).ToString(SaveOptions.DisableFormatting), build);
        }
    }

    private static void CheckTogether(string[] files, string schemaFolder, Problems problems)
    {
        var schemas = new SchemaChecker(schemaFolder, problems);
        foreach (string file in files) schemas.Check(file);
        new ReferenceChecker(files, problems).Check();
        new FarmChecker(files, problems).Check();
        var groups = new TestGroupChecker(files, problems);
        foreach (string file in files.Where(static file => Path.GetFileNameWithoutExtension(file).Split('_')[0] == nameof(ABTestConfig))) groups.Check(file);
    }

    private static void Add(string file, string folder, PartBuild build, ConfigChecker checker)
    {
        string name = Path.GetFileNameWithoutExtension(file), text = File.ReadAllText(file);
        if (folder == SchemaFolder)
        {
            AddText($"ConfigSchemas/{name}", text, build);
            return;
        }
        if (!Enum.TryParse(folder, out ConfigPack _))
            build.Problems.Unknown(file, 0, $"there is no config pack \"{folder}\"", folder, Enum.GetNames<ConfigPack>());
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
                    if (!ids.Add(GameTexts.IdOf(text)))
                        problems.Add(file, ((IXmlLineInfo)text).LineNumber, $"there is another text \"{GameTexts.IdOf(text)}\"");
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
