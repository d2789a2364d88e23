namespace Tillory.Core.Controller;

/// <summary>Keeps what is reported of the player up to date.</summary>
public sealed class AnalyticsController(
    ISavedGame owner, IConfigsLoader configs, TimeController time, BalanceController balance, CollectiblesController collectibles, DefsController defs,
    BoostersController boosters, LivesController lives, ProgressController progress, EndlessGameplayController endlessGameplay,
    UpgradesController upgrades, VersionController version, ABTestController abTest, AdvertisementController advertisement,
    PlayerStateController playerState, ShopController shop, GeoInformationController geoInformation, StrikeEventController strikeEvent,
    MetaController meta)
    : RecordController<KeptRecord>(owner)
{
    private const string Session = "session", PreviousEnd = "previous_session_end", CurrentEnd = "current_session_end";

    private static readonly (string Child, string Attribute) StartVersion = ("version", "start_app_version");

    private bool _isSessionStarted;

    public override string Name => "analytics";

    /// <summary>The version of the game that the player began with. Empty for who began before it was noted.</summary>
    public string StartApplicationVersion => Saved.Get(StartVersion.Child, StartVersion.Attribute);

    /// <summary>The player's country is one of those with the most players.</summary>
    public bool IsFirstTier => false;

    /// <summary>Analytics are collected in the player's country.</summary>
    public bool IsAvailableCountry => false;

    /// <summary>When the player last left the game. Now, for who plays for the first time.</summary>
    public DateTime PreviousSessionEnd => Saved.GetTime(Session, PreviousEnd) ?? time.InterpolatedTime;

    public override void PostLoad()
    {
        StartSession();
        if (!Owner.IsFirstSession) return;
        Saved.Set(StartVersion.Child, StartVersion.Attribute, ProjectContextResolver.Version.ClientShortVerString);
        Owner.Save();
    }

    public override void OnAppPause(bool inPause) => EndSession();

    public override void OnAppQuit() => EndSession();

    /// <summary>The player paid to have an upgrade at once.</summary>
    /// <param name="percent">How much of the way it had come.</param>
    public void OnSoftSkipDelivery(int price, int level, string upgradeName, int percent) => LogEvent("skip_time_purchase",
        ("price_soft", price), ("upgrade_tier", level), ("upgrade_type", upgradeName), ("time_passed", percent));

    /// <summary>An upgrade never arrived, because the player had left the farm.</summary>
    public void OnDeliveryLost(int price, int level, string upgradeName) => LogEvent("delivery_lost",
        ("price_soft", price), ("upgrade_tier", level), ("upgrade_type", upgradeName));

    /// <summary>The player paid to go on with a lost level.</summary>
    public void OnPostLevelBoosterPurchased(LoseBoosterType type, int price) => LogEvent("booster_purchase",
        ("booster_type", type switch { LoseBoosterType.Customers => "additional_visitors", LoseBoosterType.Time => "additional_time", _ => "retry" }),
        ("count", 1), ("price_soft", price));

    public void OnUpgradePurchased(string upgradeName, int level, int price) => LogEvent("upgrade_purchase",
        ("type", upgradeName), ("tier", level), ("price_soft", price));

    public void OnLivesPurchased(int count, int price) => LogEvent("lives_purchase", ("count", count), ("price", price));

    public void OnBoosterPurchased(BoosterType type, int count, int price) => LogEvent("booster_purchase",
        ("booster_type", type.ConvertToString()), ("count", count), ("price_soft", price));

    /// <summary>The player wanted to begin a level, and had no life left for it.</summary>
    public void OnNotEnoughLives() => LogEvent("no_lives", ("count", lives.Lives));

    /// <summary>Once, however often the saved game is loaded anew.</summary>
    private void StartSession()
    {
        if (_isSessionStarted) return;
        _isSessionStarted = true;
        Saved.Set(Session, PreviousEnd, Saved.GetTime(Session, CurrentEnd) ?? time.InterpolatedTime);
        EndSession();
    }

    /// <summary>So far. The game may never come back from a pause.</summary>
    private void EndSession() => Saved.Set(Session, CurrentEnd, time.InterpolatedTime);

    private static void LogEvent(string name, params ReadOnlySpan<(string Name, object? Value)> properties)
    {
        var values = new Dictionary<string, object?>(properties.Length);
        foreach ((string property, object? value) in properties) values[property] = value;
        GameAnalytics.Instance.Amplitude.LogEvent(name, values);
    }
}
