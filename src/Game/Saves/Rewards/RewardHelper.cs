/*
 * Splits one RewardInfo into calls on the controllers of the given GameState.
 * CommonRewardProcessor passes its rewards here, so what OwedReward pays through that processor is
 * added by this code, inside the save group OwedReward has already opened.
 */
namespace Tillory.Common;

/// <summary>Hands rewards out: every part goes to the controller that keeps it, and all of them are saved together.</summary>
public sealed class RewardHelper(GameState state)
{
    /// <param name="source">What the reward is for, for analytics.</param>
    public void GetReward(RewardInfo reward, string source)
    {
        using UnsaveGroup group = state.BeginUnsaveGroup(saveAnyways: false);
        // Numbers of zero or less are skipped, so a reward can add but not take away.
        if (reward.Soft > 0) state.BalanceController.AddSoft(reward.Soft, source);
        if (reward.Suns > 0) state.EndlessGameplayController.AddSuns(reward.Suns);
        // Lives from a reward are added with ignoreCap, so a full player does not lose them.
        if (reward.Lives > 0) state.LivesController.AddLives(reward.Lives, source, ignoreCap: true);
        if (!reward.UnlimitedLives.IsZero) state.LivesController.AddUnlimitedLives(reward.UnlimitedLives, source);
        foreach (RewardBoosterInfo booster in reward.Boosters) state.BoostersController.AddBooster(booster.BoosterType, booster.Amount, source);
        foreach (RewardUnlimitedBoosterInfo booster in reward.UnlimitedBoosters)
            state.BoostersController.AddUnlimitedBooster(booster.BoosterType, booster.Time, source);
        foreach (RewardCollectibleInfo collectible in reward.Collectibles)
            state.CollectiblesController.AddCollectible(collectible.CollectibleType, collectible.Amount);
        foreach (RewardMetaObjectInfo item in reward.MetaObjects)
        {
            // The object is stored first, and then the mark that its unlock was shown is reset.
            state.MetaController.StoreObject(item.MetaObjectType, item.Amount);
            state.MetaController.ResetObjectUnlockShown(item.MetaObjectType);
        }
    }
}
