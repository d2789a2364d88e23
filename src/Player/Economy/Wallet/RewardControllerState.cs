namespace Tillory.Core.Controller.State;

/// <summary>Rewards that wait until the player takes them.</summary>
public sealed class RewardControllerState : XmlNodeSerializable<RewardControllerState>
{
    [Saved("pending_reward")] private List<PendingRewardInfo> Pending { get; set; } = [];

    public IReadOnlyList<PendingRewardInfo> PendingRewardInfos => Pending;

    /// <summary>Keeps a copy of the reward. One of the same id must be taken first.</summary>
    public void AddPendingReward(string id, RewardInfo? reward)
    {
        if (string.IsNullOrEmpty(id)) Log.TraceError(FarmLogTag.State, "Reward id is null or empty");
        else if (reward.IsNullOrEmpty()) Log.TraceErrorFormat(FarmLogTag.State, "Reward '{0}' is empty", id);
        else if (Pending.Exists(pending => pending.RewardId == id)) Log.TraceErrorFormat(FarmLogTag.State, "Reward '{0}' is already pending", id);
        else Pending.Add(new PendingRewardInfo { RewardId = id, RewardInfo = reward.Clone() });
    }

    public void RemovePendingReward(string id)
    {
        if (Pending.Find(pending => pending.RewardId == id) is { } found) Pending.Remove(found);
        else Log.TraceErrorFormat(FarmLogTag.State, "No pending reward '{0}'", id);
    }

    public sealed class PendingRewardInfo : XmlNodeSerializable<PendingRewardInfo>
    {
        [Saved("id")] public string RewardId { get; init; } = "";
        [Saved] public RewardInfo RewardInfo { get; init; } = new();
    }
}
