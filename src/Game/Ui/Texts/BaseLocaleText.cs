namespace Tillory.Ui;

/// <summary>Writes a text of the game into the label beside it, and again when the player changes the language.</summary>
public abstract class BaseLocaleText : GameComponent
{
    public Label TextComponent => field ??= Get<Label>()!;

    protected static LocaleController Locale => GameState.Instance.LocaleController;

    public abstract void UpdateText();

    protected override void OnStarted()
    {
        UpdateText();
        Listen<SettingsLanguageChanged>(_ => UpdateText());
    }
}
