namespace Tillory.ContentBuilder;

/// <summary>Reads every template, scene and data asset as the game will, and makes its bundle depend on those whose assets it uses.</summary>
public sealed class AuthoredCheckStep : IBuildStep
{
    // The engine has one set of loaded bundles.
    private static readonly Lock Gate = new();

    public string Version => AuthoredFile.ClassVersion;
    public bool UsesOthers => true;

    public IEnumerable<BundlePart> Parts(string assetsFolder)
    {
        IReadOnlyList<string> texts = GameTexts.Files(assetsFolder);
        return AuthoredFile.Parts(assetsFolder).Select(part => part with { Files = [.. part.Files, .. texts] });
    }

    public void Build(BundlePart part, PartBuild build)
    {
        lock (Gate)
        {
            using var check = new AuthoringCheck(part.Files.Except(GameTexts.Files(build.AssetsFolder)), part.Bundle, build);
            check.Run();
        }
    }
}
