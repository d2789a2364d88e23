namespace Tillory.Ui;

/// <summary>
/// Opens windows, and gives each what it needs to know. Every scene has a helper of its own kind. A
/// name that ends with Async can be awaited: until the window is closed again.
/// </summary>
public abstract class BaseWindowsHelper(WindowManager windowManager)
{
    /// <summary>Open, waiting or on their way.</summary>
    public bool HasWindows => WindowManager.HasWindows;

    public int ActiveWindowsCount => WindowManager.ActiveWindowsCount;
    public WindowController? CurrentWindow => WindowManager.CurrentWindow;
    public CommonUi? CommonUi => (CommonUi?)WindowManager.CommonUi;

    protected WindowManager WindowManager { get; } = windowManager;
    protected abstract IRewardProcessor RewardProcessor { get; }

    private static GameState State => GameState.Instance;

    public bool HasActiveWindow<T>() where T : BaseWindow => WindowManager.HasActiveWindow<T>();

    /// <inheritdoc cref="WindowManager.LiftBackground"/>
    public void LiftBackground() => WindowManager.LiftBackground();

    public void HideAllWindows(bool force) => WindowManager.HideAllWindows(force);

    /// <summary>Closes windows from the top down until one of this kind is on top, or one that will not close.</summary>
    public void HideWindowsAbove<T>() where T : BaseWindow
    {
        while (CurrentWindow is { Window: not T } top)
        {
            top.Window?.OnHide();
            if (CurrentWindow == top) return;
        }
    }

    /// <param name="rewardType">Its title: the text "MainMenu.RewardWindow.Rewards.TYPE.Title".</param>
    /// <param name="source">What the reward is for, for analytics.</param>
    /// <param name="pendingId">
    /// The reward waits in the <see cref="RewardController"/> under this id already, and stays
    /// there until the player has it. Null when nobody has noted it yet.
    /// </param>
    public void TryShowRewardWindow(RewardInfo reward, string rewardType, string source, string? pendingId = null) =>
        TryShowRewardWindowAsync(reward, rewardType, source, pendingId).Forget(this);

    /// <inheritdoc cref="TryShowRewardWindow"/>
    public async Task TryShowRewardWindowAsync(RewardInfo reward, string rewardType, string source, string? pendingId = null)
    {
        var owed = new OwedReward(pendingId ?? FindFreeRewardId(), source, reward, State.RewardController, RewardProcessor);
        await ShowWindow<RewardWindow>(window => InitRewardWindow(window, reward, rewardType, owed));
        owed.Pay();   // also what could not be shown
        State.UploadSoon();
    }

    /// <summary>Presents something that the player has already.</summary>
    public void TryShowReceivedRewardWindow(RewardInfo reward) =>
        ShowWindowAndContinue<RewardWindow>(window => InitRewardWindow(window, reward, "Common", null));

    /// <param name="continueButtonTextId">Empty for the usual word.</param>
    public void TryShowInformationWindow(string titleTextId, string messageTextId, string continueButtonTextId = "") =>
        TryShowInformationWindowAsync(titleTextId, messageTextId, continueButtonTextId).Forget(this);

    public Task TryShowInformationWindowAsync(string titleTextId, string messageTextId, string continueButtonTextId = "") =>
        ShowWindow<InformationWindow>(window => window.Init(titleTextId, messageTextId, continueButtonTextId));

    /// <summary>Tells players who have had the gift of the day when the next one comes.</summary>
    public void TryShowNextGiftWindow(IProductInfo gift, TimeDelta wait) => ShowWindowAndContinue<InformationWindow>(window => window.Init(
        "MainMenu.ShopWindow.Bundles." + gift.ProductId, "MainMenu.ShopWindow.NextGift", "", wait.GetUnformattedPrettyTimeText(State.LocaleController)));

    public void TryShowConnectionErrorWindow() => ShowWindowAndContinue<ConnectionErrorWindow>(static window => window.Init(important: false, null));

    public void TryShowBlockingLoginWindow() => TryShowBlockingLoginWindowAsync().Forget(this);

    public Task TryShowBlockingLoginWindowAsync() =>
        ShowWindow<BlockingLoginWindow>(static window => window.Init(State.CloudController, State.StateController));

    public void TryShowBuyLivesWindow() => ShowWindowAndContinue<BuyLivesWindow>(window => window.Init(this, State));

    public void TryShowFarmUpgradesShopWindow() => ShowWindowAndContinue<FarmUpgradesShopWindow>(window => window.Init(this, State));

    /// <summary>Hands over the machines that have arrived.</summary>
    public Task TryShowFinishedDeliveriesUpgradesDeliveryWindowAsync() => ShowNewMachines(State.UpgradesDeliveryController.CompleteFinishedDeliveries);

    /// <summary>Shows the machines that the kitchen has now.</summary>
    public Task TryShowUnlockedUpgradesUpgradesDeliveryWindowAsync() => ShowNewMachines(static () =>
    {
        List<string> unlocked = State.UpgradesController.GetNeedToShowUnlockedUpgrades();
        State.UpgradesController.SetNeedToShowUnlockedUpgradesShown();
        return unlocked;
    });

    public virtual void TryShowBuyBoosterWindow(BoosterType boosterType) =>
        ShowWindowAndContinue<BuyBoosterWindow>(window => window.Init(boosterType, () => TryShowShopWindow(false), State));

    public void TryShowPlayWindow(LevelId levelId) => ShowWindowAndContinue<PlayWindow>(window => window.Init(levelId, this, State));

    /// <param name="hideOnPurchaseSuccess">The shop closes after the first purchase.</param>
    public void TryShowShopWindow(bool hideOnPurchaseSuccess) => TryShowShopWindowAsync(hideOnPurchaseSuccess).Forget(this);

    public Task TryShowShopWindowAsync(bool hideOnPurchaseSuccess) => ShowWindow<ShopWindow>(window => window.Init(this, State, hideOnPurchaseSuccess));

    public Task TryShowSuccessfulPurchaseWindowAsync(IProductInfo product) =>
        ShowWindow<SuccessfulPurchaseWindow>(window => window.Init(product, State.ShopController, State.SpriteSetupController));

    public void TryShowPurchaseCancelledWindow(IProductInfo product) =>
        ShowWindowAndContinue<PurchaseCancelledWindow>(window => window.Init(product, State.ShopController, State.SpriteSetupController));

    /// <summary>Done when the window is closed again.</summary>
    public async Task ShowWindow<T>(Action<T>? init = null) where T : BaseWindow
    {
        if (await WindowManager.ShowWindow(init) is { } window) await window.Wait();
    }

    protected void ShowWindowAndContinue<T>(Action<T>? init = null) where T : BaseWindow => WindowManager.ShowWindowNoWait(init);

    /// <summary>Now, or after the open windows; dropped when something waits already.</summary>
    protected void ShowSingleWindowAndContinue<T>(Action<T>? init = null) where T : BaseWindow => WindowManager.ShowOrEnqueueSingleWindow(init);

    /// <param name="take">Asked when the window opens, and only once: nobody gets them a second time.</param>
    private Task ShowNewMachines(Func<IReadOnlyList<string>> take)
    {
        var machines = new Lazy<IReadOnlyList<string>>(take);
        return ShowWindow<UpgradesDeliveryWindow>(window => window.Init(machines.Value, this, State));
    }

    private void InitRewardWindow(RewardWindow window, RewardInfo reward, string rewardType, OwedReward? owed) =>
        window.Init(reward, rewardType, owed, this, State.AdvertisementController, State.SpriteSetupController, State.LocaleController);

    /// <summary>Several rewards may wait at once.</summary>
    private static string FindFreeRewardId()
    {
        string id = "reward";
        IReadOnlyList<string> taken = State.RewardController.PendingRewardIds;
        for (int i = 2; taken.Contains(id); i++) id = $"reward_{i}";
        return id;
    }
}
