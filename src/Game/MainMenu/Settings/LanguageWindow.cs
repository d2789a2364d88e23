namespace Tillory.MainMenu;

/// <summary>Offers all languages of the game.</summary>
[WindowContent(WindowContentType.MainMenu)]
public sealed class LanguageWindow : BaseWindow
{
    /// <summary>One for each language, and perhaps some to spare.</summary>
    public required List<LanguageContainer> LanguageContainers { get; init; }

    public void Init(LocaleController locale)
    {
        for (int i = 0; i < LanguageContainers.Count; i++)
        {
            LanguageContainer container = LanguageContainers[i];
            container.Node.Active = i < LocaleUtils.SupportedLanguages.Count;
            if (container.Node.Active) container.Init(LocaleUtils.SupportedLanguages[i], locale);
        }
        Controller.Show();
    }
}
