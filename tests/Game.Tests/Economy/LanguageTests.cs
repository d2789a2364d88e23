namespace Tillory.Tests.Economy;

public class LanguageTests : GameTest
{
    private readonly LocaleController _locale;

    public LanguageTests()
    {
        Embed(
            ("Configs/Locales/LocaleConfig_English", """
                <root><text name="Hello" text="Hello {0}"/><text name="List" text="&lt;bullet&gt; one"/>
                <text name="Press" text="Click"/><text name="Press__SteamDeck" text="Press A"/></root>
                """),
            ("Configs/Locales/LocaleConfig_Russian", """<root><text name="Hello" text="Привет {0}"/></root>"""));
        _locale = Start().LocaleController;
        _locale.CurrentLocale = SystemLanguage.English;
    }

    [Fact]
    public void A_change_of_language_is_told_and_kept()
    {
        var told = new List<SystemLanguage>();
        EventManager.Subscribe<SettingsLanguageChanged>(this, change => told.Add(change.Language));
        _locale.CurrentLocale = SystemLanguage.Russian;
        Assert.Equal([SystemLanguage.Russian], told);
        Assert.Equal(("Привет Ann", "---"), (_locale.TransFormat("Hello", "Ann"), _locale.Trans("List")));

        Assert.Equal(("Russian", "ru"), (Start().LocaleController.CurrentLocaleString, _locale.CurrentLocaleCode));
    }

    [Fact]
    public void Each_language_of_the_game_is_known_by_the_code_of_its_own()
    {
        var codes = new HashSet<string>();
        foreach (SystemLanguage language in LocaleUtils.SupportedLanguages)
        {
            SystemInfo.Language = language;
            codes.Add(SystemInfo.LanguageCode);
        }
        SystemInfo.Language = SystemLanguage.English;
        Assert.Equal(LocaleUtils.SupportedLanguages.Count, codes.Count);
    }

    [Theory]
    [InlineData(SystemLanguage.German, "German")]
    [InlineData(SystemLanguage.ChineseTraditional, "English")]
    public void Without_a_languages_texts_those_in_English_are_shown(SystemLanguage language, string expected)
    {
        _locale.CurrentLocale = language;
        Assert.Equal((expected, "Hello Ann"), (_locale.CurrentLocaleString, _locale.TransFormat("Hello", "Ann")));
    }

    [Theory]
    [InlineData(true, "Press A")]
    [InlineData(false, "Click")]
    public void Some_texts_differ_where_the_game_comes_from_a_store(bool isDeck, string text)
    {
        PlatformAccounts.Steam = new ScriptedStore { IsSteamDeck = isDeck };
        GameState.Instance.Reload();
        Assert.Equal((text, "Hello Ann"), (_locale.Trans("Press"), _locale.TransFormat("Hello", "Ann")));
    }

    [Fact]
    public void A_missing_text_or_argument_shows_as_dashes()
    {
        Assert.Equal((true, false, "---"), (_locale.CanTrans("List"), _locale.CanTrans("Gone"), _locale.Trans("Gone")));
        Assert.Equal("\u2022 one", _locale.Trans("List"));
        Assert.Equal("---", _locale.TransFormat("Hello"));
        Assert.Contains("TransFormat(Hello)", Assert.Single(Log.Records).Text);
    }
}
