using QN.Configs;

namespace Tillory.Core.Controller;

/// <summary>Sorts the player into segments, which get offers of their own.</summary>
public sealed class SegmentationController(
    GameState owner, IConfigsLoader configs, BalanceController balance, ProgressController progress, ShopController shop,
    GeoInformationController geoInformation, LocaleController locale, TimeController time, TimeInGameController timeInGame,
    AnalyticsController analytics)
    : RecordController<SegmentationControllerState>(owner)
{
    public override string Name => "segmentation";
}
