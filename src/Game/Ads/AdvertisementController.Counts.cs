/*
 * Keeps the player's ad statistics in the saved game: films by place, by type and by day, and the
 * revenue. OnAdShown raises the counters, tells the listeners and saves. The totals are read
 * either from here or from the ad system, as IsCountedByAdSystem decides, while the daily counts
 * and the revenue come from the saved game alone.
 */
namespace Tillory.Core.Controller.Ads;

/// <content>How many ads the player has watched, and what they brought.</content>
public sealed partial class AdvertisementController
{
    public EventBus OnAdWatchedValuesChanged { get; } = new();
    public EventBus<AdvertisementWatched> OnAdWatched { get; } = new();

    /// <summary>Of all time.</summary>
    public int TotalAdWatched => IsCountedByAdSystem
        ? adSystem.TotalAdWatchedCount
        : _placements.RewardedAdPlacements.Concat(_placements.InterstitialAdPlacements)
            .Sum(place => Saved.TotalAdWatchedCounts.GetValueOrDefault(place.AnalyticsName));

    /// <inheritdoc cref="TotalAdWatched"/>
    public int TotalRewardedAdWatched => IsCountedByAdSystem ? adSystem.TotalAdRewardedWatchedCount : GetOwnCount(AdType.RewardAd);

    /// <inheritdoc cref="TotalAdWatched"/>
    public int TotalInterstitialAdWatched => IsCountedByAdSystem ? adSystem.TotalAdInterstitialWatchedCount : GetOwnCount(AdType.Interstitial);

    public bool AnyInterstitialsWatched => TotalInterstitialAdWatched > 0;

    /// <summary>The ad system has taken over the counts of before, and goes on with them.</summary>
    public bool IsUserPropertiesMigrated
    {
        get => Saved.IsUserPropertiesMigrated;
        set
        {
            // Setting the same value again doesn't cause a save.
            if (value == Saved.IsUserPropertiesMigrated) return;
            Saved.IsUserPropertiesMigrated = value;
            Owner.Save();
        }
    }

    /// <summary>In dollars.</summary>
    public float LifetimeTotalAdRevenue => Saved.LifetimeTotalAdRevenue;

    /// <inheritdoc cref="LifetimeTotalAdRevenue"/>
    public float LifetimeInterstitialAdRevenue => Saved.LifetimeInterstitialAdRevenue;

    /// <inheritdoc cref="LifetimeTotalAdRevenue"/>
    public float LifetimeRewardedAdRevenue => Saved.LifetimeRewardedAdRevenue;

    /// <summary>
    /// Both are needed: until the counts have been handed over, the ad system's totals would lack
    /// the earlier films, so our own are read.
    /// </summary>
    private bool IsCountedByAdSystem => IsAdSystemEnabled && IsUserPropertiesMigrated;

    /// <summary>
    /// A day of the year, 1 to 366, which is only compared for equality.
    /// </summary>
    private int Today => time.InterpolatedTime.DayOfYear;

    /// <summary>
    /// The counters are kept under analytics names, so a placement name must be translated first;
    /// the method below takes the analytics name directly.
    /// </summary>
    public int GetTotalDailyAdWatchesForPlacement(string placement) => GetTotalDailyAdWatchesForAnalyticsName(GetAdPlacementAnalyticsName(placement));

    public int GetTotalDailyAdWatchesForAnalyticsName(string name) => Saved.TotalDailyAdsWatched.GetValueOrDefault(name);

    /// <summary>Is saved with the next change.</summary>
    public void AddInterstitialAdRevenue(float revenue)
    {
        // The kind and the total must rise together, or the lifetime sums drift apart.
        Saved.LifetimeInterstitialAdRevenue += revenue;
        Saved.LifetimeTotalAdRevenue += revenue;
    }

    /// <inheritdoc cref="AddInterstitialAdRevenue"/>
    public void AddRewardedAdRevenue(float revenue)
    {
        Saved.LifetimeRewardedAdRevenue += revenue;
        Saved.LifetimeTotalAdRevenue += revenue;
    }

    /// <summary>
    /// A name not seen before counts from zero, so its first film gives 1.
    /// </summary>
    private static void CountIn(Dictionary<string, int> counts, string name) => counts[name] = counts.GetValueOrDefault(name) + 1;

    /// <summary>
    /// The key is the enum's name as text; renaming a member of AdType would lose the counts saved
    /// under the old name.
    /// </summary>
    private int GetOwnCount(AdType type) => Saved.TotalAdWatchedByType.GetValueOrDefault($"{type}");

    private void OnAdShown(AdvertisementWatched ad)
    {
        // An ad without a source counts for its type but for no place, so the sum over places can
        // be lower than the sum over types.
        if (ad.Source.Length > 0)
        {
            CountIn(Saved.TotalAdWatchedCounts, ad.Source);
            CountIn(Saved.TotalDailyAdsWatched, ad.Source);
        }
        CountIn(Saved.TotalAdWatchedByType, $"{ad.Type}");
        // Fired after the counters have changed, so listeners already read the new values.
        OnAdWatchedValuesChanged.Fire();
        OnAdWatched.Fire(ad);
        Owner.Save();
    }

    /// <summary>Every day the player may watch anew.</summary>
    private void TryResetDailyCounters()
    {
        // Any other day clears the counts, also an earlier one after the clock went back. The
        // counts of all time stay.
        if (Today == Saved.DayIndex) return;
        Saved.DayIndex = Today;
        Saved.TotalDailyAdsWatched.Clear();
        Saved.AdBoosterDailyAdCount = Saved.MetaAdDailySetCount = 0;
    }
}
