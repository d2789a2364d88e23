using QN.Configs.Impl;
using QN.CrashlyticsSupport;

namespace Tillory.Context;

/// <summary>Builds the services that the whole game works with, once, and hands them out. Needs neither a window, nor a network, nor the game state.</summary>
public sealed class FarmContext : SingleInstance<FarmContext>, IProjectContext
{
    public FarmContext()
    {
        _ = Log.Handler; // Starts the log here: its first record may come from another thread, which must not read resources.
        PauseWatcher = GamePauseWatcher.Instance;
        EngineContext = EngineContext.Instance;
        var cdnUtility = new CdnUtility<CdnMode>(CdnSettingsInitializer.Create());
        RequestManager = new WebRequestManager(EngineContext, LogInitializer.LogFormatCallback(LogTag.Web), LogInitializer.LogExceptionCallback);
        CdnRequest = new CdnRequest(cdnUtility, RequestManager);
        ConfigsLoader = FarmConfigLoader.Create(Version, EngineContext, CdnRequest);
        SpaceResolver = BundlesLoaderInitializer.CreateDiskSpaceResolver();
        BundleInfoProvider = new BundleInfoProvider();
        BundlesLoader = BundlesLoaderInitializer.CreateLoader(BundleInfoProvider, cdnUtility, CdnRequest, Version, SpaceResolver);
        ConfigsLoader.AskForContent = () => BundlesLoader.WaitNewestBundlesInfo();
        ConfigsLoader.BringContent = BringBundles;
        WindowCanvas windowCanvas = WindowCanvas.Create();
        var windowCache = new WindowCache(windowCanvas);
        WindowManager = new WindowManager(new WindowContentLoader(WindowManagerInitializer.CreateSetup(), windowCache),
            windowCache, windowCanvas, BundlesLoader);
        LoadingService = new LoadingService(BundlesLoader, BundleInfoProvider, ConfigsLoader, SpaceResolver, WindowManager);
        AdSystem = AdSystemInitializer.InitAdSystem();
        AnalyticsInitializer.Open(RequestManager, EngineContext.Node);
        UserProperty.Tell("device_platform", PlatformDetector.GetPlatform());
        AdvertisingIdResolver.DetectAdvertisingId(static id =>
        {
            if (id.Length > 0) GameAnalytics.Instance.Amplitude.SetAdvertisingId(id);
        });
        // What nobody waited for must not get lost: the log also reaches the crash reports.
        Report.ExceptionThrown += static (exception, _) => Log.TraceException(exception);
    }

    public static VersionInfo Version { get; } = new(0, 35, 0, 17);
    public static Type LogTags => typeof(FarmLogTag);

    /// <summary>Gets every record and exception of the game. Whoever wants them too is added to it.</summary>
    public static CrashLogger Logger { get; } = new();

    static IExtendedLogger? IProjectContext.Logger => Logger;

    public static EnumSettings EnumSettings { get; } = new();
    public static IDeviceStorage DeviceStorage { get; } = new PersistentDeviceStorage();

    /// <summary>For the platform to hand in its crash service, before the saved game is there. A desktop has none.</summary>
    public static void ReportCrashesTo(ICrashlytics service)
    {
        var logger = new CustomCrashlyticsLogger(service);
        Logger.Add(logger);
        World.Cleared += Forget;

        void Forget()
        {
            Logger.Remove(logger);
            World.Cleared -= Forget;
        }
    }

    /// <summary>
    /// New configs may name new bundles, and let guests order what only the newest kitchen can make. A farm that was not here before comes when it is played.
    /// </summary>
    private Promise BringBundles(IReadOnlyList<ConfigInfo> newConfigs)
    {
        Dictionary<string, BundleInfo> known = ConfigsLoader.GetLatest<BundleConfig>()?.Bundles ?? [];
        BundleInfo[] named = [.. newConfigs.Select(static config => config.Config).OfType<BundleConfig>().SelectMany(static config => config.Bundles.Values)];
        if (named.Length == 0) named = [.. known.Values];
        var nextFarm = new BundleTag("farm_" + GameState.SafeInstance?.ProgressController.NextLevelId?.FarmName);
        IEnumerable<string> names = named.Where(static bundle => !bundle.Tag.IsEmbedded).OrderByDescending(bundle => bundle.Tag == nextFarm)
            .Select(static bundle => bundle.Name);
        Promise bundles = BundlesLoader.BringNewest([.. names.Distinct()], known.ContainsKey);
        // One that is missing on the server keeps all news from everybody: the makers have to hear of it.
        bundles.OnError(static problem => EventManager.Fire<IAnalyticsEvent>(new DownloadExceptionThrown("bundle", problem)));
        return bundles;
    }

    /// <summary>Loads the saved game, unless that is done.</summary>
    public static GameState OpenSavedGame() => GameState.TryCreate(Instance.ConfigsLoader, Instance.RequestManager, Instance.AdSystem);

    public GamePauseWatcher PauseWatcher { get; }
    public EngineContext EngineContext { get; }
    public WebRequestManager RequestManager { get; }
    public CdnRequest CdnRequest { get; }
    public FarmConfigLoader ConfigsLoader { get; }
    public DiskSpaceResolver SpaceResolver { get; }
    public BundleInfoProvider BundleInfoProvider { get; }
    public IBundlesLoader<BundleTag> BundlesLoader { get; }
    public WindowManager WindowManager { get; }
    public LoadingService LoadingService { get; }
    public IAdSystem AdSystem { get; }
    public AdvertisingIdResolver AdvertisingIdResolver { get; } = new(PlatformAds.AdvertisingIds);
}
