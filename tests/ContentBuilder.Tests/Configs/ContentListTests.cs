using System.Collections;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using System.Xml.XPath;

namespace Tillory.ContentBuilder.Tests.Configs;

/// <summary>What the game's own configs say of its content is true.</summary>
public sealed class ContentListTests
{
    private static readonly string Assets = Path.GetFullPath(Path.Combine(Here(), "..", "..", "..", "assets"));

    [Fact]
    public void BundleConfig_lists_every_scene()
    {
        XElement[] listed = [.. Read("BundleConfig").Elements("bundle")];
        // The pages of the gallery are no scenes of the game; the start and the comic are not come to by a change of scene.
        IEnumerable<string> scenes = listed.Where(static bundle => (string?)bundle.Attribute("tag") != "gallery")
            .SelectMany(static bundle => BundlePart.FilesBelow(Path.Combine(Assets, "bundles", NameOf(bundle)), ".xml")
                .Where(static file => XElement.Load(file).Name == "Scene" && Path.GetFileNameWithoutExtension(file) is not ("Start" or "Comics"))
                .Select(file => $"{NameOf(bundle)}/{Path.GetFileNameWithoutExtension(file)}"));
        Assert.Equal(scenes.Order(), listed.Attributes("scene").Select(static scene => $"{NameOf(scene.Parent!)}/{scene.Value}").Order());
    }

    [Fact]
    public void SoundConfig_names_sounds_of_one_bundle()
    {
        XElement[] sounds = [.. Read("SoundConfig").Elements("sound")];
        Assert.Single(sounds.Select(static sound => (string)sound.Attribute("bundle_name")!).Distinct());
        Assert.All(sounds,
            static sound => Assert.True(File.Exists(Path.Combine(Assets, "sounds", (string)sound.Attribute("bundle_name")!,
                (string)sound.Attribute("asset_name")! + ".json")), $"{sound}"));
    }

    /// <summary>Its lights, the places that it shows, and the cell to which it sends the farmer.</summary>
    [Theory]
    [InlineData("TutorialHoleInfo[@target='Custom']/@targetParam", "TutorialTarget[@target='Custom']/@targetParam")]
    [InlineData("TutorialStepDesc/@metaCameraPositionId", "MetaTutorialCameraPosition/@id")]
    [InlineData("TutorialStepDesc/@tutorialAStarCellId", "TutorialAStarCell/@id")]
    public void What_a_lesson_points_at_is_marked(string named, string marked)
    {
        XElement[] all = [.. BundlePart.FilesBelow(Path.Combine(Assets, "bundles"), ".xml").Select(XElement.Load)];
        HashSet<string> marks = Find(marked);
        Assert.NotEmpty(marks);
        Assert.Empty(Find(named).Except(marks));

        HashSet<string> Find(string path) =>
            [.. all.SelectMany(file => ((IEnumerable)file.XPathEvaluate("//" + path)).Cast<XAttribute>()).Select(static mark => mark.Value)];
    }

    /// <summary>Ids that end with a name of the game's data begin like others. Those names are looked up when the content is built.</summary>
    [Fact]
    public void Every_text_that_the_code_asks_for_is_written()
    {
        IReadOnlyCollection<string> texts = GameTexts.ReadIds(Assets);
        var named = new Regex($"\"((?:{string.Join('|', texts.Select(static id => id.Split('.')[0]).Distinct())})\\.[\\w.]+)");
        string code = string.Join('\n', Directory.EnumerateFiles(Path.Combine(Assets, "..", "src"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(File.ReadLines).Where(static line => !line.TrimStart().StartsWith("//", StringComparison.Ordinal)));
        string[] names = [.. named.Matches(code).Select(static match => match.Groups[1].Value)];
        Assert.NotEmpty(names);
        Assert.All(names, name => Assert.Contains(texts, id => id.StartsWith(name, StringComparison.Ordinal)));
    }

    private static string NameOf(XElement bundle) => (string)bundle.Attribute("name")!;

    private static XElement Read(string config) => XElement.Load(Path.Combine(Assets, "configs", "Main", config + ".xml"));

    private static string Here([CallerFilePath] string file = "") => Path.GetDirectoryName(file)!;
}
