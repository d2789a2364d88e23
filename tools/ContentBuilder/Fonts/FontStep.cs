using System.Globalization;
using Tillory.ContentBuilder.Ads;

namespace Tillory.ContentBuilder;

/// <summary>Draws the letters for every text of the game, and for what players may type.</summary>
public sealed class FontStep : IBuildStep
{
    public const string Bundle = "fonts";

    /// <summary>Raise it when the same letters would be drawn differently.</summary>
    private const int Drawing = 5;

    private const string Signs = "€₩₫₴₺₽•∞…–—‘’‚“”„«»×·№\u00A0\u202F";

    // Accented letters of names.
    private static readonly char[] Rare = [.. Alphabets.Between('\u00A1', '\u00FF'), Font.Missing];

    public string Version => $"{Drawing} {InstalledFonts.Identity}";

    public IEnumerable<BundlePart> Parts(string assetsFolder)
    {
        IReadOnlyList<string> fonts = FilesIn(assetsFolder, "fonts");
        if (fonts.Count == 0) return [];
        IEnumerable<string> texts = [.. FilesIn(assetsFolder, "texts"), .. FilesIn(assetsFolder, "bundles"), .. AdTextCheckStep.Tables(assetsFolder)];
        // A line for each language: its name, and after a blank its letters.
        IEnumerable<string> letters = texts.GroupBy(LanguageOf).Select(static files =>
            $"{files.Key} {string.Concat(files.SelectMany(File.ReadAllText).Where(IsVisible).SelectMany(BothCases).Distinct().Order())}");
        return [new BundlePart(Bundle, fonts, string.Join('\n', letters.Order(StringComparer.Ordinal)))];
    }

    public void Build(BundlePart part, PartBuild build)
    {
        FontSource[] sources = [.. part.Files.SelectMany(file => FontSource.Load(file, build.Problems))];
        Dictionary<string, string> letters = part.Taken.Split('\n').Select(static line => line.Split(' ', 2))
            .ToDictionary(static line => line[0], static line => line[^1]);
        string[] others = [.. letters.Keys.Except(sources.Select(static source => source.Language))];

        // A language with a font of its own has its letters only there: they stay on the disk until somebody reads it.
        char[] LettersFor(FontSource source) => [.. (source.Language.Length > 0 ? [source.Language] : others).Append(GameTexts.English).Distinct()
            .SelectMany(language => letters.GetValueOrDefault(language, "")).Concat(Alphabets.Between(' ', '~')).Concat(Signs).Distinct().Order()];

        foreach ((FontSource source, BakedFont? font) in sources.AsParallel().AsOrdered().Select(source => (source, Bake(source, LettersFor(source), build))))
        {
            if (source.Bold.Length > 0 && !sources.Any(other => other.Name == source.Bold))
                build.Problems.Unknown(source.File, 0, $"there is no font \"{source.Bold}\" for bold words", source.Bold,
                    sources.Select(static other => other.Name));
            if (font == null) continue;
            if (font.Lacking.Length > 0) build.Problems.Warn(source.File, 0, $"no installed face has the characters {font.Lacking}");
            foreach ((string name, byte[] page) in font.Pages) build.Add(AssetKind.Texture, name, page);
            build.Add(AssetKind.Font, source.Name, font.Letters);
        }
    }

    /// <summary>Whose letters a file brings. Templates speak to everybody, and so does English: it stands for what is not translated yet.</summary>
    private static string LanguageOf(string file) =>
        new[] { Path.GetFileNameWithoutExtension(file), Path.GetFileName(Path.GetDirectoryName(file)!) }
            .FirstOrDefault(Enum.GetNames<SystemLanguage>().Contains) ?? GameTexts.English;

    private static BakedFont? Bake(FontSource source, char[] letters, PartBuild build)
    {
        if (!source.Faces.Any(static face => InstalledFonts.Find(face.File) != null))
        {
            build.Problems.Add(source.File, 0, $"none of its faces is installed on this computer; install {source.Faces.FirstOrDefault()?.File}");
            return null;
        }
        if (InstalledFonts.Find(source.Faces[0].File) == null)
            build.Problems.Warn(source.File, 0, $"{source.Faces[0].File} is not installed on this computer, so texts will look different");
        char[] rare = [.. Rare.Concat(Alphabets.Of(source.Language)).Where(IsVisible).Except(letters)];
        string key = string.Join(' ',
            "font", Drawing, InstalledFonts.Identity, source.Language, File.ReadAllText(source.File), string.Concat(letters), string.Concat(rare));
        return BakedFont.Unpack(build.Cache.Get(key, () =>
        {
            using var baker = new FontBaker(source);
            return baker.Bake(letters.ToHashSet(), rare).Pack();
        }));
    }

    private static IReadOnlyList<string> FilesIn(string assetsFolder, string folder) => BundlePart.FilesBelow(Path.Combine(assetsFolder, folder), ".xml");

    private static char[] BothCases(char letter) => [char.ToLowerInvariant(letter), char.ToUpperInvariant(letter)];

    private static bool IsVisible(char character) => char.GetUnicodeCategory(character) is not (UnicodeCategory.Control or UnicodeCategory.Format
        or UnicodeCategory.Surrogate or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned);
}
