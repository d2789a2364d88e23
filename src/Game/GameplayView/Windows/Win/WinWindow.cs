namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>
/// Ends a level that was won: celebrates it, shows the next farm if the last level of this one was won, hands the reward over, and leads out of the kitchen.
/// </summary>
[WindowContent(WindowContentType.Farm)]
public sealed class WinWindow : BaseWindow
{
    private const float BackgroundAlpha = .84f, BackgroundFadeTime = .43f, ButtonFadeTime = .5f, DoubleButtonStart = .8f;

    private BaseCurLevelInfoProvider _level = null!;
    private FarmWindowsHelper _windows = null!;
    private FarmLevelExitWindowsManager _exitWindows = null!;
    private GameState _state = null!;
    private OwedReward _levelReward = null!, _farmReward = null!;

    public required Image Background { get; init; }
    public required LocaleTextDynamic TitleText { get; init; }

    /// <summary>How the title comes.</summary>
    public List<BaseCurveAnim> TitleShowAnims { get; init; } = [];

    public required Button ContinueButton { get; init; }
    public required CanvasGroup ContinueButtonCanvasGroup { get; init; }

    /// <summary>Leads to the next level without leaving the kitchen. Hidden: today the way leads through the menu.</summary>
    public required Button NextLevelButton { get; init; }

    public required Button DoubleRewardButton { get; init; }
    public required DoubleRewardButtonAnimation DoubleRewardButtonAnimation { get; init; }

    /// <summary>Where the buttons stand, and where they stand below the road of wins.</summary>
    public required Node DoubleRewardButtonDefaultPos { get; init; }

    public required Node DoubleRewardButtonStrikePos { get; init; }
    public required Node ContinueTextDefaultPos { get; init; }
    public required Node ContinueTextStrikeFallbackPos { get; init; }

    public required WinWindowProgressModule ProgressModule { get; init; }
    public required WinWindowUnlockModule UnlockModule { get; init; }

    private bool CanDoubleReward => !_levelReward.Info.IsEmpty && _state.DefsController.GetFeature(FeatureNames.WinWindowDoubleReward)
        && _state.AdvertisementController.CanShowRewardedAd(AdPlacementNames.DoubleLevelReward)
        && _level switch
        {
            { LevelId.IsEndless: true } => _state.DefsController.GetFeature(FeatureNames.WinWindowDoubleRewardEndlessLevels),
            { LevelId.IsStrikeEvent: true } or { DifficultyGrade: LevelDifficultyGrade.Normal } => true,
            _ => _state.DefsController.GetFeature(FeatureNames.WinWindowDoubleRewardHardLevels),
        };

    public void Init(BaseCurLevelInfoProvider level, FarmManager farmManager, FarmWindowsHelper windows,
        FarmLevelExitWindowsManager exitWindows, GameState state)
    {
        _level = level;
        _windows = windows;
        _exitWindows = exitWindows;
        _state = state;
        UnlockModule.Init(level, windows.Kitchen, state);
        _levelReward = farmManager.LevelReward!;
        _farmReward = farmManager.FarmReward!;
        ShowTitle(level.LevelId);
        ProgressModule.Init(level, windows, _levelReward, state.SpriteSetupController, state.LocaleController);
        ContinueButtonCanvasGroup.Alpha = 1;
        PlaceButtons(level.LevelId.IsStrikeEvent);
        OfferToDouble();
        Controller.Show();
        Play().Forget(this);
    }

    public override void Deinit()
    {
        ProgressModule.Deinit();
        UnlockModule.Deinit();
    }

    private void ShowTitle(LevelId id)
    {
        if (id.IsStrikeEvent) TitleText.SetTextFormat("Gameplay.WinWindow.TitleStrike", id.LevelIndex + 1);
        else if (id.IsEndless) TitleText.SetText("Gameplay.WinWindow.TitleEndless");
        else TitleText.SetTextFormat("Gameplay.WinWindow.Title", id.GlobalIndex + 1);
    }

    /// <summary>Whatever goes wrong here, the player gets out of the level. A reward that was not paid then comes in the menu.</summary>
    private async Task Play()
    {
        bool goesOn = false;
        try
        {
            await PlayShowAnim().WhenOver();
            if (UnlockModule.CanPlayAnim) await ShowUnlock();
            goesOn = await Promise.First(NextClick(ContinueButton).Then(static () => false), NextClick(NextLevelButton).Then(static () => true));
            HideDoubleButton();
            _levelReward.Pay();
            await Motion.Sequence(this).Then(ProgressModule.PlayHideAnim()).Then(ContinueButtonCanvasGroup.FadeTo(0, ButtonFadeTime)).WhenOver();
        }
        catch (Exception exception)
        {
            Log.TraceException(exception, important: true);
            goesOn = false;
        }
        if (goesOn)
        {
            GoOn();
            return;
        }
        _exitWindows.ExitLevel(levelWon: true, _levelReward.IsDoubled);
        OnHide();
    }

    private void GoOn()
    {
        AdvertisementController ads = _state.AdvertisementController;
        if (!ads.NeedShowAfterLevelAd(_level.LevelId, won: true, _levelReward.IsDoubled)
            || !AfterLevelAdService.TryShowAfterLevelVideo(adBlock: null, _ => ShowNextLevel(), ads))
        {
            ShowNextLevel();
        }
    }

    private void ShowNextLevel()
    {
        OnHide();
        _windows.TryShowStartWindow();
    }

    private Motion PlayShowAnim()
    {
        Background.Alpha = 0;
        return Motion.Sequence(this)
            .Then(Background.FadeTo(BackgroundAlpha, BackgroundFadeTime))
            .At(0, ProgressModule.PlayShowAnim())
            .Follow(TitleShowAnims);
    }

    private async Task ShowUnlock()
    {
        ContinueButtonCanvasGroup.FadeTo(0, ButtonFadeTime);
        _windows.CommonUi?.Hide();
        await UnlockModule.ShowAsync();
        _windows.CommonUi?.Show();
        await ContinueButtonCanvasGroup.FadeTo(1, ButtonFadeTime).WhenOver();
        _farmReward.Pay();
    }

    private void PlaceButtons(bool isOnRoad)
    {
        ContinueButton.Node.Position = (isOnRoad ? ContinueTextStrikeFallbackPos : ContinueTextDefaultPos).Position;
        DoubleRewardButton.Node.Position = (isOnRoad ? DoubleRewardButtonStrikePos : DoubleRewardButtonDefaultPos).Position;
    }

    private void OfferToDouble()
    {
        DoubleRewardButton.Node.Active = DoubleRewardButton.Enabled = CanDoubleReward;
        if (!DoubleRewardButton.Enabled) return;
        OwedReward reward = _levelReward;
        Listen(DoubleRewardButton, () => _state.AdvertisementController.ShowRewardedVideo(AdPlacementNames.DoubleLevelReward, isWatched =>
        {
            if (isWatched) ShowDoubled(reward);
        }, reward.Info, onEarned: reward.Double));
        DoubleRewardButtonAnimation.PlayInAnim(DoubleButtonStart);
    }

    /// <summary>The player may have gone on before the ad was over.</summary>
    private void ShowDoubled(OwedReward reward)
    {
        if (!this.IsAlive() || reward != _levelReward || !DoubleRewardButton.Node.Active) return;
        HideDoubleButton();
        ProgressModule.ShowDoubled();
    }

    private void HideDoubleButton()
    {
        DoubleRewardButton.Enabled = false;
        if (DoubleRewardButton.Node.Active) DoubleRewardButtonAnimation.PlayOutAnim();
    }
}
