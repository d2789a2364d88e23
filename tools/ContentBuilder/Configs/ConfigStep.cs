using System.Text;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Tillory.ContentBuilder.Ads;

namespace Tillory.ContentBuilder.Configs;

/// <summary>
/// The game's configs: assets/configs/PACK/CLASS[_VARIANT].xml. The levels of a farm and the texts of each language become configs too,
/// FarmLevelsConfig_FARM and LocaleConfig_LANGUAGE. All are checked with the game's own reader. They come with the game, together with the schemas
/// by which it checks newer ones, and <see cref="ConfigPacks"/> makes the archives that a content server offers.
/// </summary>
/// <param name="withSchema">The classes of configs that have a schema. Others pass without.</param>
public sealed partial class ConfigStep(params IReadOnlyCollection<Type> withSchema) : IBuildStep
{
    public string Version => Sources.ProjectOf(typeof(ConfigPack));

    public IEnumerable<BundlePart> Parts(string assetsFolder)
    {
        string[] files = [.. BundlePart.FilesBelow(Path.Combine(assetsFolder, "configs"), ".xml"),
            .. BundlePart.FilesBelow(Path.Combine(assetsFolder, "levels"), ".txt"),
            .. BundlePart.FilesBelow(Path.Combine(assetsFolder, "texts"), ".xml"),
            .. BundlePart.FilesBelow(Path.Combine(assetsFolder, "bundles"), ".xml")
                .Where(static file => file.Contains("dialog_character_") || file.Contains(EventChecker.BuildingFolder)
                    || Kitchen.Concerns(file) || TownTemplates.Concerns(file))];
        return files.Length > 0 ? [new BundlePart(ResourceTextStep.Bundle, files)] : [];
    }

    public void Build(BundlePart part, PartBuild build)
    {
        ILookup<string, string> files = part.Files.ToLookup(file => Path.GetRelativePath(build.AssetsFolder, file).Split('/', '\\')[0]);
        ConfigFile[] configs = [.. files["configs"].Select(file => Read(file, build)).OfType<ConfigFile>()
            .Concat(files["levels"].Select(file => Path.GetFileName(file) == RoadTable.FileName
                ? new RoadTable(file, build.Problems).ToConfig()
                : new LevelTable(file, build.Problems).ToConfig()))
            .OrderBy(static config => $"{config.Pack}/{config.Name}", StringComparer.Ordinal)];
        new RepairMaterials(configs, build.Problems).Share();
        if (withSchema.Count > 0) AddSchema(OutlineMaker.BaseSchema, OutlineMaker.MakeBase(), build);
        foreach (Type config in withSchema) AddSchema(config.Name, OutlineMaker.Make(config), build);
        Add(configs, build);
        AddTexts(files["texts"], new RepairTexts(configs, build.Problems), build);
        if (build.Problems.Errors > 0) return;
        try
        {
            CheckTogether(configs, build.AssetsFolder, build.Problems);
        }
        catch (XmlException)
        {
            // One of the templates that belong to the configs is no XML. AuthoredStep tells which.
        }
    }

    /// <summary>None when the file is no XML. Then nobody knows its names, and nobody misses them.</summary>
    private static ConfigFile? Read(string file, PartBuild build)
    {
        try
        {
            return ConfigFile.Read(file, build.Problems);
        }
        catch (XmlException error)
        {
            build.Problems.Unreadable(file, error);
            build.AddFaulty(AssetKind.Text, $"Configs/{Path.GetFileName(Path.GetDirectoryName(file))}/{Path.GetFileNameWithoutExtension(file)}");
            return null;
        }
    }

    private static void AddSchema(string name, XElement schema, PartBuild build) =>
        AddText($"ConfigSchemas/{name}", schema.ToString(SaveOptions.DisableFormatting), build);

    private static void Add(ConfigFile[] configs, PartBuild build)
    {
        using var checker = new ConfigChecker(build.Problems);
        foreach (ConfigFile config in configs)
        {
            if (!Enum.TryParse(config.Pack, out ConfigPack _))
                build.Problems.Unknown(config.Path, 0, $"there is no config pack \"{config.Pack}\"", config.Pack, Enum.GetNames<ConfigPack>());
            checker.Check(config);
            AddText($"Configs/{config.Pack}/{config.Name}", config.Text, build);
        }
    }

    private void CheckTogether(ConfigFile[] configs, string assetsFolder, Problems problems)
    {
        var schemaChecker = new SchemaChecker(withSchema, problems);
        foreach (ConfigFile config in configs) schemaChecker.Check(config);
        // The others take what a config must have for granted.
        if (problems.Errors > 0) return;
        foreach (Type missing in withSchema.Where(type => !Array.Exists(configs, config => config.Class == type.Name)))
            problems.Add(Path.Combine(assetsFolder, "configs"), 0, $"{missing.Name}.xml is gone, and the game would do without: bring it back");
        IReadOnlyCollection<string> texts = GameTexts.ReadIds(assetsFolder);
        new ReferenceChecker(configs, texts, problems).Check();
        new FarmChecker(configs, assetsFolder, texts, problems).Check();
        new TownChecker(configs, TownTemplates.Read(assetsFolder), problems).Check();
        new EventChecker(configs, assetsFolder, problems).Check();
        if (Array.Find(configs, static config => config.Class == nameof(DialogConfig)) is { } dialogs)
            new DialogChecker(dialogs, assetsFolder, problems).Check();
        foreach (ConfigFile places in configs.Where(static config => config.Class == nameof(AdPlacementsConfig)))
            new AdPlacementChecker(places, problems).Check();
        var groups = new TestGroupChecker(configs, problems);
        foreach (ConfigFile config in configs.Where(static config => config.Class == nameof(ABTestConfig))) groups.Check(config);
    }

    private static void AddText(string name, string text, PartBuild build) => build.Add(AssetKind.Text, name, Encoding.UTF8.GetBytes(text));

    /// <summary>One table for each language. What a language lacks is English there.</summary>
    private static void AddTexts(IEnumerable<string> files, RepairTexts repairs, PartBuild build)
    {
        string folder = Path.Combine(build.AssetsFolder, "texts");
        Dictionary<string, string> english = GameTexts.Read(build.AssetsFolder);
        repairs.CheckAll(english.Keys);
        string[] offered = [.. LocaleUtils.SupportedLanguages.Select(static language => language.ToString())];
        foreach (IGrouping<string, string> table in files.GroupBy(file => Path.GetRelativePath(folder, file).Split('/', '\\')[0]))
        {
            string language = table.Key;
            XElement texts = Merge(table, english, repairs, build.Problems);
            if (!offered.Contains(language))
                build.Problems.Unknown(Path.Combine(folder, language), 0,
                    $"nobody could read these: {nameof(LocaleUtils)}.{nameof(LocaleUtils.SupportedLanguages)} lists no \"{language}\"", language, offered);
            HashSet<string> ids = [.. GameTexts.In(texts).Select(GameTexts.IdOf)];
            string[] lacking = [.. english.Keys.Where(id => !ids.Contains(id))];
            texts.Add(lacking.Select(id => GameTexts.Write(id, english[id])));
            if (lacking.Length > 0) build.Problems.Warn(Path.Combine(folder, language), 0, $"still English: {string.Join(", ", lacking)}");
            repairs.SpellOut(texts);
            AddText($"Configs/{ConfigPack.Locales}/LocaleConfig_{language}", texts.ToString(SaveOptions.DisableFormatting), build);
        }
    }

    /// <summary>An id may come from any file, but only from one.</summary>
    private static XElement Merge(IEnumerable<string> files, Dictionary<string, string> english, RepairTexts repairs, Problems problems)
    {
        var merged = new XElement("root");
        var ids = new HashSet<string>();
        foreach (string file in files)
        {
            try
            {
                XElement root = XElement.Load(file, LoadOptions.SetLineInfo);
                foreach (XElement text in GameTexts.In(root))
                {
                    int line = ((IXmlLineInfo)text).LineNumber;
                    string id = GameTexts.IdOf(text), words = ValueOf(text, "text");
                    if (!ids.Add(id)) problems.Add(file, line, $"there is another text \"{id}\"");
                    repairs.Check(id, file, line);
                    if (Number().Replace(words, "").IndexOfAny(['{', '}']) >= 0)
                        problems.Add(file, line, $"players could not read \"{words}\": a place for a number is written \"{{0}}\"");
                    else if (english.TryGetValue(id, out string? original) && !NumbersIn(words).IsSupersetOf(NumbersIn(original)))
                        problems.Add(file, line, $"\"{words}\" needs the places for numbers of the English \"{original}\"");
                }
                merged.Add(root.Elements());
            }
            catch (XmlException error)
            {
                problems.Unreadable(file, error);
            }
        }
        return merged;
    }

    private static HashSet<string> NumbersIn(string text) => [.. Number().Matches(text).Select(static number => number.Value)];

    [GeneratedRegex(@"\{[0-9](:0+)?\}")]
    private static partial Regex Number();
}
