namespace Tillory.MainMenu;

/// <summary>What one film brings: coins, or boosters of one kind.</summary>
public sealed class MainMenuAdWindowRewardView : GameComponent
{
    private const float CompleteAnimationDuration = .4f, CompleteAnimationDelay = .2f, ChangeTime = .2f;

    /// <summary>Stands where the present is taken.</summary>
    public required Node CounterFillRoot { get; init; }

    public required Node PresentRoot { get; init; }
    public required Image Icon { get; init; }
    public required Label CounterText { get; init; }

    public void Show(RewardInfo reward, bool isTaken, SharedSpriteSetup sprites)
    {
        CounterFillRoot.Active = isTaken;
        PresentRoot.Active = !isTaken;
        CounterFillRoot.LocalScale = PresentRoot.LocalScale = System.Numerics.Vector2.One;
        RewardBoosterInfo? booster = reward.Soft > 0 ? null : reward.Boosters.FirstOrDefault();
        Icon.Sprite = booster == null ? sprites.GetSharedSprite(SharedSpriteType.IconSoft) : sprites.GetBoosterIconSprite(booster.BoosterType);
        CounterText.Text = $"{booster?.Amount ?? reward.Soft}";
    }

    /// <param name="showNext">Shows what comes instead, when the old present is out of sight.</param>
    public Motion PlayChange(Action showNext) => Motion.Sequence(this)
        .Then(GrowTo(0))
        .Then(() =>
        {
            showNext();
            CounterFillRoot.LocalScale = PresentRoot.LocalScale = default;
        })
        .Then(GrowTo(1));

    public Motion PlayTaken()
    {
        CounterFillRoot.Active = true;
        CounterFillRoot.LocalScale = default;
        return Motion.Sequence(this)
            .At(0, PresentRoot.ScaleTo(0, CompleteAnimationDuration))
            .At(CompleteAnimationDelay, CounterFillRoot.ScaleTo(1, CompleteAnimationDuration).Eased(Ease.OutBack));
    }

    private Motion GrowTo(float scale) => CounterFillRoot.ScaleTo(scale, ChangeTime).With(PresentRoot.ScaleTo(scale, ChangeTime));
}
