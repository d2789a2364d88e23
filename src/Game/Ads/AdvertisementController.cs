namespace Tillory.Core.Controller.Ads;

/// <summary>The one place through which the game offers and shows ads. Counts what was watched, and keeps what the ad system remembers.</summary>
public sealed partial class AdvertisementController(
    ISavedGame owner, IConfigsLoader configs, DefsController defs, TimeController time, ProgressController progress,
    PayerStatusController payerStatus, BoostersController boosters, IAdSystem adSystem)
    : RecordController<AdvertisementControllerState>(owner)
{
    public override string Name => "advertisement";

    public IAdSystem AdSystem => adSystem;

    public bool IsAdSystemEnabled => defs.GetFeature(FeatureNames.AdSystem);

    /// <summary>Where ads come from. A new one takes the place of the one before.</summary>
    public IAdvertisementProvider? ActiveProvider
    {
        get;
        set
        {
            field?.Deinit();
            field = value;
            field?.Init();
        }
    }

    public bool IsProviderInitialized => ActiveProvider is { IsInitialized: true };
    public bool IsShowingAd => ActiveProvider is { IsShowingAd: true };

    /// <summary>The ad network shows ads that nobody pays for.</summary>
    public bool AdNetworkTestMode { get; set; }

    public bool AdNetworkDebugMode { get; set; }

    /// <summary>What the boosters of a lost level give for an ad.</summary>
    public PostLevelBoostersInfo PostLevelBoostersInfo => defs.AdvertisementInfo.PostLevelBoostersInfo;

    public override void Reset()
    {
        base.Reset();
        ActiveProvider = null;
    }

    public override void Init()
    {
        ActiveProvider ??= AdProviderFactory.CreateAdProvider(this, defs);
        Listen<AdvertisementWatched>(OnAdShown);
        Listen<AdvertisementSeen>(_ => _earn?.Invoke());
    }

    public override void TryRefreshConfig()
    {
        _placements = configs.GetLatest<AdPlacementsConfig>() ?? new AdPlacementsConfig();
        KeepToConfiguredFilms();
    }

    public override void PostLoad()
    {
        // A new player has watched nothing, whoever played before.
        adSystem.LoadGlobalState(Saved.AdSystemState.Length > 0 ? Saved.AdSystemState : "{}");
        if (Saved.DayIndex == 0) Saved.DayIndex = Today;
        else TryResetDailyCounters();
        TryResetMetaAd();
        if (Saved.FirstLaunchTime == DateTime.MinValue) Saved.FirstLaunchTime = time.TimeZoneTime;
        TryResetAdBooster();
    }

    public override void Update()
    {
        if (time.IsNewSecond) TryResetDailyCounters();
    }

    /// <summary>What the ad system remembers, as its own text.</summary>
    public void SaveAdSystemState(string json)
    {
        Saved.AdSystemState = json;
        Owner.Save();
    }
}
