/*
 * Turns whatever language the device or the player names into one that the game supports, and
 * languages into short locale codes. FixLanguage does the first part, and both the locale
 * controller and its saved state pass values through it before they keep them.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tillory.Common;

/// <summary>The languages of the game, and which of them a device gets.</summary>
public static class LocaleUtils
{
    /// <summary>
    /// LocaleController also falls back on the embedded texts of this language, so another default
    /// needs embedded texts of its own.
    /// </summary>
    public const SystemLanguage DefaultLanguage = SystemLanguage.English;

    /// <summary>In the order in which the player sees them.</summary>
    public static IReadOnlyList<SystemLanguage> SupportedLanguages { get; } =
    [
        SystemLanguage.English, SystemLanguage.Russian, SystemLanguage.ChineseSimplified, SystemLanguage.Portuguese, SystemLanguage.Spanish,
        SystemLanguage.French, SystemLanguage.Italian, SystemLanguage.Japanese, SystemLanguage.Korean, SystemLanguage.German,
        SystemLanguage.SerboCroatian, SystemLanguage.Greek, SystemLanguage.Ukrainian, SystemLanguage.Czech, SystemLanguage.Danish,
        SystemLanguage.Dutch, SystemLanguage.Finnish, SystemLanguage.Hungarian, SystemLanguage.Norwegian, SystemLanguage.Polish,
        SystemLanguage.Romanian, SystemLanguage.Swedish, SystemLanguage.Turkish, SystemLanguage.Bulgarian, SystemLanguage.Vietnamese,
    ];

    /// <summary>
    /// Worked out from the device's language at each read; a new locale state starts with it.
    /// </summary>
    public static SystemLanguage FixedSystemLanguage => FixLanguage(SystemInfo.Language);

    public static SystemLanguage FixLanguage(SystemLanguage language)
    {
        // Plain Chinese is not in the list, so without this step it would become English instead
        // of ChineseSimplified.
        if (language == SystemLanguage.Chinese) language = SystemLanguage.ChineseSimplified;
        return SupportedLanguages.Contains(language) ? language : DefaultLanguage;
    }

    public static string SystemLanguageToLocaleCode(SystemLanguage language)
    {
        switch (language)
        {
            case SystemLanguage.Chinese or SystemLanguage.ChineseSimplified: return "zh";
            case SystemLanguage.French: return "fr";
            case SystemLanguage.German: return "de";
            case SystemLanguage.Italian: return "it";
            case SystemLanguage.Japanese: return "ja";
            case SystemLanguage.Korean: return "ko";
            case SystemLanguage.Portuguese: return "pt";
            case SystemLanguage.English: return "en";
            case SystemLanguage.Russian: return "ru";
            case SystemLanguage.Spanish: return "es";
        }
        // A language with no case above does not throw: it is logged and gets the code of English.
        Log.TraceErrorFormat(LogTag.Common, "Could not find locale code for language {0}", language.ConvertToString());
        return "en";
    }

    /// <summary>Marks of our own that texts may have.</summary>
    [return: NotNullIfNotNull(nameof(text))]
    public static string? FixCustomTags(string? text) => text?.Replace("<bullet>", "\u2022");
}
