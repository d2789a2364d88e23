using QN.Configs;

namespace Tillory.Core.Controller;

/// <summary>What can be bought, and what the player has bought.</summary>
public sealed class ShopController(
    GameState owner, IConfigsLoader configs, TimeController time, BalanceController balance, LivesController lives, BoostersController boosters)
    : RecordController<ShopControllerState>(owner)
{
    public override string Name => "shop";

    /// <summary>The player has bought something for real money.</summary>
    public bool IsPayer => Saved.IsPayer;

    public float GetTotalSpent() => Saved.Payments.Sum(static payment => payment.Price);
}
