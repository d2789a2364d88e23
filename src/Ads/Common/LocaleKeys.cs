namespace Quarnel.AdCommon;

/// <summary>The words of the ad window.</summary>
public static class LocaleKeys
{
    public const string Loading = "Loading";
    public const string CallToAction = "CallToAction";
    public const string Thanks = "Thanks";
    public const string Continue = "Continue";
    public const string GiftIsSafe = "GiftIsSafe";
    public const string TakeGift = "TakeGift";

    public static IReadOnlyList<string> All { get; } = [Loading, CallToAction, Thanks, Continue, GiftIsSafe, TakeGift];
}
