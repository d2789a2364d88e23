namespace Tillory.Context;

/// <summary>Gives the ad system what it asks of the game, and tells it. It is there before the saved game, and asks for that only later.</summary>
public static class AdSystemInitializer
{
    private static GameState State => GameState.Instance;

    public static IAdSystem InitAdSystem()
    {
        var common = new AdCommonSettings
        {
            BackgroundMuteCallback = static isMuted => EventManager.Fire(new VideoAdMuteChanged(isMuted)),
            LogCallback = LogInitializer.LogCallback(FarmLogTag.Ads),
            LogFormatCallback = LogInitializer.LogFormatCallback(FarmLogTag.Ads),
            LogExceptionCallback = LogInitializer.LogExceptionCallback,
        };
        var windows = new AdWindowManager(common, new AdWindowSettings { PreloadWindows = false });
        BackButtonListener.Instance.SubscribeWithOrder(windows.TakesBackKey, BackButtonListener.BackButtonWatcherTypeOrder.Ad);
        var network = new LazyAdNetwork(static () => Configs.Current.AdServerAddress.Length > 0 && State.DefsController.GetFeature(FeatureNames.AdNetwork),
            () => AdNetworkFactory.Create(common, CreateNetworkSettings(Configs.Current), windows));
        IAdSystem adSystem = AdSystemFactory.Create(common, CreateSettings(), windows, network);
        EventManager.Subscribe<SettingsLanguageChanged>(adSystem, change => adSystem.OverrideLanguage(change.Language));
        return adSystem;
    }

    private static AdSystemSettings CreateSettings() => new()
    {
        IsPlayerPayerCallback = static () => State.ShopController.IsPayer,
        TotalMoneySpentCallback = static () => State.ShopController.GetTotalSpent(),
        AmplitudeLogEventCallback = static (name, properties) => EventManager.Fire<IAnalyticsEvent>(new AdSystemEvent(name, properties)),
        SetUserPropertyCallback = static (name, value) => UserProperty.Tell(name, value),
        SendInternalAdWatchEvents = true,
        SendThirdPartyAdWatchEvents = true,
        IsRemoteAssetDownloadEnabled = true,
        RemoteUrlCallback = static () => NetUtils.GetConfigsUrl("ads"),
        GameTimeCallback = static () => State.TimeController.InterpolatedTime,
        IsFeatureEnabledCallback = static () => State.DefsController.GetFeature(FeatureNames.AdSystem),
        SaveCallback = static json => State.AdvertisementController.SaveAdSystemState(json),
        IsAppInstalledCallback = static id => AppDetect.IsAppInstalled(id, force: false),
        IsAdNetworkEnabledCallback = static () => State.DefsController.GetFeature(FeatureNames.AdNetwork),
    };

    /// <summary>Where this build's ad network is.</summary>
    public static AdNetworkServers FindNetworkServers(ConfigSettings settings) => new()
    {
        Ads = settings.AdServerAddress,
        Content = settings.AdContentAddress,
        Ip = settings.AdIpAddress,
        Country = settings.AdCountryAddress,
        Events = settings.AdEventsAddress,
        ExchangeEurope = settings.AdExchangeEuropeAddress,
        ExchangeAmerica = settings.AdExchangeAmericaAddress,
        ExchangeAsia = settings.AdExchangeAsiaAddress,
    };

    private static AdNetworkSettings CreateNetworkSettings(ConfigSettings settings) => new()
    {
        // Players' builds for desktops are no app that the network knows.
        Platform = Configs.IsProd ? "" : "QA",
        Servers = FindNetworkServers(settings),
        AmplitudeApiKeyProd = settings.AdEventsApiKey,
        AmplitudeApiKeyQa = settings.AdEventsApiKeyQa,
        IsTestModeCallback = static () => State.AdvertisementController.AdNetworkTestMode,
        IsDebugModeCallback = static () => State.AdvertisementController.AdNetworkDebugMode,
        AlwaysResolveIp = true,
        OnIpResolved = static address => GameAnalytics.Instance.Amplitude.OnIpDetected($"{address}"),
    };
}
