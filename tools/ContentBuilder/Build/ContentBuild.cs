using System.Collections.Concurrent;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Xml.Linq;

namespace Tillory.ContentBuilder;

/// <summary>One run of the builder: finds the bundles of which something has changed, builds these and leaves the others alone.</summary>
public sealed class ContentBuild(string assetsFolder, string outputFolder, IReadOnlyList<IBuildStep> steps)
{
    /// <summary>The version of the game to which the built bundles belong.</summary>
    private const string GameVersion = "0.35.0.17";

    /// <summary>Changes with the builder and with the file forms of the assets.</summary>
    private static readonly string Builder = $"{typeof(ContentBuild).Module.ModuleVersionId} {typeof(Asset).Module.ModuleVersionId}";

    /// <summary>So many bundles are made side by side: their pictures lie in memory meanwhile.</summary>
    private static readonly ParallelOptions AFewAtATime = new() { MaxDegreeOfParallelism = 4 };

    private readonly string _manifest = Path.Combine(outputFolder, "bundles.xml");
    private readonly BuildCache _cache = new(outputFolder.TrimEnd('/', '\\') + ".cache");
    private readonly ConcurrentDictionary<string, string> _hashes = [];

    public Problems Problems { get; } = new(assetsFolder);

    /// <summary>How many pictures, sounds and the like this run had to make anew.</summary>
    public int Made => _cache.Made;

    /// <summary>The bundles that this run has written.</summary>
    public IReadOnlyList<string> Written { get; private set; } = [];

    /// <summary>Builds what has changed, or only that of one bundle. False when there were errors; then nothing is written.</summary>
    public bool Run(string? only = null)
    {
        ILookup<string, Job> bundles = steps.SelectMany(step => step.Parts(assetsFolder).Select(part => new Job(step, part))).ToLookup(job => job.Part.Bundle);
        Dictionary<string, string> keys = Keys(bundles);
        if (only != null && !keys.ContainsKey(only))
        {
            Problems.Unknown(assetsFolder, 0, $"there is no bundle \"{only}\"", only, keys.Keys);
            return false;
        }
        Dictionary<string, XElement> before = ReadManifest();
        string[] changed = [.. keys.Keys.Where(name => (only == null || name == only) && !IsUpToDate(name, keys[name], before))];
        bool isComplete = before.Remove(BundleTable.BundleName) && before.Keys.All(keys.ContainsKey);
        if (changed.Length == 0 && (only != null || isComplete)) return true;

        Catalogue catalogue = new();
        foreach (string name in before.Keys.Intersect(keys.Keys).Except(changed)) AddBuilt(name, catalogue);
        Job[] jobs = [.. changed.SelectMany(name => bundles[name])];
        Build(jobs.Where(job => !job.Step.UsesOthers), catalogue);
        Build(jobs.Where(job => job.Step.UsesOthers), catalogue);
        if (Problems.Errors > 0) return false;

        Directory.CreateDirectory(outputFolder);
        foreach (string gone in before.Keys.Except(keys.Keys).ToArray())
        {
            File.Delete(PathOf(gone));
            before.Remove(gone);
        }
        var entries = new ConcurrentDictionary<string, XElement>(before);
        Parallel.ForEach(changed, name => entries[name] = Write(name, keys[name], [.. bundles[name]]));
        entries[BundleTable.BundleName] = WriteTable(entries.Keys);
        WriteManifest(entries);
        _cache.Sweep();
        Written = changed;
        return true;
    }

    /// <summary>For each bundle a text that changes with everything the bundle is made from.</summary>
    private Dictionary<string, string> Keys(ILookup<string, Job> bundles)
    {
        Job[] jobs = [.. bundles.SelectMany(bundle => bundle)];
        Parallel.ForEach(jobs.SelectMany(job => job.Part.Files).Distinct(), file => _hashes[file] = BuildCache.HashOf(file));
        foreach (Job job in jobs) job.Key = KeyOf(job);
        string others = HashOfText(jobs.Where(job => !job.Step.UsesOthers).Select(job => job.Key));
        return bundles.ToDictionary(bundle => bundle.Key, bundle => HashOfText(bundle.Select(job => job.Step.UsesOthers ? job.Key + others : job.Key)));
    }

    private string KeyOf(Job job) => HashOfText(
        [Builder, job.Step.GetType().Name, job.Step.Version, job.Part.Bundle,
            .. job.Part.Files.SelectMany(file => new[] { Path.GetRelativePath(assetsFolder, file), _hashes[file] })]);

    private static string HashOfText(IEnumerable<string> texts) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', texts))).AsSpan(0, 16));

    /// <summary>The bundles that earlier runs have written and that are still there.</summary>
    private Dictionary<string, XElement> ReadManifest() =>
        File.Exists(_manifest) ? XElement.Load(_manifest).Elements("bundle").Where(bundle => File.Exists(PathOf(NameOf(bundle)))).ToDictionary(NameOf) : [];

    private void WriteManifest(IEnumerable<KeyValuePair<string, XElement>> entries)
    {
        // A run that is stopped here must not leave half a file behind.
        string unfinished = _manifest + ".new";
        IEnumerable<XElement> bundles = entries.OrderBy(entry => entry.Key, StringComparer.Ordinal).Select(entry => entry.Value);
        new XElement("root", new XAttribute("version", GameVersion), bundles).Save(unfinished);
        File.Move(unfinished, _manifest, true);
    }

    private static string NameOf(XElement entry) => (string)entry.Attribute("name")!;

    private bool IsUpToDate(string name, string key, Dictionary<string, XElement> before) =>
        before.TryGetValue(name, out XElement? entry) && (string?)entry.Attribute("made-of") == key
            && new FileInfo(PathOf(name)).Length == (long?)entry.Attribute("size");

    private void AddBuilt(string name, Catalogue catalogue)
    {
        string path = PathOf(name);
        using BundleFile file = BundleFile.Open(path);
        foreach (BundleEntry entry in file.Entries)
            catalogue.Add(new BuiltAsset(name, entry.Kind, entry.Name, () => ReadBuilt(path, entry)));
    }

    private static byte[] ReadBuilt(string path, BundleEntry entry)
    {
        using BundleFile file = BundleFile.Open(path);
        return file.Read(entry);
    }

    private void Build(IEnumerable<Job> jobs, Catalogue catalogue)
    {
        Job[] wave = [.. jobs];
        Parallel.ForEach(wave, AFewAtATime, job =>
        {
            var build = new PartBuild(job.Part.Bundle, assetsFolder, Problems, _cache, catalogue);
            job.Step.Build(job.Part, build);
            job.Built = build;
        });
        foreach (Job job in wave)
            foreach (BuiltAsset asset in job.Built!.Assets)
                if (!catalogue.Add(asset))
                    Problems.Add(job.Part.Files[0], 0, $"the bundle \"{job.Part.Bundle}\" has two assets of kind {asset.Kind} with the name \"{asset.Name}\"");
    }

    private XElement Write(string name, string key, IReadOnlyCollection<Job> jobs)
    {
        string[] dependencies = [.. jobs.SelectMany(job => job.Built!.Dependencies).Distinct().Where(bundle => bundle != name).Order(StringComparer.Ordinal)];
        return Write(name, key, dependencies, [.. jobs.SelectMany(job => job.Built!.Assets)]);
    }

    private XElement WriteTable(IEnumerable<string> bundles)
    {
        Dictionary<string, string[]> needs = bundles.Order(StringComparer.Ordinal).ToDictionary(name => name, name =>
        {
            using BundleFile file = BundleFile.Open(PathOf(name));
            return file.Dependencies.ToArray();
        });
        return Write(BundleTable.BundleName, "", [],
            [new BuiltAsset(BundleTable.BundleName, AssetKind.BundleTable, BundleTable.AssetName, () => PartBuild.Bytes(new BundleTable(needs).Write))]);
    }

    private XElement Write(string name, string key, string[] dependencies, IReadOnlyCollection<BuiltAsset> assets)
    {
        // A game that runs meanwhile goes on with the file that it has open.
        string unfinished = PathOf(name) + ".new";
        string hash = BundleFile.Write(unfinished, name, dependencies, [.. assets.Select(asset => (asset.Kind, asset.Name, asset.Contents()))]);
        File.Move(unfinished, PathOf(name), true);
        return new XElement("bundle", new XAttribute("name", name),
            new XAttribute("size", new FileInfo(PathOf(name)).Length.ToString(CultureInfo.InvariantCulture)),
            new XAttribute("hash", hash), new XAttribute("made-of", key));
    }

    private string PathOf(string bundle) => Path.Combine(outputFolder, bundle + ".bundle");

    private sealed class Job(IBuildStep step, BundlePart part)
    {
        public IBuildStep Step { get; } = step;
        public BundlePart Part { get; } = part;
        public string Key { get; set; } = "";
        public PartBuild? Built { get; set; }
    }
}
