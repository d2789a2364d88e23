using System.Collections.Concurrent;
using System.Globalization;
using System.Xml.Linq;

namespace Tillory.ContentBuilder;

/// <summary>One run of the builder: finds the bundles of which something has changed, builds these and leaves the others alone.</summary>
public sealed class ContentBuild(string assetsFolder, string outputFolder, IReadOnlyList<IBuildStep> steps)
{
    /// <summary>Changes with the builder and with the file forms of the assets.</summary>
    private static readonly string Builder = Sources.ProjectOf(typeof(ContentBuild)) + Sources.FileForms();

    /// <summary>The attribute that says what the bundle is made of: for each of its jobs the key, and how many assets came of it.</summary>
    private const string MadeOf = "jobs";

    /// <summary>The attribute that says what the bundle saw of others when it was checked.</summary>
    private const string Beside = "beside";

    /// <summary>So many bundles are made side by side: their pictures lie in memory meanwhile.</summary>
    private static readonly ParallelOptions AFewAtATime = new() { MaxDegreeOfParallelism = 4 };

    private readonly string _manifest = Path.Combine(outputFolder, "bundles.xml");
    private readonly BuildCache _cache = new(outputFolder.TrimEnd('/', '\\') + ".cache");
    private readonly ConcurrentDictionary<string, string> _hashes = [];
    private readonly Catalogue _catalogue = new();

    /// <summary>Bundles are checked side by side, and the first of them may already ask for the project.</summary>
    static ContentBuild() => ProjectContextResolver.Register<BuilderProject>();

    /// <summary>All that there should be, with what makes it.</summary>
    private readonly ILookup<string, Job> _bundles =
        steps.SelectMany(step => step.Parts(assetsFolder).Select(part => new Job(step, part))).ToLookup(static job => job.Part.Bundle);

    /// <summary>For each bundle those whose assets it uses.</summary>
    private readonly Dictionary<string, IReadOnlyList<string>> _needs = [];

    public Problems Problems { get; } = new(assetsFolder);

    /// <summary>How many pictures, sounds and the like this run had to make anew.</summary>
    public int Made => _cache.Made;

    /// <summary>The bundles that this run has written.</summary>
    public IReadOnlyList<string> Written { get; private set; } = [];

    /// <summary>Builds what has changed, or only that of one bundle. False when there were errors; then nothing is written.</summary>
    public bool Run(string? only = null)
    {
        if (only != null && !_bundles.Contains(only))
        {
            Problems.Unknown(assetsFolder, 0, $"there is no bundle \"{only}\"", only, _bundles.Select(static bundle => bundle.Key));
            return false;
        }
        SetKeys();
        Dictionary<string, XElement> before = ReadManifest();
        bool isComplete = before.Remove(BundleTable.BundleName) && before.Keys.All(_bundles.Contains) && IsForThisVersion();
        string[] outdated = [.. _bundles.Where(bundle => !IsUpToDate(bundle, before)).Select(static bundle => bundle.Key)];
        string[] changed = [.. outdated.Where(name => only == null || name == only)];
        if (changed.Length == 0 && (only != null || isComplete)) return true;

        TakeOver(before, changed);
        Build(changed);
        CheckAgain(before, _bundles.Select(static bundle => bundle.Key).Except(outdated));
        if (Problems.Errors > 0) return false;
        Write(before, changed);
        _cache.Sweep();
        Written = changed;
        return true;
    }

    private void SetKeys()
    {
        Job[] jobs = [.. _bundles.SelectMany(static bundle => bundle)];
        Parallel.ForEach(jobs.SelectMany(static job => job.Part.Files).Distinct(), file => _hashes[file] = BuildCache.HashOf(file));
        foreach (Job job in jobs) job.Key = KeyOf(job);
    }

    /// <summary>Fills the catalogue with all that earlier runs have made and that is still right.</summary>
    private void TakeOver(Dictionary<string, XElement> before, string[] changed)
    {
        foreach (string name in before.Keys.Where(_bundles.Contains).Except(changed)) AddBuilt(name);
        foreach (string name in changed.Where(before.ContainsKey)) TakeUnchanged([.. _bundles[name]], before[name]);
    }

    private void Build(string[] changed)
    {
        Job[] jobs = [.. changed.SelectMany(name => _bundles[name])];
        foreach (bool usesOthers in new[] { false, true })
        {
            Job[] wave = [.. jobs.Where(job => job.Step.UsesOthers == usesOthers)];
            Build(wave.Where(static job => job.Built == null));
            AddNew(wave);
        }
        foreach (string name in changed)
            _needs[name] = [.. _bundles[name].SelectMany(static job => job.Built!.Dependencies).Distinct()
                .Where(other => other != name).Order(StringComparer.Ordinal)];
    }

    /// <summary>Looks for faults in those bundles of which nothing has changed but what they use.</summary>
    private void CheckAgain(Dictionary<string, XElement> before, IEnumerable<string> unchanged)
    {
        var neighbours = new Neighbours(_catalogue, _needs);
        IEnumerable<string> affected = unchanged.Where(name => (string?)before[name].Attribute(Beside) != neighbours.KeyFor(name));
        Build([.. affected.SelectMany(name => _bundles[name]).Where(static job => job.Step.UsesOthers)]);
    }

    /// <summary>Writes what has changed, deletes what is gone, and tells of all of it.</summary>
    private void Write(Dictionary<string, XElement> before, string[] changed)
    {
        Directory.CreateDirectory(outputFolder);
        foreach (string gone in before.Keys.Where(name => !_bundles.Contains(name))) File.Delete(PathOf(gone));
        var entries = new ConcurrentDictionary<string, XElement>(before.Where(bundle => _bundles.Contains(bundle.Key)));
        Parallel.ForEach(changed, name => entries[name] = Write(name, [.. _bundles[name].SelectMany(static job => job.Built!.Assets)],
            string.Join(' ', _bundles[name].Select(static job => $"{job.Key}:{job.Built!.Assets.Count}"))));
        var neighbours = new Neighbours(_catalogue, _needs);
        foreach ((string name, XElement entry) in entries) entry.SetAttributeValue(Beside, neighbours.KeyFor(name));
        entries[BundleTable.BundleName] = WriteTable(entries.Keys);
        WriteManifest(entries);
    }

    private string KeyOf(Job job) => BuildCache.HashOfTexts(
        [Builder, job.Step.GetType().Name, job.Step.Version, job.Part.Bundle, job.Part.Taken,
            .. job.Part.Files.SelectMany(file => new[] { Path.GetRelativePath(assetsFolder, file), _hashes[file] })]);

    /// <summary>The bundles that earlier runs have written and that are still there.</summary>
    private Dictionary<string, XElement> ReadManifest() =>
        File.Exists(_manifest) ? XElement.Load(_manifest).Elements("bundle").Where(IsThere).ToDictionary(NameOf) : [];

    /// <summary>Games take no list of another version.</summary>
    private bool IsForThisVersion() => (string?)XElement.Load(_manifest).Attribute("version") == FarmContext.Version.ClientVerString;

    private bool IsThere(XElement entry)
    {
        var file = new FileInfo(PathOf(NameOf(entry)));
        if (!file.Exists || file.Length != (long?)entry.Attribute("size")) return false;
        try
        {
            // A run may have been stopped before it had told of a new file.
            using BundleFile bundle = BundleFile.Open(file.FullName);
            return bundle.Hash == (string?)entry.Attribute("hash");
        }
        catch (InvalidDataException)
        {
            return false;
        }
    }

    private void WriteManifest(IEnumerable<KeyValuePair<string, XElement>> entries)
    {
        // A run that is stopped here must not leave half a file behind.
        string unfinished = _manifest + ".new";
        IEnumerable<XElement> bundles = entries.OrderBy(entry => entry.Key, StringComparer.Ordinal).Select(entry => entry.Value);
        new XElement("root", new XAttribute("version", FarmContext.Version.ClientVerString), bundles).Save(unfinished);
        File.Move(unfinished, _manifest, true);
    }

    private static string NameOf(XElement entry) => (string)entry.Attribute("name")!;

    private static bool IsUpToDate(IGrouping<string, Job> bundle, Dictionary<string, XElement> before) =>
        before.TryGetValue(bundle.Key, out XElement? entry)
            && ReadJobs(entry).Select(static job => job.Key).SequenceEqual(bundle.Select(static job => job.Key));

    private static IEnumerable<(string Key, int Assets)> ReadJobs(XElement entry) =>
        from job in ((string?)entry.Attribute(MadeOf) ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries)
        let parts = job.Split(':')
        select (parts[0], int.Parse(parts[1], CultureInfo.InvariantCulture));

    /// <summary>Pictures are not put together again because there is a new text: they are taken from the bundle as it lies there.</summary>
    private void TakeUnchanged(Job[] jobs, XElement entry)
    {
        using BundleFile file = BundleFile.Open(PathOf(NameOf(entry)));
        int next = 0;
        foreach ((string key, int assets) in ReadJobs(entry))
        {
            if (Array.Find(jobs, job => job.Key == key && !job.Step.UsesOthers) is { } unchanged)
            {
                unchanged.Built = NewBuild(unchanged);
                foreach (BundleEntry asset in file.Entries.Skip(next).Take(assets)) unchanged.Built.Add(asset.Kind, asset.Name, file.Read(asset));
            }
            next += assets;
        }
    }

    private void AddBuilt(string name)
    {
        using BundleFile file = BundleFile.Open(PathOf(name));
        _needs[name] = file.Dependencies;
        foreach (BundleEntry entry in file.Entries)
        {
            var contents = new Lazy<byte[]>(() => ReadBuilt(PathOf(name), entry));
            _catalogue.Add(new BuiltAsset(name, entry.Kind, entry.Name, () => contents.Value));
        }
    }

    private static byte[] ReadBuilt(string path, BundleEntry entry)
    {
        using BundleFile file = BundleFile.Open(path);
        return file.Read(entry);
    }

    private void Build(IEnumerable<Job> jobs) => Parallel.ForEach(jobs, AFewAtATime, job =>
    {
        PartBuild build = NewBuild(job);
        job.Step.Build(job.Part, build);
        job.Built = build;
    });

    private PartBuild NewBuild(Job job) => new(job.Part.Bundle, assetsFolder, Problems, _cache, _catalogue);

    private void AddNew(Job[] jobs)
    {
        foreach (Job job in jobs)
            foreach (BuiltAsset asset in job.Built!.Assets)
                if (!_catalogue.Add(asset))
                    Problems.Add(job.Part.Files[0], 0, $"the bundle \"{job.Part.Bundle}\" has two assets of kind {asset.Kind} with the name \"{asset.Name}\"");
    }

    private XElement WriteTable(IEnumerable<string> bundles)
    {
        var table = new BundleTable(bundles.Order(StringComparer.Ordinal).ToDictionary(name => name, name => _needs[name].ToArray()));
        var asset = new BuiltAsset(BundleTable.BundleName, AssetKind.BundleTable, BundleTable.AssetName, () => PartBuild.Bytes(table.Write));
        return Write(BundleTable.BundleName, [asset]);
    }

    private XElement Write(string name, IReadOnlyCollection<BuiltAsset> assets, string madeOf = "")
    {
        // A game that runs meanwhile goes on with the file that it has open.
        string unfinished = PathOf(name) + ".new";
        string hash = BundleFile.Write(unfinished, name, _needs.GetValueOrDefault(name, []),
            [.. assets.Select(asset => (asset.Kind, asset.Name, asset.Contents()))]);
        File.Move(unfinished, PathOf(name), true);
        return new XElement("bundle", new XAttribute("name", name),
            new XAttribute("size", new FileInfo(PathOf(name)).Length.ToString(CultureInfo.InvariantCulture)),
            new XAttribute("hash", hash), new XAttribute(MadeOf, madeOf));
    }

    private string PathOf(string bundle) => Path.Combine(outputFolder, bundle + ".bundle");

    private sealed class Job(IBuildStep step, BundlePart part)
    {
        public IBuildStep Step { get; } = step;
        public BundlePart Part { get; } = part;

        /// <summary>Changes with everything that its assets are made from.</summary>
        public string Key { get; set; } = "";
        public PartBuild? Built { get; set; }
    }
}
