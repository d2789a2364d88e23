namespace Tillory.Core.Controller;

/// <summary>Rewards that the player is owed. Each waits here until it is handed out, also when the game ends meanwhile.</summary>
public sealed class RewardController(ISavedGame owner) : RecordController<RewardControllerState>(owner)
{
    public override string Name => "reward";

    public bool HasPendingRewardInfo => Saved.PendingRewardInfos.Count > 0;

    public IReadOnlyList<string> PendingRewardIds => [.. Saved.PendingRewardInfos.Select(static pending => pending.RewardId)];

    /// <summary>Keeps a copy of the reward. Another one of this id must be handed out first.</summary>
    public void SetPendingRewardInfo(string id, RewardInfo reward)
    {
        Saved.AddPendingReward(id, reward);
        Owner.Save();
    }

    /// <summary>Notes a reward in the same save as what it is for, so that neither can be lost without the other.</summary>
    /// <param name="settle">Strikes out what it is for.</param>
    public void Owe(string id, RewardInfo reward, Action settle)
    {
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: true);
        if (!reward.IsEmpty) SetPendingRewardInfo(id, reward);
        settle();
    }

    /// <summary>The reward was handed out.</summary>
    public void ResetPendingRewardInfo(string id)
    {
        Saved.RemovePendingReward(id);
        Owner.Save();
    }

    public RewardInfo? GetPendingRewardInfo(string id)
    {
        RewardInfo? reward = Saved.PendingRewardInfos.FirstOrDefault(pending => pending.RewardId == id)?.RewardInfo;
        if (reward is null) Log.TraceErrorFormat(FarmLogTag.State, "No pending reward info '{0}'", id);
        return reward;
    }
}
