using System.Collections.Concurrent;
using System.Xml;

namespace QN.Configs;

/// <summary>What the loader knows, by config file name. The frame's thread and the config worker both use it.</summary>
public sealed class ConfigsLoaderState<TPack>(ConfigsUtils<TPack> utils) where TPack : notnull
{
    private readonly Lock _lock = new();
    private readonly Dictionary<string, SavedEntry> _savedEntries = new(32);
    private readonly HashSet<TPack> _downloadedConfigsPacks = new(utils.Comparer);

    public ConcurrentDictionary<string, ConfigInfo> EmbeddedConfigs { get; } = new();

    public ConcurrentDictionary<string, ConfigInfo> ConfigsFromSave { get; } = new();

    /// <summary>For sources that number their packs.</summary>
    public ConcurrentDictionary<TPack, int> DownloadedConfigPackVersions { get; } = new(utils.Comparer);

    /// <inheritdoc cref="IConfigsLoader.Edition"/>
    public int Edition { get; private set; }

    /// <summary>Whether the last processing of downloaded packs went well.</summary>
    public bool LatestSuccess { get; set; }

    public bool IsDownloaded(TPack pack)
    {
        lock (_lock) return _downloadedConfigsPacks.Contains(pack);
    }

    public void AddDownloaded(IEnumerable<TPack> packs)
    {
        lock (_lock) _downloadedConfigsPacks.UnionWith(packs);
    }

    public SavedEntry? FindSaved(string fileName)
    {
        lock (_lock) return _savedEntries.GetValueOrDefault(fileName);
    }

    public void RemoveSaved(string fileName)
    {
        lock (_lock) _savedEntries.Remove(fileName);
    }

    /// <summary>Takes over what a successful processing has saved.</summary>
    public void Merge(ConfigsTaskQueue<TPack>.Result result)
    {
        if (result.SavedEntries.Count > 0) Edition++;
        lock (_lock)
        {
            _downloadedConfigsPacks.UnionWith(result.Packs);
            foreach ((string fileName, SavedEntry entry) in result.SavedEntries) _savedEntries[fileName] = entry;
        }
        foreach ((string fileName, ConfigInfo info) in result.ConfigsFromSave) ConfigsFromSave[fileName] = info;
    }

    public void ReadIndex(XmlNode root)
    {
        Dictionary<string, SavedEntry> entries = root.LoadNodeDict("config", static _ => new SavedEntry());
        string[] packs = [.. root.Children("pack").Select(static pack => pack.GetNotEmptyStringAttr("name"))];
        lock (_lock)
        {
            foreach ((string fileName, SavedEntry entry) in entries) _savedEntries[fileName] = entry;
            _downloadedConfigsPacks.UnionWith(packs.Select(utils.GetPackFromString));
        }
    }

    public void WriteIndex(XmlElement root)
    {
        lock (_lock)
        {
            root.SaveNodeDict("config", _savedEntries);
            root.SaveNodeList("pack", "name", _downloadedConfigsPacks.Select(utils.GetConfigsPackString));
        }
    }
}
