/*
 * Picks one setup by mode and answers from its service addresses. The constructor and the mode
 * setter both end in Load, which sets the current mode and its addresses together, so the two
 * always belong to the same setup.
 */
using System.Text;

namespace QN.Api;

/// <summary>Which servers the game's services talk to. A mode that allows it can be left for another, which is remembered on the device.</summary>
public sealed class ApiSettings
{
    private const string ModeKey = "api_mode";

    private readonly string _initialMode;
    private readonly IReadOnlyDictionary<string, ApiSetup> _setups;
    private string _currentMode = "";
    private IReadOnlyDictionary<string, string> _services = new Dictionary<string, string>();

    public ApiSettings(string initialMode, IReadOnlyDictionary<string, ApiSetup> setups)
    {
        _initialMode = initialMode;
        _setups = setups;
        Load();
    }

    public string CurrentMode
    {
        get => _currentMode;
        // A mode that the current one does not list is ignored without an error. The choice is
        // stored first because Load reads it back from the device.
        set
        {
            if (!AvailableModes.Contains(value)) return;
            ProjectContextResolver.DeviceStorage.SetString(ModeKey, value);
            Load();
        }
    }

    public IReadOnlySet<string> AvailableModes => _setups[_currentMode].AvailableModes;

    /// <summary>
    /// An unknown service gives an empty text, not an exception.
    /// </summary>
    public string GetBaseUrl(string service) => _services.GetValueOrDefault(service, "");

    /// <summary>
    /// Starts from the initial mode, which must be a key of the setups. The stored mode replaces it
    /// only if the initial setup lists other modes and the stored one has a setup.
    /// </summary>
    private void Load()
    {
        ApiSetup initial = _setups[_initialMode];
        _currentMode = _initialMode;
        _services = initial.ServicesBase;
        if (initial.AvailableModes.Count == 0) return;
        string stored = ProjectContextResolver.DeviceStorage.GetString(ModeKey);
        if (!_setups.TryGetValue(stored, out ApiSetup? chosen)) return;
        _currentMode = stored;
        _services = chosen.ServicesBase;
        EngineConsole.Write(ConsoleKind.Log, "", Describe());
    }

    private string Describe()
    {
        var text = new StringBuilder($"New Api Mode is '{_currentMode}'\n");
        foreach ((string service, string url) in _services) text.Append($"'{service}' => '{url}'\n");
        return text.ToString();
    }
}
