using System.Text;

namespace Tillory.Engine;

/// <summary>An open bundle file. Its assets are made when they are first asked for, and then stay the same objects.</summary>
public sealed class Bundle
{
    private readonly IBundleContents _file;
    private readonly ILookup<string, int> _indices;
    private readonly Asset?[] _loaded;
    private readonly bool[] _isBroken;
    private Action? _keepLiving;
    private Bundle? _successor;

    internal Bundle(IBundleContents file)
    {
        _file = file;
        _indices = Enumerable.Range(0, file.Entries.Count).ToLookup(i => file.Entries[i].Name, StringComparer.OrdinalIgnoreCase);
        _loaded = new Asset?[file.Entries.Count];
        _isBroken = new bool[file.Entries.Count];
    }

    public string Name => _file.Name;
    public string Hash => _file.Hash;
    public IReadOnlyList<string> Dependencies => _file.Dependencies;
    public bool IsUnloaded { get; private set; }

    /// <summary>Somebody needs it who never says that they have done with it.</summary>
    internal bool Stays { get; set; }

    /// <summary>What of it is in memory.</summary>
    public IEnumerable<Asset> LoadedAssets => _loaded.OfType<Asset>();

    /// <summary>
    /// The asset of this name and type, or null. Capitals do not matter. Several kinds may share a name.
    /// Asked for a component type, a template answers with its component.
    /// </summary>
    public T? Load<T>(string name) where T : class => (T?)Load(typeof(T), name);

    internal object? Load(Type type, string name)
    {
        if (_successor != null) return _successor.Load(type, name);
        foreach (int index in _indices[name])
            if (Load(index, type) is { } found) return found;
        return null;
    }

    public IEnumerable<string> NamesOf(AssetKind kind) => _file.Entries.Where(entry => entry.Kind == kind).Select(entry => entry.Name);

    /// <summary>The names of all assets that may be of this type.</summary>
    internal IEnumerable<string> NamesOf(Type type) =>
        _file.Entries.Where(entry => AssetReader.Of(entry.Kind)?.MayGive(type) == true).Select(entry => entry.Name);

    /// <summary>All assets of this type in the order in which the bundle holds them.</summary>
    public IReadOnlyList<T> LoadAll<T>() where T : class
    {
        if (_successor != null) return _successor.LoadAll<T>();
        var all = new List<T>();
        for (int i = 0; i < _loaded.Length; i++)
            if (Load(i, typeof(T)) is T found) all.Add(found);
        return all;
    }

    /// <summary>
    /// Ends the use of the file. Assets that were loaded live on when they are kept, else they are destroyed. A bundle that <see cref="Assets.LoadBundle"/>
    /// has brought for somebody stays as it is, unless its assets are to go too.
    /// </summary>
    public void Unload(bool keepLoaded)
    {
        _successor?.Unload(keepLoaded);
        if (IsUnloaded || Stays && keepLoaded) return;
        IsUnloaded = true;
        Assets.Forget(this, keepLoaded);
        // Kept pictures may still have to fetch their pixels: then the file closes when the last of them is gone.
        if (keepLoaded)
        {
            _keepLiving = LetGo();
            return;
        }
        foreach (Asset? asset in _loaded) asset?.Destroy();
        _file.Dispose();
    }

    /// <summary>The bundle has been built anew. What was loaded stays as it was; whoever asks this one for more gets it from the new one.</summary>
    internal void Replace(IBundleContents contents)
    {
        bool stays = Stays;
        Stays = false;
        Unload(true);
        _successor = Assets.Add(contents);
        _successor.Stays = stays;
    }

    /// <summary>Goes on with what still lives of it.</summary>
    internal void Return()
    {
        _successor = null;
        _keepLiving!();
        IsUnloaded = false;
    }

    /// <summary>Stops keeping the loaded assets alive. What still lives when the returned action runs is kept again.</summary>
    internal Action LetGo()
    {
        WeakReference[] loaded = [.. _loaded.Select(asset => new WeakReference(asset))];
        Array.Clear(_loaded);
        return () =>
        {
            for (int i = 0; i < loaded.Length; i++) _loaded[i] = (Asset?)loaded[i].Target;
        };
    }

    internal byte[] Read(BundleEntry entry) => _file.Read(entry);

    internal Stream OpenLarge(BundleEntry entry) => _file.Open(entry);

    internal byte[] ReadStart(BundleEntry entry, int length) => _file.ReadStart(entry, length);

    internal BinaryReader Open(BundleEntry entry) => new(new MemoryStream(Read(entry)), Encoding.UTF8);

    private object? Load(int index, Type type)
    {
        BundleEntry entry = _file.Entries[index];
        if (IsUnloaded || _isBroken[index] || AssetReader.Of(entry.Kind) is not { } reader || !reader.MayGive(type)) return null;
        return (_loaded[index] ?? Make(index, entry, reader))?.As(type);
    }

    private Asset? Make(int index, BundleEntry entry, AssetReader reader)
    {
        try
        {
            if (reader.Read(this, entry) is { } asset)
            {
                _loaded[index] = asset;
                asset.Name = entry.Name;
                asset.Bundle = Name;
                asset.Complete();
                return asset;
            }
        }
        catch (Exception error) when (error is IOException or InvalidDataException)
        {
            Report.Error($"{entry.Kind} \"{Name}/{entry.Name}\" cannot be read: {error.Message}");
        }
        _isBroken[index] = true;
        return null;
    }
}
