namespace Tillory.Core.Controller;

/// <summary>Tells the social network what the player has brought.</summary>
public static class FacebookAnalyticsService
{
    /// <param name="revenue">In dollars.</param>
    public static void TryLogRevenue(double revenue, DefsController defs)
    {
        if (PlatformAccounts.Facebook is not { } sdk || !defs.GetFeature(FeatureNames.Facebook)) return;
        if (sdk.IsInitialized)
            SafeCallWrapper.Call(() => sdk.LogAppEvent("Revenue (Verified)", new Dictionary<string, object> { ["price"] = revenue }), nameof(TryLogRevenue));
        else Log.TraceError(FarmLogTag.Facebook, "Facebook is not initialized");
    }
}
