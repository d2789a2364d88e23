using System.Numerics;

namespace Tillory.MainMenu;

/// <summary>Tells when the next life comes, and sells all of them at once, for coins or for a film. With all lives it leads on to the next level.</summary>
[WindowContent(WindowContentType.Common)]
public sealed class BuyLivesWindow : BaseWindow
{
    private const string Texts = "MainMenu.BuyLivesWindow.";
    private const float BeatStrength = .06f, BeatTime = .35f;

    private BaseWindowsHelper _windows = null!;

    /// <summary>Null while the window is closed.</summary>
    private GameState? _state;

    public required LocaleTextDynamic TitleText { get; init; }
    public required Node FullRoot { get; init; }
    public required Label FullLivesCounter { get; init; }
    public required Button PlayButton { get; init; }
    public required Node NotFullRoot { get; init; }

    /// <summary>Beats with every second.</summary>
    public required Node Heart { get; init; }

    public required Label LivesText { get; init; }
    public required Label TimerText { get; init; }
    public required Button RestoreLivesButton { get; init; }
    public required Label RestoreLivesPriceText { get; init; }
    public required Node WatchAdButtonRoot { get; init; }
    public required Button WatchAdButton { get; init; }
    public required Label WatchAdLivesText { get; init; }

    /// <summary>How many lives a film brings: never more than are missing.</summary>
    private static int GetLivesForAd(LivesController lives) => lives.LivesRestoreByAd < 1 ? 1 : Math.Min(lives.LivesRestoreByAd, lives.MaxLives - lives.Lives);

    public void Init(BaseWindowsHelper windows, GameState state)
    {
        _windows = windows;
        _state = state;
        Listen(PlayButton, Play);
        Listen(RestoreLivesButton, () => Refill(state));
        RestoreLivesPriceText.Text = $"{state.LivesController.RestoreLivesPrice}";
        Listen(WatchAdButton, () => WatchAd(state));
        Listen(state.LivesController.OnLivesChanged, OnLivesChanged);
        Listen(state.LivesController.OnLivesTick, OnTick);
        ShowLives(state);
        Controller.Show();
    }

    public override void Deinit() => _state = null;

    private void OnLivesChanged(int count) => ShowLives(_state!);

    private void OnTick()
    {
        ShowTimer(_state!.LivesController);
        Heart.PunchScale(new Vector2(BeatStrength), BeatTime, 4);
    }

    private void ShowLives(GameState state)
    {
        LivesController lives = state.LivesController;
        FullRoot.Active = lives.IsMaxLives;
        NotFullRoot.Active = !lives.IsMaxLives;
        TitleText.SetText(Texts + (lives.IsMaxLives ? "TitleFull" : "TitleNotFull"));
        FullLivesCounter.Text = $"{lives.MaxLives}";
        LivesText.Text = $"{lives.Lives}";
        WatchAdButtonRoot.Active = state.DefsController.GetFeature(FeatureNames.LivesRestoreAd)
            && state.AdvertisementController.CanShowRewardedAd(AdPlacementNames.LivesRefill);
        WatchAdLivesText.Text = $"+{GetLivesForAd(lives)}";
        ShowTimer(lives);
    }

    private void ShowTimer(LivesController lives) =>
        TimerText.Text = TimeDelta.FromSec(MathF.Ceiling((float)Math.Max(0, lives.LivesDeliveryTimeLeft.TotalSeconds))).PrettyWithMinutes();

    private void Refill(GameState state)
    {
        LivesController lives = state.LivesController;
        if (lives.IsMaxLives) return;
        int price = lives.RestoreLivesPrice, missing = lives.MaxLives - lives.Lives;
        using (state.BeginUnsaveGroup(saveAnyways: false))
        {
            if (!state.BalanceController.TrySubSoft(price, "lives_restore"))
            {
                // The shop may be open already, and have led here.
                if (!_windows.HasActiveWindow<ShopWindow>()) _windows.TryShowShopWindow(hideOnPurchaseSuccess: false);
                else _windows.HideWindowsAbove<ShopWindow>();
                return;
            }
            lives.RestoreLives("restore_soft");
        }
        state.AnalyticsController.OnLivesPurchased(missing, price);
        OnHide();
    }

    private void WatchAd(GameState state)
    {
        const string Source = "restore_ad";
        OwedReward? owed = null;
        state.AdvertisementController.ShowRewardedVideo(AdPlacementNames.LivesRefill, isWatched =>
        {
            if (_state == null) owed?.Pay();
            else if (owed != null) _windows.TryShowRewardWindow(owed.Info, "Common", Source, Source);
            else if (!isWatched && !InternetConnection.IsAvailable) _windows.TryShowConnectionErrorWindow();
        }, new RewardInfo { Lives = GetLivesForAd(state.LivesController) }, onEarned: () =>
        {
            if (!state.LivesController.IsMaxLives)
                owed = new OwedReward(Source, Source, new RewardInfo { Lives = GetLivesForAd(state.LivesController) }, state.RewardController,
                    new CommonRewardProcessor(state));
        });
    }

    /// <summary>Back to the level that asked for lives, or on to the next one.</summary>
    private void Play()
    {
        GameState state = _state!;
        _windows.HideWindowsAbove<PlayWindow>();
        if (_windows.HasActiveWindow<PlayWindow>()) return;
        StrikeEventController road = state.StrikeEventController;
        LevelId? next = LoadingService.CurSceneType != SceneType.StrikeEvent ? state.ProgressController.LevelToPlay
            : road.ActiveEventIsPlayable ? road.ActiveEventCurLevelId : null;
        if (next != null) _windows.TryShowPlayWindow(next);
    }
}
