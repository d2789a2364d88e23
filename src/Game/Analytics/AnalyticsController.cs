/*
 * Turns what happens to the player's coins, lives, boosters, levels and ads into analytics events,
 * and keeps the player's user properties up to date through a set of sub-controllers. Init
 * subscribes the sub-controllers and then this class, PostLoad lets them settle their saved state
 * and tell their properties, and Reset ends the subscriptions before another Init. Handlers build
 * an event and pass it to Tell, which fires it through EventManager; some sources are dropped on
 * the way, because they are told elsewhere. The sub-controllers for country, session and version
 * work on parts of this controller's Saved state.
 */
using Tillory.Core.Controller.Analytics;
using Tillory.Core.Controller.Analytics.State;

namespace Tillory.Core.Controller;

/// <summary>Tells analytics what the player gets, spends and has. What happens elsewhere is told there.</summary>
public sealed class AnalyticsController : RecordController<AnalyticsControllerState>
{
    // What a level or a window tells by itself.
    private static readonly HashSet<string> SoftReceivedIgnoreSources = ["level_win", "level_lost", "meta_market"];
    /// <summary>
    /// Checked after the fact in Tell, so only the event is dropped for these and the balance still
    /// goes to DevToDev.
    /// </summary>
    private static readonly HashSet<string> SoftSpentIgnoreSources = ["upgrade", "lost_booster_buy", "booster_buy"];
    /// <summary>
    /// Compared with the source text exactly, case included, so a source renamed where lives are
    /// added must be renamed here as well.
    /// </summary>
    private static readonly HashSet<string> LivesReceivedIgnoreSources = ["load", "unpause", "unlimited_lives_added", "level_win", "natural_restore"];

    /// <summary>
    /// Static, so it outlives a controller and keeps the first interaction from being logged again
    /// when PostLoad runs anew in the same process.
    /// </summary>
    private static bool _firstInteractionLogged;

    private readonly IConfigsLoader _configs;
    private readonly GeoInformationController _geoInformation;
    private readonly BalanceController _balance;
    private readonly LivesController _lives;
    private readonly BoostersController _boosters;
    private readonly ProgressController _progress;
    private readonly ShopController _shop;
    private readonly StrikeEventController _strikeEvent;
    private readonly AdvertisementController _advertisement;
    /// <summary>
    /// Holds the same objects as the typed fields below. Those exist only for the sub-controllers
    /// that this class also calls directly, outside the common Reset, Init and PostLoad round.
    /// </summary>
    private readonly IAnalyticsSubController[] _subControllers;
    private readonly SessionAnalyticsSubController _session;
    private readonly CountryAnalyticsSubController _country;
    private readonly ProgressAnalyticsSubController _progressProperties;
    private readonly EndlessAnalyticsSubController _endlessProperties;
    /// <summary>
    /// Null until a config has been found. GetConfig fills it on demand and TryRefreshConfig
    /// replaces it.
    /// </summary>
    private AnalyticsConfig? _config;

    /// <summary>
    /// A static constructor runs once per process, so this subscription is made once however many
    /// controllers are built. Clearing the world lets the first interaction be logged again.
    /// </summary>
    static AnalyticsController() => World.Cleared += static () => _firstInteractionLogged = false;

    public AnalyticsController(
        ISavedGame owner, IConfigsLoader configs, BalanceController balance, CollectiblesController collectibles, DefsController defs,
        BoostersController boosters, LivesController lives, ProgressController progress, EndlessGameplayController endlessGameplay,
        UpgradesController upgrades, VersionController version, ABTestController abTest, AdvertisementController advertisement,
        PlayerStateController playerState, ShopController shop, GeoInformationController geoInformation, StrikeEventController strikeEvent, MetaController meta)
        : base(owner)
    {
        (_configs, _geoInformation, _balance, _lives, _boosters) = (configs, geoInformation, balance, lives, boosters);
        (_progress, _shop, _strikeEvent, _advertisement) = (progress, shop, strikeEvent, advertisement);
        // The order here is the order of Reset, Init and PostLoad. State is handed over as
        // functions that read Saved at the moment of the call, so a sub-controller works on the
        // current state and not on one captured at construction. GetConfig is passed in the same
        // way and shares its cache with this class.
        _subControllers =
        [
            _country = new CountryAnalyticsSubController(geoInformation, GetConfig, () => Saved.Country),
            _session = new SessionAnalyticsSubController(defs, () => Saved.Session),
            new BalanceAnalyticsSubController(balance),
            new BoostersAnalyticsSubController(defs, boosters),
            new CollectiblesAnalyticsSubController(collectibles),
            new LivesAnalyticsSubController(lives),
            _progressProperties = new ProgressAnalyticsSubController(progress),
            _endlessProperties = new EndlessAnalyticsSubController(progress, endlessGameplay),
            new UpgradesAnalyticsSubController(progress, upgrades),
            new VersionAnalyticsSubController(owner, version, () => Saved.Version),
            new ABTestAnalyticsSubController(abTest),
            new InternetAnalyticsSubController(),
            new SystemAnalyticsSubController(),
            new AdvertisementAnalyticsSubController(advertisement, defs),
            new BraincloudAnalyticsSubController(playerState),
            new MetaAnalyticsSubController(meta),
        ];
    }

    public override string Name => "analytics";

    /// <summary>The version of the game that the player began with. Empty for anyone who began before it was noted.</summary>
    public string StartApplicationVersion => Saved.Version.StartApplicationVersion;

    /// <summary>The player's country is one of those with the most players.</summary>
    public bool IsFirstTier => _country.IsFirstTier;

    /// <summary>
    /// Is CountryAnalyticsSubControllerState.Unresolved, -1, until the country sub-controller has
    /// sorted the player in its PostLoad or on a change of country code.
    /// </summary>
    public int GetCountryTier => Saved.Country.CountryTier;

    /// <summary>The outside service is told of players in this country. Testers are everywhere.</summary>
    public bool IsAvailableCountry => !Configs.IsProd || IsAmongAvailable(_geoInformation.UserCountryCode);

    /// <summary>
    /// Either is enough: a payment known to the shop, or the saved switch that makes a tester count
    /// as a payer.
    /// </summary>
    public bool IsUserPayer => _shop.IsPayer || Saved.Common.ForceSetPayerState;

    /// <summary>When the player last left the game. Now, for anyone who plays for the first time.</summary>
    public DateTime PreviousSessionEnd => Saved.Session.PreviousSessionEnd;

    /// <summary>
    /// Null outside an active strike event. The booster handlers attach it only when the source is
    /// "strike".
    /// </summary>
    private string? Road => _strikeEvent.HasActiveEvent ? _strikeEvent.ActiveEventId : null;

    public override void Reset()
    {
        base.Reset();
        // The sub-controllers keep subscriptions of their own, apart from this controller's. Left
        // alive, they would be doubled by the next Init and properties would be told twice.
        foreach (IAnalyticsSubController group in _subControllers) group.Reset();
    }

    public override void Init()
    {
        // Subscribes the sub-controllers first. Some of them, such as those for the backend and
        // the internet, also tell their values at once.
        foreach (IAnalyticsSubController group in _subControllers) group.Init();
        Listen(_balance.OnSoftAdded, change =>
        {
            // Leaves the whole handler, so for these sources neither the event nor the balance is
            // sent from here.
            if (SoftReceivedIgnoreSources.Contains(change.Source)) return;
            Tell(new SoftReceived(change.AddedSoft, change.Source));
            GameAnalytics.Instance.DevToDev.SoftBalance(_balance.Soft);
        });
        Listen(_balance.OnSoftSubtracted, change =>
        {
            // The filter sits inside Tell, so an ignored source such as "upgrade" loses its event
            // while the line below still sends the new balance.
            Tell(new SoftSpent(change.SubtractedSoft, change.Source), change.Source, SoftSpentIgnoreSources);
            GameAnalytics.Instance.DevToDev.SoftBalance(_balance.Soft);
        });
        Listen(_lives.OnLivesAdded, change => Tell(new LivesReceived(change.AddedLives, change.Source), change.Source, LivesReceivedIgnoreSources));
        Listen(_lives.OnUnlimitedLivesAdded, change => Tell(new UnlimitedLivesReceived(change.AddedUnlimitedLives.Span, change.Source)));
        // The road is the id of the running strike event, given only for boosters that came from
        // it. For other sources it is null, even while an event is active.
        Listen(_boosters.OnBoosterAdded, change =>
            Tell(new BoosterReceived(change.BoosterType, change.Count, change.Source, change.Source == "strike" ? Road : null)));
        Listen(_boosters.OnUnlimitedBoosterAdded, change =>
            Tell(new UnlimitedBoosterReceived(change.BoosterType, change.TimeAddedMinutes, change.Source, change.Source == "strike" ? Road : null)));
        Listen(_progress.OnNextLevelChanged, next =>
        {
            // Crash reports get whichever level comes next, but DevToDev counts level-ups by
            // GlobalIndex, and only regular levels are passed to it.
            CustomCrashlyticsLogger.Current?.SetLevelId(next);
            if (next.IsRegular) GameAnalytics.Instance.DevToDev.OnLevelUp(next.GlobalIndex);
        });
        Listen(_advertisement.OnAdWatched, OnAdWatched);
        // Start and finish are sent under the same GlobalIndex and the same IsRegular check, so
        // that a started progression event is matched by its finish. Change the two handlers
        // together.
        Listen<LevelStarted>(static level =>
        {
            if (level.CurLevelId.IsRegular) GameAnalytics.Instance.DevToDev.StartProgressionEvent(level.CurLevelId.GlobalIndex);
        });
        Listen<LevelFinished>(static level =>
        {
            if (level.LevelId.IsRegular) GameAnalytics.Instance.DevToDev.FinishProgressionEvent(level.LevelId.GlobalIndex, level.LevelWon);
        });
    }

    public override void PostLoad()
    {
        // The same device id goes to analytics as a property and to the crash service as the user
        // id, so a crash can be matched with a player.
        UserProperty.Tell("crashlytics_id", SystemInfo.DeviceId);
        CustomCrashlyticsLogger.Current?.SetUserId(SystemInfo.DeviceId);
        CustomCrashlyticsLogger.Current?.SetLevelId(_progress.NextLevelId);
        foreach (IAnalyticsSubController group in _subControllers)
        {
            // PostLoad must come before the properties are told: the country tier, for one, is
            // worked out there and would otherwise go out as -1.
            group.PostLoad();
            group.UpdateUserProperties();
        }
        GameAnalytics.Instance.Amplitude.TryLogUpdateVersion();
        // Needs both the player's first session and a clear flag. The flag is set before logging,
        // so a second load within the same run stops here.
        if (!Owner.IsFirstSession || _firstInteractionLogged) return;
        _firstInteractionLogged = true;
        GameAnalytics.Instance.Amplitude.LogFirstInteraction();
        GameAnalytics.Instance.Adjust.LogEvent(AdjustEventNames.FirstInteraction);
    }

    /// <summary>
    /// Overwrites the cached config even when the loader gives null. In that case GetConfig asks
    /// the loader again at its next call.
    /// </summary>
    public override void TryRefreshConfig() => _config = _configs.GetLatest<AnalyticsConfig>();

    // The game state saves right after.
    public override void OnAppPause(bool inPause) => _session.UpdateSessionTime();

    /// <summary>
    /// Stamps the end of the session into the saved state. The next run reads that stamp as the
    /// previous session's end.
    /// </summary>
    public override void OnAppQuit() => _session.UpdateSessionTime();

    /// <summary>To be called after each level.</summary>
    public void UpdateProgressProperties()
    {
        // The progress sub-controller listens to nothing, so after PostLoad its properties change
        // only through this call. The endless one does listen, but only to the endless event and
        // its suns.
        _progressProperties.UpdateUserProperties();
        _endlessProperties.UpdateUserProperties();
    }

    /// <summary>The player paid to have an upgrade at once.</summary>
    /// <param name="percent">How much of the way it had come.</param>
    public void OnSoftSkipDelivery(int price, int level, string upgradeName, int percent) =>
        Tell(new SkipUpgradeDeliveryTimePurchase(price, level, upgradeName, percent));

    /// <summary>An upgrade never arrived, because the player had left the farm.</summary>
    public void OnDeliveryLost(int price, int level, string upgradeName) => Tell(new DeliveryLost(price, level, upgradeName));

    /// <summary>The player paid to go on with a lost level.</summary>
    public void OnPostLevelBoosterPurchased(LoseBoosterType type, int price) => Tell(new BoosterPurchased(type, 1, price));

    /// <summary>
    /// The same purchase also reaches the soft-spent handler if its source is "upgrade", where the
    /// event is ignored so that the spending is not told twice.
    /// </summary>
    public void OnUpgradePurchased(string upgradeName, int level, int price) => Tell(new UpgradePurchased(upgradeName, level, price));

    public void OnLivesPurchased(int count, int price) => Tell(new LivesPurchased(count, price));

    public void OnBoosterPurchased(BoosterType type, int count, int price) => Tell(new BoosterPurchased(type, count, price));

    /// <summary>The player wanted to begin a level, and had no life left for it.</summary>
    public void OnNotEnoughLives() => Tell(new NoLives(_lives.Lives));

    private static void Tell(IAnalyticsEvent told) => EventManager.Fire(told);

    /// <summary>
    /// Drops the event when the source is in the set and otherwise passes it to the plain Tell. The
    /// event has already been built by then.
    /// </summary>
    private static void Tell(IAnalyticsEvent told, string source, HashSet<string> ignoredSources)
    {
        if (!ignoredSources.Contains(source)) Tell(told);
    }

    /// <summary>The ad system tells of its own ads by itself, and passes on what others have shown.</summary>
    private void OnAdWatched(AdvertisementWatched ad)
    {
        // With the ad system off, ads are told here whether internal or not. With it on, an
        // internal ad is skipped, as telling it would count it twice, and an external one is
        // handed to the ad system.
        if (!_advertisement.IsAdSystemEnabled) TellOfAd(ad);
        else if (!ad.IsInternal) TellAdSystem(ad);
    }

    private void TellOfAd(AdvertisementWatched ad)
    {
        // The count is kept per source name. An interstitial carries the count but not the source
        // itself.
        int watchedToday = _advertisement.GetTotalDailyAdWatchesForAnalyticsName(ad.Source);
        if (ad.Type == AdType.RewardAd) Tell(new AdRewardedVideo(ad.Source, watchedToday, ad.AdWatchContext, ad.ImpressionData, ad.IsFake));
        else Tell(new AdInterstitial(watchedToday, ad.ImpressionData, ad.IsFake));
    }

    private void TellAdSystem(AdvertisementWatched ad)
    {
        // Anything that is not an interstitial is sent below as a rewarded ad, with its context
        // and impression data merged into one dictionary.
        if (ad.Type == AdType.Interstitial)
        {
            _advertisement.AdSystem.SendThirdPartyInterstitialWatchEvents(ad.Source, ad.ImpressionData, ad.Error);
            return;
        }
        var properties = new Dictionary<string, object?>();
        AdRewardedVideo.EnrichAdWatchContextData(properties, ad.AdWatchContext);
        AdRewardedVideo.EnrichImpressionData(properties, ad.ImpressionData);
        _advertisement.AdSystem.SendThirdPartyRewardedWatchEvents(ad.Source, properties, ad.Error);
    }

    /// <summary>
    /// A null from the loader is not kept, so the lookup is repeated until a config is there. Once
    /// found, it stays until TryRefreshConfig.
    /// </summary>
    private AnalyticsConfig? GetConfig() => _config ??= _configs.GetLatest<AnalyticsConfig>();

    /// <summary>
    /// Letter case does not matter, so "us" matches "US". Without a config the error is logged and
    /// the answer is no, which makes IsAvailableCountry false in production builds.
    /// </summary>
    private bool IsAmongAvailable(string country)
    {
        if (GetConfig() is { } config) return config.CommonInfo.AvailableCountries.Contains(country, StringComparer.OrdinalIgnoreCase);
        Log.TraceError(FarmLogTag.Analytics, "Analytics config is null");
        return false;
    }
}
