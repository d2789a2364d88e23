namespace Quarnel.AdCommon;

/// <summary>Thanks whoever has seen the whole ad, says that the gift is theirs, and leads back to the game.</summary>
public sealed class AdEnding : Component
{
    private const float CurtainTime = .5f, PopTime = .35f;

    /// <summary>A picture for those who get one.</summary>
    public required Node Gift { get; init; }

    public required Label Text { get; init; }
    public required Button Button { get; init; }
    public required Label ButtonText { get; init; }

    public void Show(LocalizationManager localization, bool isRewarded)
    {
        Gift.Active = isRewarded;
        Text.Text = localization.GetLocalizedValueByKey(isRewarded ? LocaleKeys.GiftIsSafe : LocaleKeys.Thanks);
        ButtonText.Text = localization.GetLocalizedValueByKey(isRewarded ? LocaleKeys.TakeGift : LocaleKeys.Continue);
        Node.Active = true;
        Node.LocalScale = default;
        Motion.Sequence(this).Wait(CurtainTime).Then(Node.ScaleTo(1, PopTime).Eased(Ease.OutBack)).On(MotionClock.Unscaled);
    }

    public void Hide() => Node.Active = false;
}
