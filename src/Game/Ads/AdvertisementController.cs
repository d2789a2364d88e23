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

    /// <summary>What the player got for an ad before a level.</summary>
    public BoosterType AdBoosterType => Saved.AdBoosterType;

    public bool IsAdBoosterReceived => Saved.IsAdBoosterReceived;
    public bool IsAdBoosterUsed => Saved.IsAdBoosterUsed;

    public void OnAdBoosterUsed()
    {
        Saved.IsAdBoosterUsed = true;
        Owner.Save();
    }

    public void SaveAdSystemState(string json) { }
}
