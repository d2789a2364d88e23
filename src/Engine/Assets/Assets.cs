namespace Tillory.Engine;

/// <summary>All loaded bundles, and the one place to ask for an asset by its address "bundle/name".</summary>
public static class Assets
{
    private const string Resources = "resources";

    private static readonly List<Bundle> _loaded = [];

    /// <summary>By their hashes, what was unloaded while something of it was still in use.</summary>
    private static readonly Dictionary<string, WeakReference<Bundle>> _left = [];

    private static string _contentFolder = "";

    public static IReadOnlyList<Bundle> LoadedBundles => _loaded;

    /// <summary>False in a world without any content, as tests like it.</summary>
    public static bool IsOpen => _contentFolder.Length > 0;

    /// <summary>Names the folder with the bundles that come with the game. What was loaded from another one is unloaded.</summary>
    public static void Open(string contentFolder)
    {
        Close();
        _contentFolder = contentFolder;
    }

    public static void Close()
    {
        foreach (Bundle bundle in _loaded.ToArray()) bundle.Unload(false);
        _left.Clear();
        _contentFolder = "";
    }

    /// <summary>
    /// Loads a bundle of the game and all that it needs, which then stays as long as the content is open, whoever else has done with it.
    /// Null, after a report, when it is missing or damaged.
    /// </summary>
    public static Bundle? LoadBundle(string name)
    {
        if (Loaded(name) is { Stays: true } loaded) return loaded;
        List<string> needed = [name];
        for (int i = 0; i < needed.Count; i++)
            if (Keep(Loaded(needed[i]) ?? LoadFile(PathOf(needed[i]))) is { } bundle) needed.AddRange([.. bundle.Dependencies.Except(needed)]);
        return Loaded(name);
    }

    /// <summary>The same, and no frame waits for the disk.</summary>
    public static async Promise<Bundle?> LoadBundleAsync(string name)
    {
        HashSet<string> needed = [name];
        for (string[] next = [name]; next.Length > 0;)
        {
            Bundle?[] bundles = await Promise.All(next.Select(
                static async Promise<Bundle?> (other) => Keep(Loaded(other) ?? await LoadFileAsync(PathOf(other)))));
            next = [.. bundles.OfType<Bundle>().SelectMany(static bundle => bundle.Dependencies).Where(needed.Add)];
        }
        return Loaded(name);
    }

    /// <summary>Loads a bundle from any file, without those it needs. Null, after a report, when it is missing or damaged.</summary>
    public static Bundle? LoadFile(string path) => OpenFile(path) is { } file ? Take(file) : null;

    /// <summary>The same, and no frame waits for the disk.</summary>
    public static async Promise<Bundle?> LoadFileAsync(string path) => await Frames.InBackground(() => OpenFile(path)) is { } file ? Take(file) : null;

    /// <summary>Takes in a bundle, wherever its contents come from.</summary>
    public static Bundle Add(IBundleContents contents)
    {
        if (_left.Remove(contents.Hash, out WeakReference<Bundle>? left) && left.TryGetTarget(out Bundle? bundle))
        {
            // Else its pictures would be in memory twice.
            contents.Dispose();
            bundle.Return();
        }
        else
        {
            bundle = new Bundle(contents);
        }
        _loaded.Add(bundle);
        return bundle;
    }

    /// <summary>The loaded bundle of this name, or null.</summary>
    public static Bundle? Loaded(string name) => Loaded(name.AsSpan());

    /// <summary>The asset "bundle/name" from a loaded bundle. A missing one is reported once and is null: it shows nothing and stops nobody.</summary>
    public static T? Find<T>(string address) where T : class
    {
        if (TryFind(typeof(T), address) is { } found) return (T)found;
        Report.ErrorOnce(BundleOf(address) == null
            ? $"There is no {typeof(T).Name} \"{address}\": its bundle is not loaded."
            : $"There is no {typeof(T).Name} \"{address}\".");
        return null;
    }

    /// <summary>The first asset of this name and type in the resources or in any loaded bundle, or null.</summary>
    public static T? FindAnywhere<T>(string name) where T : class
    {
        if (Resource<T>(name) is { } resource) return resource;
        foreach (Bundle bundle in _loaded)
            if (bundle.Load<T>(name) is { } found) return found;
        return null;
    }

    internal static object? TryFind(Type type, string address) => BundleOf(address)?.Load(type, address[(address.IndexOf('/') + 1)..]);

    internal static IEnumerable<string> AddressesOf(Type type) => _loaded.SelectMany(bundle => bundle.NamesOf(type).Select(name => $"{bundle.Name}/{name}"));

    /// <summary>Something of the resources that are always there, by its path without ending; null when there is no such thing.</summary>
    public static T? Resource<T>(string path) where T : class =>
        (Loaded(Resources) ?? (File.Exists(PathOf(Resources)) ? LoadBundle(Resources) : null))?.Load<T>(path);

    /// <summary>Goes on with the new files of bundles that have been built anew: whoever asks for an asset gets what it is now.</summary>
    public static void Renew()
    {
        Renew(PathOf);
        foreach (string needed in _loaded.SelectMany(static bundle => bundle.Dependencies).ToArray()) LoadBundle(needed);
    }

    /// <summary>The same, without anything new that these need.</summary>
    /// <param name="findFile">Where the bundle of this name lies now. Null for one that stays as it is.</param>
    public static void Renew(Func<string, string?> findFile)
    {
        _left.Clear();
        var renewed = new HashSet<string>();
        foreach (Bundle bundle in _loaded.ToArray())
        {
            if (findFile(bundle.Name) is not { } path || !File.Exists(path) || OpenFile(path) is not { } file) continue;
            if (file.Hash == bundle.Hash)
            {
                file.Dispose();
                continue;
            }
            bundle.Replace(file);
            renewed.Add(bundle.Name);
        }
        // What uses something of them has the old one in its hands.
        while (_loaded.Find(bundle => !renewed.Contains(bundle.Name) && bundle.Dependencies.Any(renewed.Contains)) is { } user)
        {
            user.LetGo();
            renewed.Add(user.Name);
        }
    }

    /// <summary>Frees the memory of all loaded assets to which nothing refers any more. Somebody who asks for one later gets it made anew.</summary>
    public static void UnloadUnused()
    {
        Action[] keepLiving = [.. _loaded.Select(bundle => bundle.LetGo())];
        GC.Collect();
        GC.WaitForPendingFinalizers();
        foreach (Action keep in keepLiving) keep();
    }

    private static BundleFile? OpenFile(string path)
    {
        try
        {
            return BundleFile.Open(path);
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Report.ErrorOnce($"The bundle {path} cannot be loaded: {error.Message}");
            return null;
        }
    }

    private static Bundle Take(BundleFile file)
    {
        if (Loaded(file.Name) is not { } loaded) return Add(file);
        file.Dispose();
        return loaded;
    }

    private static Bundle? Keep(Bundle? bundle)
    {
        bundle?.Stays = true;
        return bundle;
    }

    private static string PathOf(string bundle) => Path.Combine(_contentFolder, bundle + ".bundle");

    internal static void Forget(Bundle bundle, bool isInUse)
    {
        _loaded.Remove(bundle);
        if (isInUse && bundle.Hash.Length > 0) _left[bundle.Hash] = new WeakReference<Bundle>(bundle);
    }

    private static Bundle? BundleOf(string address) => Loaded(address.AsSpan(0, Math.Max(0, address.IndexOf('/'))));

    private static Bundle? Loaded(ReadOnlySpan<char> name)
    {
        foreach (Bundle bundle in _loaded)
            if (name.Equals(bundle.Name, StringComparison.OrdinalIgnoreCase)) return bundle;
        return null;
    }
}
