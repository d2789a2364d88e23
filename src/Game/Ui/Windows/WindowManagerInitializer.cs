using Tillory.MetaView;

namespace Tillory.Ui;

public static class WindowManagerInitializer
{
    public static WindowContentSetup CreateSetup() => new WindowContentSetup()
        .ForType(WindowContentType.Common).Add<WindowBackground>().Add<CommonUi>().Add<BuyBoosterWindow>().Add<PlayWindow>().Add<RewardWindow>()
            .Add<InformationWindow>().Add<ShopWindow>().Add<ConnectionErrorWindow>().Add<BuyLivesWindow>().Add<SuccessfulPurchaseWindow>()
            .Add<PurchaseCancelledWindow>()
        .ForType(WindowContentType.MainMenu).Add<SettingsWindow>().Add<AboutWindow>().Add<LanguageWindow>().Add<MainMenuAdWindow>()
        .ForType(WindowContentType.Farm).Add<WinWindow>().Add<PreLoseWindow>().Add<FarmRibbonWindow>().Add<PauseWindow>().Add<BoosterSuggestionWindow>()
        .ForType(WindowContentType.Endless).Add<EndlessGameplayEventWindow>()
        .ForType(WindowContentType.StrikeMeta).Add<StrikeEventWindow>().Add<StrikeEventFinalRewardWindow>()
        .ForType(WindowContentType.StrikeFarm).Add<StrikeEventWarningWindow>()
        .ForType(WindowContentType.ForceUpdate).Add<ForceUpdateWindow>()
        .ForType(WindowContentType.FarmUpgrades).Add<FarmUpgradesShopWindow>().Add<UpgradesDeliveryWindow>()
        .ForType(WindowContentType.Login).Add<BlockingLoginWindow>().Add<LogoutWarningWindow>()
        .ForType(WindowContentType.ProfileDelete).Add<ProfileDeleteWindow>()
        .ForType(WindowContentType.Meta).Add<MetaShopWindow>().Add<MetaRestorationWindow>().Add<MetaRegionUnlockWindow>().Add<MetaProgressRewardWindow>()
            .Add<MetaBuildingSkipConfirmationWindow>()
        .ForType(WindowContentType.UpdateReward).Add<UpdateRewardWindow>()
        .ForType(WindowContentType.Interview).Add<InterviewWindow>()
        .ForType(WindowContentType.RateMe).Add<RateMeWindow>()
        .ForType(WindowContentType.Sale).Add<SaleWindow>().Add<SaleWarningWindow>()
        .ForType(WindowContentType.StarterPack).Add<StarterPackWindow>().Add<StarterPackWarningWindow>()
        .ForType(WindowContentType.CurrencyConversion).Add<NewCurrencyConversionWindow>()
        .ForType(WindowContentType.QuitGame).Add<QuitGameWindow>()
        .ForType(WindowContentType.CrossPromo).Add<CrossPromoWindow>()
        .ForType(WindowContentType.NoAdsOffer).Add<NoAdsOfferWindow>();
}
