using QN.Configs;
using Tillory.Core.Controller.Ads;

namespace Tillory.Core.Controller;

/// <summary>Keeps what is reported of the player up to date.</summary>
public sealed class AnalyticsController(
    GameState owner, IConfigsLoader configs, BalanceController balance, CollectiblesController collectibles, DefsController defs,
    BoostersController boosters, LivesController lives, ProgressController progress, EndlessGameplayController endlessGameplay,
    UpgradesController upgrades, VersionController version, ABTestController abTest, AdvertisementController advertisement,
    PlayerStateController playerState, ShopController shop, GeoInformationController geoInformation, StrikeEventController strikeEvent,
    MetaController meta)
    : RecordController<KeptRecord>(owner)
{
    public override string Name => "analytics";

    /// <summary>The player's country is one of those with the most players.</summary>
    public bool IsFirstTier => false;

    /// <summary>Analytics are collected in the player's country.</summary>
    public bool IsAvailableCountry => false;
}
