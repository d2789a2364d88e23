using System.Numerics;

namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>Presents a reward gift by gift. When the player takes it, it flies to the bar above. A press hurries what is going on.</summary>
[WindowContent(WindowContentType.Common)]
public class RewardWindow : BaseWindow, IUpdate
{
    private const float TitleFadeTime = .8f, BackgroundStart = .25f, GiftsStart = .75f, ButtonsDelay = .4f, ButtonsFadeTime = .2f, HideFadeTime = .8f;
    private const float GiftsAboveChest = 265;

    private AdvertisementController _ads = null!;
    private BaseWindowsHelper _windows = null!;
    private OwedReward? _owed;
    private Motion? _show, _hide;

    public required LocaleTextDynamic RewardTitleText { get; init; }
    public required CanvasGroup TitleCanvasGroup { get; init; }
    public required CanvasGroup BackgroundCanvasGroup { get; init; }

    /// <summary>What the bar does not count flies there.</summary>
    public required Node TitleRect { get; init; }

    public required GiftAnimation GiftAnimation { get; init; }
    public required GiftChestAnimation GiftChestAnimation { get; init; }

    /// <summary>Fills the screen.</summary>
    public required Button HurryButton { get; init; }

    public required CanvasGroup ButtonsCanvasGroup { get; init; }
    public required Button ClaimButton { get; init; }
    public required Button DoubleRewardButton { get; init; }
    public required DoubleRewardButtonAnimation DoubleRewardButtonAnimation { get; init; }

    /// <param name="rewardType">Its title: the text "MainMenu.RewardWindow.Rewards.TYPE.Title".</param>
    /// <param name="owed">Is paid when the player takes the reward. Null for one that the player has already.</param>
    /// <param name="canMultiply">The player may double it by watching an ad.</param>
    /// <param name="chest">The gifts come out of this chest.</param>
    public void Init(
        RewardInfo reward, string rewardType, OwedReward? owed,
        BaseWindowsHelper windows, AdvertisementController ads, SpriteSetupController sprites, LocaleController locale,
        bool canMultiply = false, ProgressRewardChestType chest = ProgressRewardChestType.Unknown)
    {
        _owed = owed;
        _windows = windows;
        _ads = ads;
        RewardTitleText.SetText($"MainMenu.RewardWindow.Rewards.{rewardType}.Title");
        Listen(HurryButton, OnPressAnywhere);
        Listen(ClaimButton, OnClaimRewardClick);
        Listen(DoubleRewardButton, OnDoubleClaimRewardClick);
        DoubleRewardButton.Node.Active = owed != null && canMultiply && ads.CanShowRewardedAd(AdPlacementNames.DoubleReward);
        SetBarOnTop(true);
        GiftAnimation.PrepareShowAnim(reward, sprites, locale);
        Controller.Show();
        PlayShowAnim(chest);
    }

    public override void OnBackButtonPressed() => OnClaimRewardClick();

    public override void Deinit()
    {
        _show?.Kill();
        _hide?.Kill();
        _show = null;
        _hide = null;
        _owed = null;
        GiftAnimation.Deinit();
        GiftChestAnimation.Deinit();
        _windows.CommonUi?.CollectManager.EndSequence();
        SetBarOnTop(false);
    }

    /// <summary>While gifts fly no button gets a press. It hurries them all the same.</summary>
    void IUpdate.Update()
    {
        if (_hide is { IsActive: true } flight && _windows.CommonUi!.CollectManager.Block.Active && Pointer.WasPressed()) flight.Complete();
    }

    private void PlayShowAnim(ProgressRewardChestType chest)
    {
        TitleCanvasGroup.Alpha = BackgroundCanvasGroup.Alpha = ButtonsCanvasGroup.Alpha = 0;
        ButtonsCanvasGroup.Interactable = false;
        GiftAnimation.PlayShowSound();
        bool hasChest = chest != ProgressRewardChestType.Unknown;
        GiftAnimation.Node.AddRect().AnchoredPosition = new Vector2(0, hasChest ? GiftsAboveChest : 0);
        _show = Motion.Sequence(this)
            .At(0, TitleCanvasGroup.FadeTo(1, TitleFadeTime))
            .At(BackgroundStart, BackgroundCanvasGroup.FadeTo(1, TitleFadeTime))
            .At(GiftsStart, GiftAnimation.PlayShowAnim(hasChest ? GiftChestAnimation.InAnimationDuration : 0));
        if (hasChest)
        {
            GiftChestAnimation.SetChestType(chest);
            _show.At(GiftsStart, GiftChestAnimation.PlayShowAnim());
        }
        _show.OnDone(ShowButtons);
    }

    private void ShowButtons()
    {
        if (Attendance.IsUnattended)
        {
            Claim();
            return;
        }
        ButtonsCanvasGroup.Interactable = true;
        _show = ButtonsCanvasGroup.FadeTo(1, ButtonsFadeTime).Delayed(ButtonsDelay);
        if (DoubleRewardButton.Node.Active) DoubleRewardButtonAnimation.PlayInAnim(ButtonsDelay);
    }

    private bool TryHurry()
    {
        // Once all gifts lie there, nobody has to wait for the buttons.
        if (ButtonsCanvasGroup.Interactable || (_hide ?? _show) is not { IsActive: true } motion) return false;
        motion.Complete();
        return true;
    }

    /// <summary>Where there is nothing to choose, no button has to be met.</summary>
    private void OnPressAnywhere()
    {
        if (DoubleRewardButton.Node.Active) TryHurry();
        else OnClaimRewardClick();
    }

    private void OnClaimRewardClick()
    {
        if (!TryHurry() && _hide == null) Claim();
    }

    private void OnDoubleClaimRewardClick()
    {
        if (TryHurry()) return;
        if (!_ads.CanShowRewardedAd(AdPlacementNames.DoubleReward))
        {
            _windows.TryShowConnectionErrorWindow();
            return;
        }
        OwedReward? owed = _owed;
        _ads.ShowRewardedVideo(AdPlacementNames.DoubleReward, isWatched =>
        {
            if (isWatched && _owed == owed && _hide == null) Claim();
        }, owed == null ? null : owed.Info * 2, onEarned: () => owed?.Double());
    }

    /// <summary>The reward flies away, and is the player's when everything is gone.</summary>
    private void Claim()
    {
        _show?.Kill();
        ButtonsCanvasGroup.Interactable = false;
        GiftChestAnimation.Hide();
        if (DoubleRewardButton.Node.Active) DoubleRewardButtonAnimation.PlayOutAnim();
        _hide = Motion.Sequence(this)
            .Then(GiftAnimation.HideRewardFlyAwayAnim(_windows.CommonUi!.CollectManager, TitleRect))
            .Then(TitleCanvasGroup.FadeTo(0, HideFadeTime))
            .With(BackgroundCanvasGroup.FadeTo(0, HideFadeTime))
            .With(ButtonsCanvasGroup.FadeTo(0, HideFadeTime))
            .OnDone(() =>
            {
                _owed?.Pay();
                OnHide();
            });
    }

    private void SetBarOnTop(bool isOnTop)
    {
        if (_windows.CommonUi is not { } bar) return;
        bar.SoftView.SetForceOnTop(this, isOnTop);
        bar.LivesView.SetForceOnTop(this, isOnTop);
    }
}
