using System.Globalization;

namespace Tillory.ContentBuilder;

/// <summary>Draws the letters for every text of the game, and for what players may type.</summary>
public sealed class FontStep : IBuildStep
{
    public const string Bundle = "fonts";

    private const string Signs = "€•∞…–—‘’‚“”„«»×·№\u00A0\u202F";

    // Accented letters of names; those of a language come with its texts.
    private static readonly char[] Rare = [.. Between('\u00A1', '\u00FF').Where(IsVisible), Font.Missing];

    public string Version => $"1 {InstalledFonts.Identity}";

    public IEnumerable<BundlePart> Parts(string assetsFolder)
    {
        IReadOnlyList<string> fonts = FilesIn(assetsFolder, "fonts");
        if (fonts.Count == 0) return [];
        IEnumerable<char> written = FilesIn(assetsFolder, "texts").Concat(FilesIn(assetsFolder, "bundles")).AsParallel().SelectMany(LettersOf).Distinct();
        return [new BundlePart(Bundle, fonts, string.Concat(written.Order()))];
    }

    public void Build(BundlePart part, PartBuild build)
    {
        HashSet<char> common = [.. Between(' ', '~'), .. Signs, .. part.Taken];

        Dictionary<string, Font> fonts = [];
        // A font that names a bold one is made after it.
        foreach (FontSource source in part.Files.Select(file => FontSource.Load(file, build.Problems))
            .OfType<FontSource>()
            .OrderBy(source => source.Bold.Length > 0))
        {
            if (Bake(source, common, fonts, build) is { } font) fonts.Add(source.Name, font);
        }
    }

    private static Font? Bake(FontSource source, HashSet<char> common, Dictionary<string, Font> fonts, PartBuild build)
    {
        Font? bold = fonts.GetValueOrDefault(source.Bold);
        if (bold == null && source.Bold.Length > 0)
            build.Problems.Unknown(source.File, 0, $"there is no font \"{source.Bold}\" for bold words", source.Bold, fonts.Keys);

        using var baker = new FontBaker(source);
        if (!baker.HasFaces)
        {
            build.Problems.Add(source.File, 0, $"none of its faces is installed on this computer; install {source.Faces.FirstOrDefault()?.File}");
            return null;
        }
        if (InstalledFonts.Find(source.Faces[0].File) == null)
            build.Problems.Warn(source.File, 0, $"{source.Faces[0].File} is not installed on this computer, so texts will look different");

        BakedFont baked = baker.Bake(common, Rare, bold);
        if (baked.Lacking.Length > 0) build.Problems.Warn(source.File, 0, $"no installed face has the characters {baked.Lacking}");
        foreach ((string name, PixelImage page) in baked.Pages) build.Add(AssetKind.Texture, name, page.ToTexture());
        build.Add(AssetKind.Font, source.Name, baked.Font.Write);
        return baked.Font;
    }

    private static IEnumerable<char> LettersOf(string file) => File.ReadAllText(file).Distinct().Where(IsVisible);

    private static IReadOnlyList<string> FilesIn(string assetsFolder, string folder) => BundlePart.FilesBelow(Path.Combine(assetsFolder, folder), ".xml");

    private static IEnumerable<char> Between(char first, char last) => Enumerable.Range(first, last - first + 1).Select(code => (char)code);

    private static bool IsVisible(char character) =>
        char.GetUnicodeCategory(character) is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.Surrogate);
}
