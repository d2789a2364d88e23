/*
 * Holds rewards by id until they are removed, and saves them as "pending_reward" nodes. Adding and
 * removing report a bad request to the log and leave the list as it was, so callers get no result
 * to check.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>Rewards that wait until the player takes them.</summary>
public sealed class RewardControllerState : XmlNodeSerializable<RewardControllerState>
{
    private List<PendingRewardInfo> _pending = [];

    public IReadOnlyList<PendingRewardInfo> PendingRewardInfos => _pending;

    /// <summary>Keeps a copy of the reward. One of the same id must be taken first.</summary>
    public void AddPendingReward(string id, RewardInfo? reward)
    {
        // The checks run in this order and the first that fails ends the call, so one bad request
        // gives one log line. Only a reward that passes them all is copied into the list.
        if (string.IsNullOrEmpty(id)) Log.TraceError(FarmLogTag.State, "Reward id is null or empty");
        else if (reward.IsNullOrEmpty()) Log.TraceErrorFormat(FarmLogTag.State, "Reward '{0}' is empty", id);
        else if (_pending.Exists(pending => pending.RewardId == id)) Log.TraceErrorFormat(FarmLogTag.State, "Reward '{0}' is already pending", id);
        else _pending.Add(new PendingRewardInfo { RewardId = id, RewardInfo = reward.Clone() });
    }

    /// <summary>
    /// Hands nothing back, so read the reward from the list before removing it. A second call for
    /// the same id only logs.
    /// </summary>
    public void RemovePendingReward(string id)
    {
        if (_pending.Find(pending => pending.RewardId == id) is { } found) _pending.Remove(found);
        else Log.TraceErrorFormat(FarmLogTag.State, "No pending reward '{0}'", id);
    }

    public RewardControllerState Load(XmlNode node)
    {
        _pending = node.LoadNodeList("pending_reward", static _ => new PendingRewardInfo());
        return this;
    }

    public void Save(XmlElement element) => element.SaveNodeList("pending_reward", _pending);

    public sealed class PendingRewardInfo : XmlNodeSerializable<PendingRewardInfo>
    {
        public string RewardId { get; init; } = "";
        public RewardInfo RewardInfo { get; init; } = new();

        /// <summary>
        /// Builds a new object because the properties are init-only. The instance it is called on
        /// stays unchanged, so callers must use the result.
        /// </summary>
        public PendingRewardInfo Load(XmlNode node) => new() { RewardId = node.GetAttrValue("id", ""), RewardInfo = new RewardInfo().Load(node) };

        public void Save(XmlElement element)
        {
            // Id and reward share one element, just as Load reads both from one node.
            element.AddAttrValue("id", RewardId);
            RewardInfo.Save(element);
        }
    }
}
