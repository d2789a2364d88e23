/*
 * Writes authored texts into a bundle file and loads it, so that tests can work with templates,
 * scenes and records given as strings.
 */
using System.Text;

namespace Tillory.Engine.Tests.Templates;

/// <summary>A world with a bundle "b" of authored texts.</summary>
public abstract class TemplateTest : WorldTest
{
    protected static Template Template(string text) => Load(("Test", text)).Load<Template>("Test")!;

    /// <summary>Loads the texts; their root elements tell what they are.</summary>
    protected static Bundle Load(params (string Name, string Text)[] assets)
    {
        string path = Path.GetTempFileName();
        BundleFile.Write(path, "b", [], [.. assets.Select(asset => (KindOf(asset.Text), asset.Name, Encoding.UTF8.GetBytes(asset.Text)))]);
        // The previous "b" goes first, so addresses such as "b/Jar" lead to the new texts.
        Assets.Loaded("b")?.Unload(true);
        Bundle bundle = Assets.LoadFile(path)!;
        File.Delete(path);
        return bundle;
    }

    /// <summary>
    /// Only the first characters count, so a text must begin with its root element, without a space
    /// before it.
    /// </summary>
    private static AssetKind KindOf(string text) =>
        text.StartsWith("<Scene", StringComparison.Ordinal) ? AssetKind.Scene
        : text.StartsWith("<Object", StringComparison.Ordinal) || text.StartsWith("<Use", StringComparison.Ordinal) ? AssetKind.Template
        : AssetKind.Record;
}
