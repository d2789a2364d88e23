using System.Numerics;

namespace Tillory.Ui;

/// <summary>Opens the windows of the main menu.</summary>
/// <param name="town">Null in a menu without one.</param>
public sealed class MainMenuWindowsHelper(WindowManager windowManager, MetaCommonComponents? town) : BaseWindowsHelper(windowManager), ITownWindows
{
    protected override IRewardProcessor RewardProcessor { get; } = new CommonRewardProcessor(GameState.Instance);

    /// <summary>The player holds something that is to stand in the town.</summary>
    public bool IsPlayerBuilding => town is { BuildManager.IsIdle: false };

    private MetaCommonComponents Town => town ?? throw new InvalidOperationException("This menu has no town.");

    public void TryStartNextLevel()
    {
        if (!HasWindows) TryShowPlayWindow(GameState.Instance.ProgressController.LevelToPlay);
    }

    public void TryShowSettingsWindow() => ShowSingleWindowAndContinue<SettingsWindow>(window => window.Init(this, GameState.Instance));

    public void TryShowLanguageWindow() => ShowWindowAndContinue<LanguageWindow>(static window => window.Init(GameState.Instance.LocaleController));

    /// <param name="playerId">Empty for anyone who is not logged in.</param>
    public void TryShowAboutWindow(string playerId) => ShowWindowAndContinue<AboutWindow>(window => window.Init(playerId));

    public void TryShowLogoutWarningWindow() => ShowWindowAndContinue<LogoutWarningWindow>(window => window.Init(this, GameState.Instance.CloudController));

    public void TryShowProfileDeleteWindow() =>
        ShowWindowAndContinue<ProfileDeleteWindow>(window => window.Init(this, GameState.Instance.CloudController, GameState.Instance.HelpshiftController));

    public void TryShowQuitGameWindow() => ShowWindowAndContinue<QuitGameWindow>(static window => window.Init());

    public void TryShowForceUpdateWindow(ForceUpdateReason reason)
    {
        string storeLink = GameState.Instance.DefsController.StoreUrl;
        ShowWindowAndContinue<ForceUpdateWindow>(window => window.Init(storeLink, reason));
    }

    /// <param name="playerId">Empty when the key was damaged before it was used.</param>
    public Task TryShowDamagedKeyWindow(string playerId) => ShowWindow<InformationWindow>(window =>
    {
        string player = playerId.Length > 0 ? GameState.Instance.LocaleController.TransFormat("MainMenu.DamagedKey.Player", playerId) : "";
        window.Init("MainMenu.DamagedKey.Title", "MainMenu.DamagedKey.Message", "", AppPaths.Data, player);
    });

    public Task TryShowReplacedFarmWindow(FarmChoice farms) => ShowWindow<FarmChoiceWindow>(window => window.Tell(farms));

    public void ShowCoinsFly(int coins, Vector2 place)
    {
        if (CommonUi is not { } bar) return;
        bar.CollectManager.SpawnSoftAuto(coins, place, playSpreadAnimation: true);
        // Whoever goes from market to market waits for no coin: they all have been paid.
        bar.CollectManager.Block.Active = false;
    }

    public Task TryShowUpdateRewardWindow() => ShowWindow<UpdateRewardWindow>(static window => window.Init(GameState.Instance.UpdateController));

    public async Task TryShowNewCurrencyConversionWindow(RewardInfo reward)
    {
        const string PendingId = "new_currency_conversion", Source = "NewCurrencyConversion";
        (RewardController rewards, UpdateController updates) = (GameState.Instance.RewardController, GameState.Instance.UpdateController);
        NewCurrencyConversionInfo conversion = updates.NewCurrencyConversionInfo;
        rewards.Owe(PendingId, reward, updates.ResetNewCurrencyConversionInfo);
        var owed = new OwedReward(PendingId, Source, reward, rewards, RewardProcessor);
        await ShowWindow<NewCurrencyConversionWindow>(window => window.Init(conversion, owed));
        owed.Pay();   // also what could not be shown
    }

    /// <param name="context">Has the player's answer afterwards.</param>
    public Task TryShowRateMeWindow(RateMeContext context) => ShowWindow<RateMeWindow>(window => window.Init(context, GameState.Instance.RateMeController));

    public Task TryShowInterviewWindow(InterviewInfo interview) =>
        ShowWindow<InterviewWindow>(window => window.Init(interview, this, GameState.Instance.InterviewController));

    public Task TryShowNoAdsOfferWindowAsync() =>
        GameState.Instance.ShopController.NoAdsOfferInfo is { } offer
            ? ShowWindow<NoAdsOfferWindow>(window => window.Init(offer, this, GameState.Instance.ShopController, GameState.Instance.RewardController))
            : Task.CompletedTask;

    public void TryShowMainMenuAdWindow() => ShowWindowAndContinue<MainMenuAdWindow>(window => window.Init(this, GameState.Instance));

    public void TryShowCrossPromoWindow() => ShowWindowAndContinue<CrossPromoWindow>(static window => window.Init(GameState.Instance.CrossPromoController));

    public Task TryShowSaleWindowAsync(SaleInfo sale) => ShowWindow<SaleWindow>(window => window.Init(sale, this, GameState.Instance));

    public Task TryShowStarterPackWindowAsync(StarterPackInfo pack) => ShowWindow<StarterPackWindow>(window => window.Init(pack, this, GameState.Instance));

    public void TryShowMetaShopWindow() => ShowWindowAndContinue<MetaShopWindow>(window => window.Init(Town, this));

    public void TryShowMetaRestorationWindow(string objectName) => ShowWindowAndContinue<MetaRestorationWindow>(window => window.Init(objectName, Town, this));

    public void TryShowMetaRegionUnlockWindow(string regionId) =>
        ShowWindowAndContinue<MetaRegionUnlockWindow>(window => window.Init(regionId, GameState.Instance.MetaController));

    public void TryShowMetaProgressRewardWindow() => ShowWindowAndContinue<MetaProgressRewardWindow>(window =>
        window.Init(this, GameState.Instance.MetaController, GameState.Instance.RewardController));

    public void TryShowMetaBuildingsSkipConfirmationWindow(string metaObjectId) =>
        ShowWindowAndContinue<MetaBuildingSkipConfirmationWindow>(window => window.Init(metaObjectId, this, GameState.Instance));

    /// <summary>Opens the warning of an offer that will not come back. True when the player is sure, or could not be asked.</summary>
    public async Task<bool> AskWhetherToLeaveOffer<T>() where T : OfferWarningWindow
    {
        var isSure = new TaskCompletionSource<bool>();
        await ShowWindow<T>(window => window.Init(isSure));
        return !isSure.Task.IsCompleted || await isSure.Task;
    }
}
