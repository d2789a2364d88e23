namespace Tillory.MainMenu;

/// <summary>A language, in its own words. The chosen one has a mark.</summary>
public sealed class LanguageContainer : WindowPart
{
    /// <summary>How {0} is called.</summary>
    public const string TextId = "MainMenu.LanguageWindow.Languages.{0}";

    private SystemLanguage _language;

    public required Button Button { get; init; }
    public required LocaleTextDynamic LanguageText { get; init; }

    /// <summary>What only the chosen language has.</summary>
    public required Node CheckRoot { get; init; }

    public void Init(SystemLanguage language, LocaleController locale)
    {
        _language = language;
        LanguageText.SetText(string.Format(null, TextId, language));
        Listen(Button, () => locale.CurrentLocale = language);
        Listen<SettingsLanguageChanged>(Mark);
        Mark(new SettingsLanguageChanged(locale.CurrentLocale));
    }

    private void Mark(SettingsLanguageChanged change) => CheckRoot.Active = change.Language == _language;
}
