namespace Tillory.Engine.Tests.Device;

public sealed class LanguageTests
{
    [Theory]
    [InlineData("de-DE", SystemLanguage.German)]
    [InlineData("pt_BR.UTF-8", SystemLanguage.Portuguese)]
    [InlineData("sr_RS@latin", SystemLanguage.SerboCroatian)]
    [InlineData("zh-Hant-HK", SystemLanguage.ChineseTraditional)]
    [InlineData("zh_CN.UTF-8", SystemLanguage.ChineseSimplified)]
    [InlineData("C.UTF-8", SystemLanguage.Unknown)]
    [InlineData("", SystemLanguage.Unknown)]
    public void The_language_of_a_locale_is_known(string locale, SystemLanguage language) =>
        Assert.Equal(language, Languages.FromLocale(locale));
}
