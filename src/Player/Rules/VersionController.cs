namespace Tillory.Core.Controller;

/// <summary>Knows whether this client is too old to play, and notices when there are newer configs.</summary>
public sealed class VersionController(ISavedGame owner, IConfigsLoader configs) : BaseStateController(owner)
{
    private VersionConfig _config = new();

    /// <summary>Null until the game is loaded: nobody needs to hear of the version that it begins with.</summary>
    private string? _lastSeenVersion;

    public override string Name => "version";

    /// <summary>Fired with the new version.</summary>
    public EventBus<string> OnConfigVersionUpdated { get; } = new();

    public string ConfigVersion => _config.VersionInfo.ConfigVersion;

    public bool IsDeprecated => _config.VersionInfo.IsDeprecated;

    public override void Reset() => _lastSeenVersion = null;

    public override void PostLoad() => _lastSeenVersion = ConfigVersion;

    public override void TryRefreshConfig()
    {
        _config = configs.GetLatest<VersionConfig>() ?? _config;
        if (_lastSeenVersion == null || _lastSeenVersion == ConfigVersion) return;
        _lastSeenVersion = ConfigVersion;
        OnConfigVersionUpdated.Fire(ConfigVersion);
    }
}
