namespace Tillory.MainMenu;

/// <summary>Shows another game of ours and how long it is offered, or the reward that waits for anyone who has tried one.</summary>
public sealed class MainMenuCrossPromoButton : BaseGameComponent<MainMenuStarter>, IUpdate
{
    private const string RewardId = "cross_promo";

    private MainMenuWindowsHelper _windows = null!;

    /// <summary>Null while none is shown.</summary>
    private string? _shownPromoId;

    public required Button Button { get; init; }
    public required Image Image { get; init; }
    public required Image TimerBackgroundImage { get; init; }
    public required Label TimerText { get; init; }
    public required Label RewardText { get; init; }

    [NotNullOrEmptyCollection] public required List<CustomPromoResourcesContainer> CustomPromoResources { get; init; }

    private static CrossPromoController Promotion => GameState.Instance.CrossPromoController;

    public void Update()
    {
        if (IsInit && TimerUpdater.Instance.ShouldTick) Show();
    }

    protected override void InitInternal(MainMenuStarter starter)
    {
        _windows = starter.WindowsHelper;
        Button.Clicked += OnClick;
        Show();
    }

    private void Show()
    {
        bool isRewardWaiting = Promotion.HavePendingPromo;
        PublicPromoInfo promo = isRewardWaiting ? Promotion.GetPendingPromoInfo() : Promotion.CurrentPromo;
        if (promo.PromoId != _shownPromoId) ShowPictures(promo, isRewardWaiting ? Promotion.GetPendingPromoResources() : Promotion.GetCurrentPromoResources());
        Button.Node.Active = _shownPromoId != null;
        if (_shownPromoId == null) return;
        RewardText.Node.Active = isRewardWaiting;
        TimerText.Node.Active = !isRewardWaiting;
        TimerText.Text = TimeDelta.FromSpan(promo.EndDate - GameState.Instance.TimeController.InterpolatedTime).Pretty;
    }

    /// <summary>They may come late. Until then there is nothing to be seen.</summary>
    private void ShowPictures(PublicPromoInfo promo, IReadOnlyDictionary<string, Sprite>? pictures)
    {
        Image.Sprite = pictures?.GetValueOrDefault("button");
        TimerBackgroundImage.Sprite = pictures?.GetValueOrDefault("timer");
        TimerText.Color = RewardText.Color = CustomPromoResourcesContainer.Find(CustomPromoResources, promo);
        _shownPromoId = Image.Sprite == null ? null : promo.PromoId;
    }

    private void OnClick()
    {
        if (Promotion.HavePendingPromo) TakeReward();
        else if (Promotion.HaveActivePromo) _windows.TryShowCrossPromoWindow();
        Show();
    }

    private void TakeReward()
    {
        GameState state = GameState.Instance;
        string? project = Promotion.GetPendingPromoInfo().PromoProject;
        RewardInfo? reward = Promotion.GetPendingReward();
        using (state.BeginUnsaveGroup(saveAnyways: true))
        {
            if (reward != null) state.RewardController.SetPendingRewardInfo(RewardId, reward);
            Promotion.ApplyPendingPromoReward();
        }
        if (reward == null)
        {
            Log.TraceError(FarmLogTag.CrossPromo, "Pending reward is null or empty");
            return;
        }
        _windows.TryShowRewardWindow(reward, "Common", RewardId, RewardId);
        EventManager.Fire<IAnalyticsEvent>(new CrossPromoRewardReceived(project));
    }
}
