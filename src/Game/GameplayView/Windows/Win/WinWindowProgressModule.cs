/*
 * Fills a panel with the reward of a won level, or with the goal when the reward is empty, and
 * moves it in and out. Init prepares everything but leaves the panel hidden, PlayShowAnim springs
 * it up and then brings the gifts, and PlayHideAnim sends them off. ShowDoubled fills and plays it
 * again. The running motion is kept in _show, so that the later steps can cut it short, and Deinit
 * gives back what Init took.
 */
namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>Presents what the level has brought, on a panel that springs up, and lets it fly to the bar above when the player goes on.</summary>
public sealed class WinWindowProgressModule : GameComponent
{
    private const float SpringTime = .8f, FlyStart = .2f, TitleShowTime = .8f, TitleFadeTime = .25f;

    private static readonly Ease Spring = Ease.Elastic(amplitude: 1.5f);

    private BaseCurLevelInfoProvider _level = null!;
    private FarmWindowsHelper _windows = null!;
    private OwedReward _reward = null!;
    private SpriteSetupController _sprites = null!;
    private LocaleController _locale = null!;
    private Motion? _show;

    public required Node WindowRoot { get; init; }
    public required LocaleTextDynamic TitleText { get; init; }
    public required CanvasGroup TitleCanvasGroup { get; init; }
    public required GiftAnimation GiftAnimation { get; init; }

    /// <summary>What the player has reached. Stands there when the level brings nothing else.</summary>
    public required Node GoalRoot { get; init; }

    public required Image GoalIcon { get; init; }
    public required Label GoalText { get; init; }

    /// <summary>What the bar does not count flies there.</summary>
    public required Node TitleRect { get; init; }

    public required ParticleSystem ParticleSystem { get; init; }
    public required StrikeEventProgressBarPlaceholder ProgressBarPlaceholder { get; init; }

    public void Init(BaseCurLevelInfoProvider level, FarmWindowsHelper windows, OwedReward reward, SpriteSetupController sprites, LocaleController locale)
    {
        _level = level;
        _windows = windows;
        _reward = reward;
        _sprites = sprites;
        _locale = locale;
        GoalIcon.Sprite = level.SharedSpriteSetup.GetLevelTargetFlatSprite(level.LevelTargetType);
        GoalText.Text = $"{windows.FarmManager.CurLevelTargetProgress}/{level.LevelTargetCount}";
        SetupReward();
        // This fade is not kept in _show, so ShowDoubled neither stops it nor plays it again.
        TitleCanvasGroup.Alpha = 0;
        TitleCanvasGroup.FadeTo(1, TitleShowTime);
        WindowRoot.Active = false;
        if (level.LevelId.IsStrikeEvent) ProgressBarPlaceholder.Init(level.LevelId.LevelIndex, GameState.Instance.StrikeEventController);
        else ProgressBarPlaceholder.InitDisabled();
        windows.ShowBalance(this);
        // Without the common UI Init ends here, so whatever must happen in either case belongs
        // above.
        if (windows.CommonUi?.LivesView is not { } lives) return;
        lives.SetForceOnTop(this, true); // some may come too
        lives.Show();
    }

    public void Deinit()
    {
        _show?.Kill();
        GiftAnimation.Deinit();
        ProgressBarPlaceholder.Deinit();
        _windows.CommonUi?.CollectManager.EndSequence();
        _windows.CommonUi?.LivesView.SetForceOnTop(this, false);
        _windows.HideBalance(this);
    }

    public Motion PlayShowAnim()
    {
        WindowRoot.Active = true;
        WindowRoot.LocalScale = default;
        ParticleSystem.Play();
        // The caller gets the spring alone. The gifts start only when it is done, and from then on
        // _show stands for them.
        return _show = WindowRoot.ScaleTo(1, SpringTime).Eased(Spring).OnDone(() =>
        {
            _show = GiftAnimation.PlayShowAnim(0);
            if (_level.LevelId.IsStrikeEvent) ProgressBarPlaceholder.ShowProgress(_level.LevelId.LevelIndex);
        });
    }

    /// <summary>The player has got twice as much.</summary>
    public void ShowDoubled()
    {
        _show?.Kill();
        SetupReward();
        PlayShowAnim();
    }

    public Motion PlayHideAnim()
    {
        _show?.Complete();
        // With nothing to fly or no bar to fly to, the caller still gets a sequence, only an empty
        // one. Otherwise the title fades last, because gifts may fly to it.
        Motion hide = Motion.Sequence(this);
        return _reward.Info.IsEmpty || _windows.CommonUi is not { } bar
            ? hide
            : hide.Wait(FlyStart).Then(GiftAnimation.HideRewardFlyAwayAnim(bar.CollectManager, TitleRect)).Then(TitleCanvasGroup.FadeTo(0, TitleFadeTime));
    }

    /// <summary>Of a hard level the player sees how much of the money it has brought for that.</summary>
    private void SetupReward()
    {
        RewardInfo reward = _reward.Info;
        GoalRoot.Active = reward.IsEmpty;
        TitleText.SetText("Gameplay.WinWindow.Progress." + (reward.IsEmpty ? "GoalsTitle" : "RewardTitle"));
        // The bonus is taken as a part of reward.Soft, hence the subtraction below. With 300 soft,
        // a difficulty reward of 50 and a doubled reward, the bonus is 100 and the slot tells of
        // 200 + 100.
        int bonus = _level.DifficultyReward * (_reward.IsDoubled ? 2 : 1);
        if (reward.Soft == 0 || bonus == 0)
        {
            GiftAnimation.PrepareShowAnim(reward, _sprites, _locale);
            return;
        }
        // The soft money gets a slot of its own, so it is taken out of the others. The zero goes
        // into a clone because reward.Soft is still read below.
        RewardInfo rest = reward.Clone();
        rest.Soft = 0;
        GiftAnimation.PrepareShowAnim(rest, _sprites, _locale);
        string text = $"{SoftCurrencyUtils.GetPrettyString(reward.Soft - bonus)} + {SoftCurrencyUtils.GetPrettyString(bonus)}";
        GiftAnimation.AddCustomSlot(_level.SharedSpriteSetup.GetSharedSprite(SharedSpriteType.IconSoft), text, reward.Soft);
    }
}
