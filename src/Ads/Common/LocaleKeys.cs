namespace Quarnel.AdCommon;

/// <summary>The words of the ad window.</summary>
public static class LocaleKeys
{
    public const string Loading = "Loading";
    public const string CallToAction = "CallToAction";
}
