using System.Xml;

namespace QN.Configs;

/// <summary>The one place to get a config from: the newest saved copy, else the one that came with the game.</summary>
public interface IConfigsLoader
{
    bool CanStartDownloadNewConfigs { get; }

    /// <summary>Another number whenever a download has brought new configs.</summary>
    int Edition { get; }

    /// <summary>The index lists a saved copy; whether it is sound shows only when it is loaded.</summary>
    bool HasConfigInSave<T>(string? variant = null) where T : class, IConfig, new();

    string GetUniqueConfigFilename<T>(string? variant = null) where T : class, IConfig, new();

    /// <summary>A piece of work for any thread that loads the saved copy ahead of time.</summary>
    Action LoadFromSaveToCache<T>(string? variant = null) where T : class, IConfig, new();

    /// <summary>The same for a document that <see cref="LoadEmbeddedAsset{T}"/> has fetched.</summary>
    Action LoadEmbeddedFromDocument<T>(XmlDocument? document, string fileName, string? variant = null) where T : class, IConfig, new();

    /// <summary>None when the config is already in memory or does not come with the game.</summary>
    XmlDocument? LoadEmbeddedAsset<T>(string? variant = null) where T : class, IConfig, new();

    T? GetLatest<T>(string? variant = null) where T : class, IConfig, new();

    /// <summary>The newest that the game can go on with. A server's may be good XML and still lead nowhere: then the one that came with the game counts.</summary>
    T? GetLatest<T>(Func<T, bool> isUsable, string? variant = null) where T : class, IConfig, new() =>
        GetLatest<T>(variant) is { } latest && isUsable(latest) ? latest : GetEmbedded<T>(variant);

    T? GetEmbedded<T>(string? variant = null) where T : class, IConfig, new();

    /// <summary>Like <see cref="GetLatest{T}"/>, and tells whether it is the game's own copy of a pack that was never downloaded.</summary>
    T? GetOutdatable<T>(out bool isOutdated, string? variant = null) where T : class, IConfig, new();

    /// <summary>Forgets the config in memory; the next one who asks gets it read again.</summary>
    void Unload<T>(string? variant = null) where T : class, IConfig, new();

    /// <summary>Starts a download or joins the running one. Resolves when it has ended, however it ended; never rejects.</summary>
    Promise DownloadNewestConfigs();

    void ClearEmbeddedConfigs();

    void ClearSavedConfigs();

    /// <summary>The next download may start at once.</summary>
    void ResetLastLoadTime();

    /// <summary>Gets each document's root, the config's name and the variant before the config is read from it, and may change the document.</summary>
    void SetConfigPreprocessor(Func<XmlNode, string, string, bool>? preprocessor);
}
