namespace Tillory.Core.Controller;

/// <summary>Remembers when the player first bought something.</summary>
public sealed class PayerStatusController(GameState owner, ProgressController progress, ShopController shop) : RecordController<PayerStatusControllerState>(owner)
{
    public override string Name => "payer";

    /// <summary>The farm the player had reached with the first purchase. Empty for who has never bought anything.</summary>
    public string PayerSetFarmName => Saved.PayerSetFarmName;

    public bool PayerMovedFromStartFarm => Saved.PayerMovedFromStartFarm;
}
