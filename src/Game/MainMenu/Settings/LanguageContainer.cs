namespace Tillory.MainMenu;

/// <summary>A language, in its own words. The chosen one has a mark.</summary>
public sealed class LanguageContainer : GameComponent
{
    private SystemLanguage _language;

    public required Button Button { get; init; }
    public required LocaleTextDynamic LanguageText { get; init; }

    /// <summary>What only the chosen language has.</summary>
    public required Node CheckRoot { get; init; }

    public void Init(SystemLanguage language, LocaleController locale)
    {
        _language = language;
        LanguageText.SetText($"MainMenu.LanguageWindow.Languages.{language}");
        Button.Clicked += () => locale.CurrentLocale = language;
        EventManager.Subscribe<SettingsLanguageChanged>(this, Mark);
        Mark(new SettingsLanguageChanged(locale.CurrentLocale));
    }

    public void Deinit()
    {
        EventManager.Unsubscribe<SettingsLanguageChanged>(Mark);
        Button.RemoveAllListeners();
    }

    private void Mark(SettingsLanguageChanged change) => CheckRoot.Active = change.Language == _language;
}
