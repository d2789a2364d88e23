namespace QN.CDN;

/// <summary>
/// The servers that content comes from: a list of base addresses for each mode, and the mode in force, separately for everything, for bundles
/// and for configs. Where changing is enabled, the choice is remembered on the device.
/// </summary>
public sealed class CdnSettings<TMode> where TMode : notnull
{
    private const string ConfigsSwitchKey = "cdn_configs_disable";

    private readonly IReadOnlyDictionary<TMode, string[]>? _lists;
    private readonly Func<IReadOnlyDictionary<TMode, string[]>>? _provider;
    private readonly TMode _initialMode;
    private readonly Func<string, TMode, TMode> _parse;
    private readonly Func<TMode, string> _format;
    private readonly List<TMode> _availableModes = [];
    private readonly Kind _general, _bundles, _configs;

    public CdnSettings(IReadOnlyDictionary<TMode, string[]> baseCdnsByType, TMode initialMode,
        bool isChangeEnabled, Func<string, TMode, TMode> parse, Func<TMode, string> format)
        : this(baseCdnsByType, null, initialMode, isChangeEnabled, parse, format) { }

    /// <summary>The provider is asked anew whenever addresses are needed.</summary>
    public CdnSettings(Func<IReadOnlyDictionary<TMode, string[]>> provider, TMode initialMode,
        bool isChangeEnabled, Func<string, TMode, TMode> parse, Func<TMode, string> format)
        : this(null, provider, initialMode, isChangeEnabled, parse, format) { }

    private CdnSettings(IReadOnlyDictionary<TMode, string[]>? lists,
        Func<IReadOnlyDictionary<TMode, string[]>>? provider, TMode initialMode, bool isChangeEnabled,
        Func<string, TMode, TMode> parse, Func<TMode, string> format)
    {
        _lists = lists;
        _provider = provider;
        _initialMode = initialMode;
        _parse = parse;
        _format = format;
        IsChangeEnabled = isChangeEnabled;
        _general = new Kind(this, "cdn_mode");
        _bundles = new Kind(this, "cdn_mode_bundles");
        _configs = new Kind(this, "cdn_mode_configs");
    }

    public bool IsChangeEnabled { get; }

    public TMode CurrentMode { get => _general.Mode; set => _general.Change(value); }
    public TMode CurrentBundlesMode { get => _bundles.Mode; set => _bundles.Change(value); }
    public TMode CurrentConfigsMode { get => _configs.Mode; set => _configs.Change(value); }

    public string[] BaseCdns => _general.List;
    public string[] BaseBundlesCdns => _bundles.List;
    public string[] BaseConfigsCdns => _configs.List;

    /// <summary>Where the game's own addresses begin.</summary>
    public string OriginCdn => BaseCdns[0];

    public IReadOnlyDictionary<TMode, string[]> BaseCdnsByType => _lists ?? _provider!();

    /// <summary>The modes one could change to. All three lists are one, filled anew with each call.</summary>
    public IReadOnlyList<TMode> AvailableModes => ListModesBut(CurrentMode);

    public IReadOnlyList<TMode> AvailableBundlesModes => ListModesBut(CurrentBundlesMode);
    public IReadOnlyList<TMode> AvailableConfigsModes => ListModesBut(CurrentConfigsMode);

    public bool CdnConfigsLoadIsActive
    {
        get => ProjectContextResolver.DeviceStorage.GetBool(ConfigsSwitchKey);
        set => ProjectContextResolver.DeviceStorage.SetBool(ConfigsSwitchKey, value);
    }

    private List<TMode> ListModesBut(TMode current)
    {
        _availableModes.Clear();
        if (IsChangeEnabled) _availableModes.AddRange(BaseCdnsByType.Keys.Where(mode => !mode.Equals(current)));
        return _availableModes;
    }

    private sealed class Kind
    {
        private readonly CdnSettings<TMode> _settings;
        private readonly string _key;
        private string[] _list = [];

        public Kind(CdnSettings<TMode> settings, string key)
        {
            _settings = settings;
            _key = key;
            Mode = Load();
        }

        public TMode Mode { get; private set; }

        public string[] List => _settings._provider == null ? _list : _settings._provider().GetValueOrDefault(Mode, []);

        public void Change(TMode mode)
        {
            if (!_settings.IsChangeEnabled) return;
            ProjectContextResolver.DeviceStorage.SetString(_key, _settings._format(mode));
            Mode = Load();
        }

        private TMode Load()
        {
            string stored = _settings.IsChangeEnabled ? ProjectContextResolver.DeviceStorage.GetString(_key) : "";
            TMode mode = stored.Length == 0 ? _settings._initialMode : _settings._parse(stored, _settings._initialMode);
            _list = _settings.BaseCdnsByType.GetValueOrDefault(mode, []);
            return mode;
        }
    }
}
