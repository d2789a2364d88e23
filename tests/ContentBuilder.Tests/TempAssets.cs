namespace Tillory.ContentBuilder.Tests;

/// <summary>An assets folder of a few files, and what the builder makes of it. Gone after the test.</summary>
public sealed class TempAssets : IDisposable
{
    private readonly string _root = Directory.CreateTempSubdirectory("tillory").FullName;

    public string Assets => Path.Combine(_root, "assets");
    public string Output => Path.Combine(_root, "content");

    public TempAssets With(string path, string text)
    {
        string file = Path.Combine(Assets, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
        return this;
    }

    public ContentBuild Build(params IBuildStep[] steps)
    {
        var build = new ContentBuild(Assets, Output, steps);
        build.Run();
        return build;
    }

    public BundleFile Open(string bundle) => BundleFile.Open(Path.Combine(Output, bundle + ".bundle"));

    public void Dispose() => Directory.Delete(_root, true);
}
