using System.Text;

namespace Tillory.Engine.Tests.Templates;

/// <summary>A world with bundles of authored texts.</summary>
public abstract class TemplateTest : WorldTest
{
    protected static Template Template(string text) => Load(AssetKind.Template, ("Test", text)).Load<Template>("Test")!;

    /// <summary>Puts the texts into a bundle "b" and loads it.</summary>
    protected static Bundle Load(AssetKind kind, params (string Name, string Text)[] assets)
    {
        string path = Path.GetTempFileName();
        BundleFile.Write(path, "b", [], [.. assets.Select(asset => (kind, asset.Name, Encoding.UTF8.GetBytes(asset.Text)))]);
        Assets.Loaded("b")?.Unload(true);
        Bundle bundle = Assets.LoadFile(path)!;
        File.Delete(path);
        return bundle;
    }
}
