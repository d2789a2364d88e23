using System.Text;

namespace Tillory.ContentBuilder.Tests;

public sealed class ContentBuildTests : IDisposable
{
    private readonly TempAssets _files = new();

    public void Dispose() => _files.Dispose();

    [Fact]
    public void Only_what_changed_is_written_again_and_what_is_gone_is_deleted()
    {
        _files.With("resources/A.txt", "a").With("other/one.txt", "1");
        IBuildStep[] steps = [new ResourceTextStep(), new FolderOfNames("other", "one")];

        Assert.Equal(["other", "resources"], _files.Build(steps).Written.Order());
        // The lock of an editor: a link to nowhere.
        File.CreateSymbolicLink(Path.Combine(_files.Assets, "resources", ".#A.txt"), "me@home.1");
        Assert.Empty(_files.Build(steps).Written);

        _files.With("resources/A.txt", "b");
        Assert.Equal(["resources"], _files.Build(steps).Written);

        _files.Build(steps[0]);
        Assert.False(File.Exists(Path.Combine(_files.Output, "other.bundle")));
    }

    [Fact]
    public void A_bundle_that_is_damaged_or_that_a_stopped_run_has_not_told_of_is_made_again()
    {
        string manifest = Path.Combine(_files.Output, "bundles.xml"), bundle = Path.Combine(_files.Output, "resources.bundle");
        _files.With("resources/A.txt", "a").Build(new ResourceTextStep());
        string told = File.ReadAllText(manifest);
        _files.With("resources/A.txt", "b").Build(new ResourceTextStep());
        File.WriteAllText(manifest, told);
        Assert.Equal(["resources"], _files.With("resources/A.txt", "a").Build(new ResourceTextStep()).Written);

        File.WriteAllBytes(bundle, new byte[new FileInfo(bundle).Length]);
        Assert.Equal(["resources"], _files.Build(new ResourceTextStep()).Written);

        told = File.ReadAllText(manifest);
        File.WriteAllText(manifest, told.Replace("root version=\"", "root version=\"1"));   // The program has a new number, and all else is as it was.
        _files.Build(new ResourceTextStep());
        Assert.Equal(told, File.ReadAllText(manifest));
    }

    [Fact]
    public void Of_a_bundle_only_that_is_made_again_which_has_changed()
    {
        _files.With("props/a.txt", "").With("props/b.txt", "");
        FolderOfNames saws = new("props", "saw", "file"), hammers = new("props", "hammer") { Template = "<Object/>" };
        _files.Build(saws, hammers);

        FolderOfNames nails = new("props", "nail", "screw", "bolt");
        Assert.Equal(["props"], _files.Build(nails, hammers).Written);
        Assert.Equal((1, 1), (nails.Runs, hammers.Runs));
        using BundleFile props = _files.Open("props");
        Assert.Equal(["nail", "screw", "bolt", "hammer", "template"], props.Entries.Select(static entry => entry.Name));
        Assert.Equal("<Object/>", Encoding.UTF8.GetString(props.Read(props.Entries[^1])));
    }

    [Fact]
    public void A_step_that_uses_others_runs_again_after_them_and_makes_its_bundle_depend_on_theirs()
    {
        _files.With("props/a.txt", "").With("scenes/s.txt", "Props/Hammer");
        var names = new FolderOfNames("props", "hammer", "saw");
        var lookUp = new LookUps("scenes");

        Assert.Empty(_files.Build(names, lookUp).Problems.Lines());
        using (BundleFile scenes = _files.Open("scenes")) Assert.Equal(["props"], scenes.Dependencies);
        using (BundleFile table = _files.Open("HD"))
            Assert.Equal(["props"], BundleTable.Read(new BinaryReader(new MemoryStream(table.Read(table.Entries[0])))).For("scenes"));

        _files.With("props/a.txt", "changed");
        ContentBuild broken = _files.Build(new FolderOfNames("props", "hummer", "saw"), lookUp);
        Assert.Equal(["assets/scenes/s.txt(1): there is no text \"Props/Hammer\"; did you mean \"props/hummer\"?"], broken.Problems.Lines());
        Assert.Empty(broken.Written);
    }

    [Fact]
    public void A_bundle_is_looked_through_again_only_when_it_sees_that_others_have_changed()
    {
        _files.With("props/a.txt", "").With("scenes/s.txt", "props/saw");
        var lookUp = new LookUps("scenes");
        int LooksAfter(string template, params string[] names)
        {
            int before = lookUp.Runs;
            Assert.Empty(_files.Build(new FolderOfNames("props", names) { Template = template }, lookUp).Problems.Lines());
            return lookUp.Runs - before;
        }

        Assert.Equal(1, LooksAfter("<Object/>", "saw"));
        _files.With("props/a.txt", "a picture, say");
        Assert.Equal(0, LooksAfter("<Object/>", "saw"));
        Assert.Equal(1, LooksAfter("<Object size='1 1'/>", "saw"));
        Assert.Equal(1, LooksAfter("<Object size='1 1'/>", "saw", "hammer"));
        Assert.Equal(0, LooksAfter("<Object size='1 1'/>", "saw", "hammer"));
    }

    [Fact]
    public void Resources_are_named_by_their_path_and_every_broken_one_is_reported()
    {
        _files.With("resources/Configs/Main/Defs.xml", "<root/>");
        _files.Build(new ResourceTextStep());
        using (BundleFile built = _files.Open("resources"))
        {
            BundleEntry entry = Assert.Single(built.Entries);
            Assert.Equal(("Configs/Main/Defs", "<root/>"), (entry.Name, Encoding.UTF8.GetString(built.Read(entry))));
        }

        _files.With("resources/A.xml", "<root>\n<a></b>\n</root>").With("resources/B.xml", "<root>");
        Assert.Collection(_files.Build(new ResourceTextStep()).Problems.Lines(),
            line => Assert.StartsWith("assets/resources/A.xml(2): ", line),
            line => Assert.StartsWith("assets/resources/B.xml(1): ", line));
    }

    /// <summary>Makes empty texts of the given names, and a template.</summary>
    private sealed class FolderOfNames(string bundle, params string[] names) : IBuildStep
    {
        public int Runs { get; private set; }

        public string Template { get; init; } = "";

        public string Version => string.Join(' ', [Template, .. names]);

        public IEnumerable<BundlePart> Parts(string assetsFolder) => [new(bundle, BundlePart.FilesBelow(Path.Combine(assetsFolder, bundle), ".txt"))];

        public void Build(BundlePart part, PartBuild build)
        {
            Runs++;
            foreach (string name in names) build.Add(AssetKind.Text, name, []);
            if (Template.Length > 0) build.Add(AssetKind.Template, "template", Encoding.UTF8.GetBytes(Template));
        }
    }

    /// <summary>Each of its files names a text that must be there.</summary>
    private sealed class LookUps(string bundle) : IBuildStep
    {
        public int Runs { get; private set; }

        public bool UsesOthers => true;

        public IEnumerable<BundlePart> Parts(string assetsFolder) => [new(bundle, BundlePart.FilesBelow(Path.Combine(assetsFolder, bundle), ".txt"))];

        public void Build(BundlePart part, PartBuild build)
        {
            Runs++;
            foreach (string file in part.Files) build.Find(AssetKind.Text, File.ReadAllText(file), file, 1);
        }
    }
}
