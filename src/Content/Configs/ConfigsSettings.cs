namespace QN.Configs;

/// <summary>What a game decides about its configs, and the register of their classes.</summary>
public sealed class ConfigsSettings<TPack>(bool enableConfigs, bool enableEncryptConfigs, bool enableRuntimeValidate,
    bool enableDetailedSummary, string configsFilename,
    TPack[] packs, bool enableETagChangedCheck, TimeSpan requestPeriod) where TPack : notnull
{
    private readonly Dictionary<string, ConfigSetup<TPack>> _registeredConfigs = new(32);

    /// <summary>Saved copies and downloads are used. Off: the game plays on what it came with.</summary>
    public bool EnableConfigs { get; } = enableConfigs;

    /// <summary>Saved copies are Base64 text.</summary>
    public bool EnableEncryptConfigs { get; } = enableEncryptConfigs;

    /// <summary>Downloaded configs are checked against their schemas.</summary>
    public bool EnableRuntimeValidate { get; } = enableRuntimeValidate;

    public bool EnableDetailedSummary { get; } = enableDetailedSummary;

    /// <summary>Name of the index of saved copies.</summary>
    public string ConfigsFilename { get; } = configsFilename;

    public TPack[] Packs { get; } = packs;

    public bool EnableETagChangedCheck { get; } = enableETagChangedCheck;

    /// <summary>Least time between the starts of two downloads; zero allows any.</summary>
    public TimeSpan RequestPeriod { get; } = requestPeriod;

    public bool EnableRequestPeriodCheck => RequestPeriod != TimeSpan.Zero;

    public void RegisterConfig<T>(TPack pack) where T : IConfig, new() =>
        _registeredConfigs.Add(typeof(T).Name, new ConfigSetup<TPack>(pack, typeof(T).Name, static () => new T()));

    public ConfigSetup<TPack>? TryCreateSetup(string configName) => _registeredConfigs.GetValueOrDefault(configName);
}
