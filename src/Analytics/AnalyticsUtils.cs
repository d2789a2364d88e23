namespace QN.Analytics;

public static class AnalyticsUtils
{
    /// <summary>Two letters. The program itself runs in no culture, so the system's language counts.</summary>
    public static string GetCurrentLocaleCode() => SystemInfo.LanguageCode;
}
