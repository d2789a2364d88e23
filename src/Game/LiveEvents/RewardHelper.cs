namespace Tillory.Common;

/// <summary>Hands rewards out: every part goes to the controller that keeps it, and all of them are saved together.</summary>
public sealed class RewardHelper(BalanceController balance, LivesController lives, BoostersController boosters, EndlessGameplayController endless,
    CollectiblesController collectibles, MetaController meta)
{
    /// <param name="source">What the reward is for, for analytics.</param>
    public void GetReward(RewardInfo reward, string source)
    {
        using UnsaveGroup group = balance.Owner.BeginUnsaveGroup(saveAnyways: false);
        if (reward.Soft > 0) balance.AddSoft(reward.Soft, source);
        if (reward.Suns > 0) endless.AddSuns(reward.Suns);
        if (reward.Lives > 0) lives.AddLives(reward.Lives, source, ignoreCap: true);
        if (!reward.UnlimitedLives.IsZero) lives.AddUnlimitedLives(reward.UnlimitedLives, source);
        foreach (RewardBoosterInfo booster in reward.Boosters) boosters.AddBooster(booster.BoosterType, booster.Amount, source);
        foreach (RewardUnlimitedBoosterInfo booster in reward.UnlimitedBoosters) boosters.AddUnlimitedBooster(booster.BoosterType, booster.Time, source);
        foreach (RewardCollectibleInfo collectible in reward.Collectibles) collectibles.AddCollectible(collectible.CollectibleType, collectible.Amount);
        foreach (RewardMetaObjectInfo item in reward.MetaObjects)
        {
            meta.StoreObject(item.MetaObjectType, item.Amount);
            meta.ResetObjectUnlockShown(item.MetaObjectType);
        }
    }
}
