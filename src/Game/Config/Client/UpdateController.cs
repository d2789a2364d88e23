namespace Tillory.Core.Controller;

/// <summary>Makes up for what an update of the game changed.</summary>
public sealed class UpdateController(GameState owner, DefsController defs) : RecordController<UpdateControllerState>(owner)
{
    public override string Name => "update";

    public bool HavePendingReward => Saved.HavePendingReward;

    /// <summary>What the player's old money is worth, until it was shown.</summary>
    public RewardInfo? GetNewCurrencyConversionReward() =>
        Saved.NewCurrencyConversionInfo.NewCurrencyAmount is >= 1 and var amount ? new RewardInfo { Soft = amount } : null;
}
