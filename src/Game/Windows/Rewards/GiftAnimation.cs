namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>Shows a reward gift by gift, and lets it fly to the bar where the player has it from then on.</summary>
public sealed class GiftAnimation : GameComponent
{
    private const float ShowInterval = .3f, RewardFlyAwayAnimInterval = .25f;

    public required GiftAnimationSlotsContainer GiftAnimationSlotsContainer { get; init; }
    public required SoundClip ShowSound { get; init; }
    public required SoundClip RewardItemSound { get; init; }

    /// <summary>The gifts take their places, still unseen.</summary>
    public void PrepareShowAnim(RewardInfo reward, SpriteSetupController sprites, LocaleController locale) =>
        GiftAnimationSlotsContainer.Init(reward, sprites, locale);

    /// <summary>After <see cref="PrepareShowAnim"/>, for what is not part of the reward.</summary>
    public void AddCustomSlot(Sprite? icon, string text, int amount) => GiftAnimationSlotsContainer.AddCustomSlot(icon, text, amount);

    public void Deinit() => GiftAnimationSlotsContainer.Deinit();

    public void PlayShowSound() => SoundHelper.PlayUi(ShowSound);

    /// <summary>The gifts come one after the other.</summary>
    /// <param name="delay">Seconds until the first.</param>
    public Motion PlayShowAnim(float delay)
    {
        Motion show = Motion.Sequence(this);
        foreach (GiftAnimationSlot slot in GiftAnimationSlotsContainer.ActiveSlots)
        {
            show.At(delay, () =>
            {
                slot.PlayShowAnim();
                SoundHelper.PlayUi(RewardItemSound);
            });
            delay += ShowInterval;
        }
        return show;
    }

    /// <param name="titleTransform">What the bar does not count flies there.</param>
    public Motion HideRewardFlyAwayAnim(CollectManager collectManager, Node titleTransform)
    {
        Motion flight = Motion.Sequence(this);
        collectManager.StartSequence();
        foreach (GiftAnimationSlot slot in GiftAnimationSlotsContainer.ActiveSlots.Where(static slot => slot.IsShown))
        {
            flight.Then(() =>
            {
                Fly(slot, collectManager, titleTransform);
                slot.Hide();
            }).Wait(RewardFlyAwayAnimInterval);
        }
        return flight.Then(collectManager.EndSequence);
    }

    private static void Fly(GiftAnimationSlot slot, CollectManager collectManager, Node titleTransform)
    {
        switch (slot.SlotType)
        {
            case RewardSlotType.Soft:
                collectManager.SpawnSoftAuto(slot.SlotAmount, slot.Position, playSpreadAnimation: false);
                break;
            case RewardSlotType.Lives:
                collectManager.SpawnLives(slot.SlotAmount, slot.Position);
                break;
            case RewardSlotType.UnlimitedLives:
                collectManager.SpawnUnlimitedLives(slot.Position);
                break;
            default:
                collectManager.SpawnOther(slot.SlotIcon, titleTransform, slot.Position);
                break;
        }
    }
}
