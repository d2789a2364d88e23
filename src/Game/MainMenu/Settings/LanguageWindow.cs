namespace Tillory.MainMenu;

/// <summary>Offers the languages that the game has words for.</summary>
[WindowContent(WindowContentType.MainMenu)]
public sealed class LanguageWindow : BaseWindow
{
    /// <summary>One for each language that the game may ever speak.</summary>
    public required List<LanguageContainer> LanguageContainers { get; init; }

    public void Init(LocaleController locale)
    {
        for (int i = 0; i < LanguageContainers.Count; i++)
        {
            LanguageContainer container = LanguageContainers[i];
            container.Node.Active = i < LocaleUtils.SupportedLanguages.Count && locale.HasTexts(LocaleUtils.SupportedLanguages[i]);
            if (container.Node.Active) container.Init(LocaleUtils.SupportedLanguages[i], locale);
        }
        Controller.Show();
    }
}
