using System.Numerics;

namespace Tillory.Events.Windows;

/// <summary>How far the player has come on a road: a point for each level, and the gift at the end.</summary>
public sealed class StrikeEventProgressBar : GameComponent
{
    private const float LevelWidth = 243, Margins = 380;

    private StrikeEventController _strikeEvent = null!;
    private Motion? _anim;

    public required Node ProgressBarContainer { get; init; }
    public required Slider ProgressBarSlider { get; init; }

    /// <summary>The gift that most roads have.</summary>
    public required Node DefaultRewardRoot { get; init; }

    public required Node GiftClosed { get; init; }
    public required Node GiftOpened { get; init; }

    /// <summary>Stands there instead when the road is walked for a building.</summary>
    public required Image CustomRewardImage { get; init; }

    /// <summary>One for each level of the longest road.</summary>
    public required List<StrikeEventProgressPoint> Points { get; init; }

    /// <summary>Seconds to the level that was won.</summary>
    public float ProgressAnimDuration { get; init; } = 2;

    /// <summary>Seconds back to the beginning.</summary>
    public float RegressAnimDuration { get; init; } = 2.5f;

    /// <param name="nextLevelIndex">The first level that is not won.</param>
    /// <param name="prepareRegressAnim">The bar reaches this level, for it is about to run back.</param>
    public void Init(int nextLevelIndex, bool prepareRegressAnim, StrikeEventController strikeEvent)
    {
        _strikeEvent = strikeEvent;
        _anim?.Kill();
        int levels = strikeEvent.ActiveEventLevelsCount;
        bool isWon = strikeEvent.ActiveEventNeedClaimReward;
        DefaultRewardRoot.Active = true;
        CustomRewardImage.Node.Active = false;
        if (strikeEvent is { ActiveEventHasCustomView: true, ActiveEventInfo: { } info }) ShowCustomReward(info).Forget(this);
        GiftClosed.Active = !isWon;
        GiftOpened.Active = isWon;
        ProgressBarContainer.AddRect().Width = GetProgressBarTotalWidth(levels);
        ProgressBarSlider.Value = GetProgressBarValueForLevel(prepareRegressAnim ? nextLevelIndex : nextLevelIndex - 1);
        foreach ((int index, StrikeEventProgressPoint point) in Points.Index())
        {
            UiRect rect = point.Node.AddRect();
            rect.AnchorMin = rect.AnchorMax = new Vector2(GetProgressBarValueForLevel(index), .5f);
            if (index >= levels) point.SetDisabled();
            else if (isWon || index < nextLevelIndex) point.SetCompleted();
            else if (index == nextLevelIndex) point.SetInProgress();
            else point.SetLocked();
        }
    }

    public void PlayProgressAnim(int wonLevelIndex) =>
        SlideTo(_strikeEvent.ActiveEventNeedClaimReward ? 1 : GetProgressBarValueForLevel(wonLevelIndex), ProgressAnimDuration);

    public void PlayRegressAnim()
    {
        int index = _strikeEvent.ActiveEventCurLevelIndex;
        if (index > 0 && index < Points.Count) Points[index].ShowRegressMark();
        SlideTo(0, RegressAnimDuration);
    }

    public static float GetProgressBarTotalWidth(int totalLevels) => (totalLevels - 1) * LevelWidth + Margins;

    public float GetProgressBarValueForLevel(int levelIndex) => Math.Clamp((levelIndex + 1f) / (_strikeEvent.ActiveEventLevelsCount + 1), 0, 1);

    public void Deinit() => _anim?.Kill();

    private async Task ShowCustomReward(StrikeEventEventInfo info)
    {
        IBundleWrapper bundle = await FarmContext.Instance.BundlesLoader.DownloadBundle(StrikeEventController.GetCustomViewBundleName(info));
        // It may also stand among others in a folder of the road's pictures.
        Sprite? reward = bundle.LoadAsset<Sprite>("reward_sprite") ?? bundle.LoadAsset<Sprite>("reward/reward_sprite");
        if (reward == null || !this.IsAlive()) return;
        CustomRewardImage.Sprite = reward;
        DefaultRewardRoot.Active = false;
        CustomRewardImage.Node.Active = true;
    }

    private void SlideTo(float value, float seconds)
    {
        _anim?.Kill();
        _anim = ProgressBarSlider.SlideTo(value, seconds);
    }
}
