namespace Tillory.Core.Controller.Ads;

/// <summary>Offers and shows ads.</summary>
public sealed partial class AdvertisementController(
    ISavedGame owner, IConfigsLoader configs, DefsController defs, TimeController time, ProgressController progress,
    PayerStatusController payerStatus, BoostersController boosters)
    : RecordController<AdvertisementControllerState>(owner)
{
    private AdPlacementsConfig _placements = new();

    public override string Name => "advertisement";

    /// <summary>Where ads come from.</summary>
    public IRewardedAds RewardedAds { get; set; } = new LocalRewardedAds();

    public override void TryRefreshConfig() => _placements = configs.GetLatest<AdPlacementsConfig>() ?? new AdPlacementsConfig();

    public override void PostLoad()
    {
        TryResetDailyCounters();
        if (Saved.FirstLaunchTime == DateTime.MinValue) Saved.FirstLaunchTime = time.TimeZoneTime;
        if (IsAdBoosterReceived && IsAdBoosterUsed) ResetAdBooster();   // the game was closed in the middle of its level
    }

    public override void Update()
    {
        if (time.IsNewSecond) TryResetDailyCounters();
    }

    public bool AdNetworkTestMode { get; set; }
    public bool AdNetworkDebugMode { get; set; }

    /// <summary>What the player got for an ad before a level.</summary>
    public BoosterType AdBoosterType => Saved.AdBoosterType;

    public bool IsAdBoosterReceived => Saved.IsAdBoosterReceived;
    public bool IsAdBoosterUsed => Saved.IsAdBoosterUsed;

    public bool AnyInterstitialsWatched => GetTotalWatches("Interstitial") > 0;

    /// <summary>What the boosters of a lost level give for an ad.</summary>
    public PostLevelBoostersInfo PostLevelBoostersInfo => defs.AdvertisementInfo.PostLevelBoostersInfo;

    /// <summary>Of all time, by the kind of ad.</summary>
    public int GetTotalWatches(string type) => Saved.TotalAdWatchedByType.GetValueOrDefault(type);

    public void OnAdBoosterUsed()
    {
        Saved.IsAdBoosterUsed = true;
        Owner.Save();
    }

    /// <summary>The booster that the player got for an ad was for this level only.</summary>
    public void OnLevelFinished(LevelId levelId)
    {
        if (levelId.IsRegular || levelId.IsEndless) ResetAdBooster();
    }

    /// <summary>An ad comes by itself after some levels. Done when it has begun; answers whether there was one.</summary>
    public Task<bool> TryShowAfterLevelVideo(LevelId levelId, bool won, bool doubleRewardReceived) => Task.FromResult(false);

    /// <summary>An ad can be offered at this place now.</summary>
    public bool CanShowRewardedAd(string placement) => _placements.RewardedAdPlacements.Exists(info => info.Placement == placement);

    /// <param name="onFinish">Hears whether the player has watched the ad to its end.</param>
    public void ShowRewardedVideo(string placement, Action<bool> onFinish)
    {
        Show().Forget(this);

        async Task Show()
        {
            EventManager.Fire(new VideoAdMuteChanged(true));
            AdResult result = await RewardedAds.Show();
            EventManager.Fire(new VideoAdMuteChanged(false));
            onFinish(result == AdResult.Watched);
        }
    }

    public void SaveAdSystemState(string json) { }

    /// <summary>Every day the player may watch anew.</summary>
    private void TryResetDailyCounters()
    {
        int day = time.InterpolatedTime.DayOfYear;
        if (day == Saved.DayIndex) return;
        Saved.DayIndex = day;
        Saved.TotalDailyAdsWatched.Clear();
        Saved.AdBoosterDailyAdCount = Saved.MetaAdDailySetCount = 0;
    }
}
