namespace Tillory.Core.Controller;

/// <summary>The language of the game and all its texts. They are there from the end of loading on.</summary>
/// <param name="findPlatformSuffix">Ends the ids of texts that only this platform shows in place of the usual ones. Empty when it has none.</param>
public sealed class LocaleController(ISavedGame owner, IConfigsLoader configs, Func<string> findPlatformSuffix) : RecordController<LocaleControllerState>(owner)
{
    private const string NoText = "---";

    private IReadOnlyDictionary<string, string> _texts = new Dictionary<string, string>();

    /// <summary>Null until it is found.</summary>
    private string? _platformSuffix;

    public override string Name => "locale";

    /// <summary>A language that the game does not speak becomes the nearest one that it does.</summary>
    public SystemLanguage CurrentLocale
    {
        get => Saved.CurrentLocale;
        set
        {
            Saved.CurrentLocale = LocaleUtils.FixLanguage(value);
            TryRefreshConfig();
            TellLanguage();
            Owner.Save();
        }
    }

    /// <summary>"en".</summary>
    public string CurrentLocaleCode => LocaleUtils.SystemLanguageToLocaleCode(CurrentLocale);

    /// <summary>"English".</summary>
    public string CurrentLocaleString => CurrentLocale.ConvertToString();

    public override void Reset()
    {
        base.Reset();
        _platformSuffix = null;
        _texts = new Dictionary<string, string>();
    }

    public override void TryRefreshConfig()
    {
        LocaleConfig? texts = configs.GetLatest<LocaleConfig>(CurrentLocaleString) is { Translations.Count: > 0 } translated ? translated
            : configs.GetEmbedded<LocaleConfig>(LocaleUtils.DefaultLanguage.ConvertToString());
        if (texts == null)
            Log.TraceErrorFormat(FarmLogTag.Locale, "LocaleController.ReloadDefaultLocale(). Loading embedded locale fail! {0}", LocaleUtils.DefaultLanguage);
        else _texts = texts.Translations;
    }

    public override void PostLoad() => TellLanguage();

    public bool CanTrans(string stringId) => _texts.GetOrEmpty(stringId).Length > 0;

    /// <summary>How many texts there are with this id and a number behind it, counted from 0. Each language may have its own.</summary>
    public int CountVariants(string stringId)
    {
        int count = 0;
        while (CanTrans(stringId + count)) count++;
        return count;
    }

    /// <summary>The text of an id in the player's language, or "---".</summary>
    public string Trans(string stringId)
    {
        if (GetPlatformSuffix() is { Length: > 0 } suffix && _texts.TryGetValue(stringId + suffix, out string? own)) return LocaleUtils.FixCustomTags(own);
        return _texts.GetOrEmpty(stringId) is { Length: > 0 } text ? LocaleUtils.FixCustomTags(text) : NoText;
    }

    /// <summary>The same with the arguments in the places of {0}, {1} and so on.</summary>
    public string TransFormat(string stringId, params ReadOnlySpan<object?> arguments)
    {
        try
        {
            return string.Format(null, Trans(stringId), arguments);
        }
        catch (FormatException exception)
        {
            Log.TraceErrorFormat(FarmLogTag.Locale, "LocaleController.TransFormat({0}) Format error: {1}", stringId, exception.Message);
            return NoText;
        }
    }

    /// <summary>Asks again as long as the platform does not know.</summary>
    private string GetPlatformSuffix()
    {
        try
        {
            return _platformSuffix ??= findPlatformSuffix();
        }
        catch (Exception exception)
        {
            Log.TraceException(exception);
            return "";
        }
    }

    private void TellLanguage()
    {
        Fonts.Language = CurrentLocaleString;
        EventManager.Fire(new SettingsLanguageChanged(CurrentLocale));
        UserProperty.Tell("language", CurrentLocaleString);
    }
}
