using Newtonsoft.Json;
using Quarnel.AdCommon;

namespace Tillory.ContentBuilder.Ads;

/// <summary>The ad window has a small table of words for each language. Here they are compared.</summary>
public sealed class AdTextCheckStep : IBuildStep
{
    public IEnumerable<BundlePart> Parts(string assetsFolder) =>
        Tables(assetsFolder) is { Count: > 0 } tables
            ? [new BundlePart(ResourceTextStep.Bundle, tables, string.Join(' ', GameTexts.Languages(assetsFolder)))] : [];

    public static IReadOnlyList<string> Tables(string assetsFolder) =>
        BundlePart.FilesBelow(Path.Combine(assetsFolder, ResourceTextStep.Bundle, "QuarnelAdCommon", "Locales"), ".json");

    public void Build(BundlePart part, PartBuild build)
    {
        Dictionary<string, Dictionary<string, string>> tables = [];
        foreach (string file in part.Files)
        {
            try
            {
                tables[file] = JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(file)) ?? [];
            }
            catch (JsonException error)
            {
                build.Problems.Add(file, (error as JsonReaderException)?.LineNumber ?? 0, error.Message);
            }
            if (!Enum.TryParse(Path.GetFileNameWithoutExtension(file), out SystemLanguage _))
                build.Problems.Unknown(file, 0, "a table is named after its language", Path.GetFileNameWithoutExtension(file), Enum.GetNames<SystemLanguage>());
        }
        string folder = Path.GetDirectoryName(part.Files[0])!;
        foreach (string language in GameTexts.Languages(build.AssetsFolder).Where(name => !part.Files.Contains(Path.Combine(folder, name + ".json"))))
            build.Problems.Warn(folder, 0, $"ads are English for whoever plays in {language}: there is no {language}.json");
        string[] words = [.. LocaleKeys.All, .. tables.Where(static table => Path.GetFileNameWithoutExtension(table.Key) == GameTexts.English)
            .SelectMany(static table => table.Value.Keys)];
        foreach ((string file, Dictionary<string, string> table) in tables)
        {
            string lacking = string.Join(", ", words.Distinct().Where(word => !table.ContainsKey(word)));
            if (lacking.Length > 0 && Path.GetFileNameWithoutExtension(file) == GameTexts.English)
                build.Problems.Add(file, 0, $"the window also needs {lacking}");
            else if (lacking.Length > 0)
                build.Problems.Warn(file, 0, $"still English: {lacking}");
            foreach (string word in table.Keys.Except(words)) build.Problems.Unknown(file, 0, $"{GameTexts.English}.json has no \"{word}\"", word, words);
        }
    }
}
