/*
 * Pairs the containers by index with LocaleUtils.SupportedLanguages, while the choice itself is
 * made in LanguageContainer. CheckDescription logs what the window lacks for that, be it
 * containers or texts. Init then fills and shows what there is.
 */
namespace Tillory.MainMenu;

/// <summary>Offers all languages of the game.</summary>
[WindowContent(WindowContentType.MainMenu)]
public sealed class LanguageWindow : BaseWindow
{
    /// <summary>One for each language, and perhaps some to spare.</summary>
    public required List<LanguageContainer> LanguageContainers { get; init; }

    public override void CheckDescription()
    {
        int languages = LocaleUtils.SupportedLanguages.Count;
        if (LanguageContainers.Count < languages)
        {
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Not enough LanguageContainers for supported languages: have '{0}', need '{1}'",
                LanguageContainers.Count, languages);
        }
        // A null from NamesFor ends the check without an error; otherwise each language's ToString
        // must be among the names.
        if (new TextIdAttribute(LanguageContainer.TextId).NamesFor(this) is not { } named) return;
        foreach (SystemLanguage language in LocaleUtils.SupportedLanguages.Where(language => !named.Contains(language.ToString())))
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "There is no text '{0}'", string.Format(null, LanguageContainer.TextId, language));
    }

    public void Init(LocaleController locale)
    {
        int languages = LocaleUtils.SupportedLanguages.Count;
        for (int i = 0; i < LanguageContainers.Count; i++)
        {
            LanguageContainer container = LanguageContainers[i];
            // With 12 containers and 10 languages, containers 10 and 11 are hidden and not
            // initialised.
            container.Node.Active = i < languages;
            if (container.Node.Active) container.Init(LocaleUtils.SupportedLanguages[i], locale);
        }
        Controller.Show();
    }
}
