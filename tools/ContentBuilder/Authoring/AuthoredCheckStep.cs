using System.Text.RegularExpressions;

namespace Tillory.ContentBuilder;

/// <summary>Reads every template, scene and data asset as the game will, and makes its bundle depend on those whose assets it uses.</summary>
public sealed partial class AuthoredCheckStep : IBuildStep
{
    // The engine has one set of loaded bundles.
    private static readonly Lock Gate = new();

    public string Version => AuthoredClasses.Version;
    public bool UsesOthers => true;

    public IEnumerable<BundlePart> Parts(string assetsFolder)
    {
        IEnumerable<string> languages = LocaleUtils.SupportedLanguages.Select(static language => language.ToString());
        string names = string.Join(' ', GameTexts.ReadIds(assetsFolder).Concat(WordsOfConfigs(assetsFolder)).Concat(languages));
        return AuthoredFile.Parts(assetsFolder).Select(part => part with { Taken = names });
    }

    public void Build(BundlePart part, PartBuild build)
    {
        lock (Gate)
        {
            using var check = new AuthoringCheck(part.Files, part.Bundle, build);
            check.Run();
        }
    }

    /// <summary>Names among them, but no numbers.</summary>
    private static IEnumerable<string> WordsOfConfigs(string assetsFolder) =>
        BundlePart.FilesBelow(Path.Combine(assetsFolder, "configs"), ".xml")
            .SelectMany(static file => Word().Matches(File.ReadAllText(file))).Select(static word => word.Value);

    [GeneratedRegex(@"[A-Za-z_]\w*")]
    private static partial Regex Word();
}
