namespace Tillory.Ui;

/// <summary>Hands rewards out where no scene has anything to add to it.</summary>
public sealed class CommonRewardProcessor(GameState state) : IRewardProcessor
{
    private readonly RewardHelper _rewardHelper = new(state);

    public void ApplyReward(RewardInfo rewardInfo, string source) => _rewardHelper.GetReward(rewardInfo, source);
}
