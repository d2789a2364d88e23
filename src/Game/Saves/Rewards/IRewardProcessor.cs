namespace Tillory.Ui;

public interface IRewardProcessor
{
    /// <param name="source">What the reward is for, for analytics.</param>
    void ApplyReward(RewardInfo rewardInfo, string source);
}
