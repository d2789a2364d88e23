namespace Tillory.Core.Controller.Ads.AppLovin;

/// <summary>Tells other services what an ad has earned.</summary>
internal static class AdRevenueReport
{
    private const string Currency = "USD";

    /// <summary>The attribution service hears of each of these amounts, in cents.</summary>
    private static readonly int[] Steps = [10, 50];

    /// <param name="before">All that ads have earned, in dollars.</param>
    public static void Tell(string adUnitId, AppLovinAdInfo ad, float before, float after)
    {
        GameAnalytics analytics = GameAnalytics.Instance;
        analytics.Firebase?.LogEvent("ad_impression", new Dictionary<string, object>
        {
            ["ad_platform"] = "appLovin",
            ["ad_source"] = ad.NetworkName,
            ["ad_unit_name"] = adUnitId,
            ["ad_format"] = ad.AdFormat,
            ["currency"] = Currency,
            ["value"] = ad.Revenue,
        });
        SafeCallWrapper.Call(() =>
        {
            analytics.Adjust.LogAdRevenue(new AdjustAdRevenue("applovin_max_sdk", ad.Revenue, Currency, adUnitId, ad.NetworkName, ad.Placement));
            foreach (int step in Steps)
                if (CountSteps(before, step) != CountSteps(after, step)) analytics.Adjust.LogEvent(AdjustEventNames.RevenueCents(step));
        }, nameof(AdRevenueReport));
    }

    private static int CountSteps(float dollars, int cents) => (int)(dollars * 100) / cents;
}
