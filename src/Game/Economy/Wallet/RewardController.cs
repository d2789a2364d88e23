namespace Tillory.Core.Controller;

/// <summary>Rewards that wait to be handed out.</summary>
public sealed class RewardController(GameState owner) : RecordController<RewardControllerState>(owner)
{
    public override string Name => "reward";

    /// <summary>Keeps a reward that is handed out later.</summary>
    public void SetPendingRewardInfo(string id, RewardInfo reward) { }
}
