namespace Tillory.Core.Controller;

/// <summary>Hands rewards out, whatever they hold.</summary>
public interface IRewardProcessor
{
    /// <param name="source">What the reward is for, for analytics.</param>
    void ApplyReward(RewardInfo rewardInfo, string source);
}
