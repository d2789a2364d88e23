namespace Quarnel.AdCommon;

/// <summary>The ad window's words, one table a language. What a language lacks is said in English.</summary>
public sealed class LocalizationManager
{
    private const string OverrideLanguageKey = "Quarnel.VentrixAdNetwork.OverrideLanguage";
    private const string LocalesPath = "QuarnelAdCommon/Locales/";

    private readonly AdCommonSettings _settings;
    private readonly Dictionary<string, string> _english;
    private Dictionary<string, string>? _words;
    private SystemLanguage _language;

    public LocalizationManager(AdCommonSettings settings)
    {
        _settings = settings;
        _language = FindLanguage();
        _english = Load(SystemLanguage.English);
    }

    private Dictionary<string, string> Words => _words ??= _language == SystemLanguage.English ? _english : Load(_language);

    /// <summary>Nothing, after a warning, when no table has the key.</summary>
    public string GetLocalizedValueByKey(string key)
    {
        if (TryTranslate(key) is { } value) return value;
        _settings.Warning("Quarnel.LocalizationManager.GetLocalizedValueByKey: key = {0}, language = {1}, not found", key, _language);
        return "";
    }

    /// <summary>What a key stands for; a text that is no key is what it says itself.</summary>
    public string Translate(string text) => TryTranslate(text) ?? text;

    /// <summary>The text for the player's language, of a table with the names of languages.</summary>
    public string GetLocalizedValueFrom(IReadOnlyDictionary<string, string> texts, string defaultValue) =>
        texts.TryGetValue(_language.ToString(), out string? value) ? value : defaultValue;

    /// <summary>The player has chosen a language. This device keeps it in mind.</summary>
    public void OverrideLanguage(SystemLanguage language)
    {
        _settings.Info("Quarnel.LocalizationManager.OverrideLanguage: language = {0}", language);
        _language = language;
        _words = null;
        ProjectContextResolver.DeviceStorage.SetString(OverrideLanguageKey, language.ToString());
    }

    private string? TryTranslate(string key) => Words.TryGetValue(key, out string? value) || _english.TryGetValue(key, out value) ? value : null;

    private SystemLanguage FindLanguage()
    {
        string chosen = ProjectContextResolver.DeviceStorage.GetString(OverrideLanguageKey);
        _settings.Info("Quarnel.LocalizationManager.LoadLanguage: overrideLanguageStr = {0}", chosen);
        if (Enum.TryParse(chosen, out SystemLanguage language) && Enum.IsDefined(language) && language != SystemLanguage.Unknown) return language;
        _settings.Info("Quarnel.LocalizationManager.LoadLanguage: systemLanguage = {0}", SystemInfo.Language);
        return SystemInfo.Language;
    }

    private Dictionary<string, string> Load(SystemLanguage language)
    {
        if (Assets.Resource<TextAsset>(LocalesPath + language) is not { } table)
        {
            _settings.Info("Quarnel.LocalizationManager.LoadLocaleStorage: localeStorageAsset is null, language = {0}, localeStoragePath = {1}",
                language, LocalesPath + language);
            return [];
        }
        try
        {
            Dictionary<string, string> words = AdJson.Read<Dictionary<string, string>>(table.Text);
            _settings.Info("Quarnel.LocalizationManager.LoadLocaleStorage: language = {0}, success ({1} entries)", language, words.Count);
            return words;
        }
        catch (Exception exception)
        {
            _settings.Error("Quarnel.LocalizationManager.LoadLocaleStorage: the table of {0} cannot be read", language);
            _settings.LogExceptionCallback(exception);
            return [];
        }
    }
}
