namespace Tillory.Tests.Economy;

public sealed class OwedRewardTests : EconomyTest
{
    /// <summary>The ad for the second half may end before or after the player has taken the first, or has come home and found it there. Suns are never doubled.</summary>
    [Theory]
    [InlineData("double pay", 500)]
    [InlineData("pay double", 500)]
    [InlineData("pay pay double double", 500)]
    [InlineData("pay", 400)]
    [InlineData("home pay", 400)]
    [InlineData("home double", 500)]
    [InlineData("double", 300)]
    public void A_reward_is_paid_once_and_doubled_once(string steps, int soft)
    {
        GameState state = Open();
        var reward = new OwedReward("level_won", "level_win", new RewardInfo { Soft = 100, Suns = 1 }, state.RewardController, new CommonRewardProcessor(state));
        foreach (string step in steps.Split(' '))
        {
            if (step == "pay") reward.Pay();
            else if (step == "double") reward.Double();
            else PayInMenu(state);
        }
        Assert.Equal(soft, state.BalanceController.Soft);

        // Whatever was not paid is still owed when the game is opened again.
        state = Open();
        Assert.Equal(soft, state.BalanceController.Soft);
        Assert.Equal(soft == 300 ? new RewardInfo { Soft = 200, Suns = 1 } : null,
            state.RewardController.HasPendingRewardInfo ? state.RewardController.GetPendingRewardInfo("level_won") : null);
    }

    private static void PayInMenu(GameState state)
    {
        new CommonRewardProcessor(state).ApplyReward(state.RewardController.GetPendingRewardInfo("level_won")!, "pending_reward");
        state.RewardController.ResetPendingRewardInfo("level_won");
    }
}
