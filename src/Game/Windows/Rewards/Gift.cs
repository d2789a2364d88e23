namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>One thing of a reward, as windows show it.</summary>
/// <param name="Time">How long it lasts, for what does not come in pieces.</param>
public readonly record struct Gift(RewardSlotType Type, Sprite? Icon, int Amount, TimeDelta Time = default)
{
    /// <summary>All of a reward in the order of its windows. What is for the town stands apart there.</summary>
    public static IEnumerable<Gift> AllOf(RewardInfo reward, SpriteSetupController sprites)
    {
        SharedSpriteSetup pictures = sprites.SharedSpriteSetup!;
        if (reward.Suns > 0) yield return new Gift(RewardSlotType.Suns, pictures.GetSharedSprite(SharedSpriteType.Suns), reward.Suns);
        if (reward.Soft > 0) yield return new Gift(RewardSlotType.Soft, pictures.GetSharedSprite(SharedSpriteType.IconSoft), reward.Soft);
        if (reward.Lives > 0) yield return new Gift(RewardSlotType.Lives, pictures.GetSharedSprite(SharedSpriteType.IconLives), reward.Lives);
        if (!reward.UnlimitedLives.IsZero)
            yield return new Gift(RewardSlotType.UnlimitedLives, pictures.GetSharedSprite(SharedSpriteType.UnlimitedLives), 1, reward.UnlimitedLives);
        foreach (RewardBoosterInfo booster in reward.Boosters.Where(static booster => booster.Amount != 0))
            yield return new Gift(RewardSlotType.Booster, pictures.GetBoosterIconSprite(booster.BoosterType), booster.Amount);
        foreach (RewardCollectibleInfo material in reward.Collectibles)
            yield return new Gift(
                RewardSlotType.Collectible, sprites.MetaCollectiblesSpriteSetup?.GetCollectibleSprite(material.CollectibleType), material.Amount);
        foreach (RewardUnlimitedBoosterInfo booster in reward.UnlimitedBoosters.Where(static booster => !booster.Time.IsZero))
            yield return new Gift(RewardSlotType.Booster, pictures.GetBoosterIconSprite(booster.BoosterType), 1, booster.Time);
    }
}
