using QN.Configs;

namespace Tillory.Core.Controller.Ads;

/// <summary>Offers and shows ads.</summary>
public sealed class AdvertisementController(
    GameState owner, IConfigsLoader configs, DefsController defs, TimeController time, ProgressController progress,
    PayerStatusController payerStatus, BoostersController boosters)
    : RecordController<AdvertisementControllerState>(owner)
{
    public override string Name => "advertisement";

    public bool AdNetworkTestMode { get; set; }
    public bool AdNetworkDebugMode { get; set; }

    public void SaveAdSystemState(string json) { }
}
