using QN.CDN;
using QN.Init;
using QN.Utils;
using QN.Utils.Logger;
using QN.Utils.Serializers;
using QN.Web;
using VersionInfo = QN.Utils.VersionInfo;

namespace Tillory.Context;

/// <summary>Builds the services that the whole game works with, once, and hands them out. Needs neither a window, nor a network, nor the game state.</summary>
public sealed class FarmContext : SingleInstance<FarmContext>, IProjectContext
{
    public FarmContext()
    {
        PauseWatcher = GamePauseWatcher.Instance;
        EngineContext = EngineContext.Instance;
        CdnSettings = CdnSettingsInitializer.Create();
        var cdnUtility = new CdnUtility<CdnMode>(CdnSettings);
        RequestManager = new WebRequestManager(EngineContext, LogWeb, static exception => Log.TraceException(exception));
        CdnRequest = new CdnRequest(cdnUtility, RequestManager);
        ConfigsLoader = ConfigsLoaderInitializer.CreateLoader(Version, EngineContext, CdnRequest, ConfigRecords.Parser);
        JsonSerializer = new LibraryJsonSerializer(new Newtonsoft.Json.JsonSerializer());
    }

    public static VersionInfo Version { get; } = new(0, 35, 0, 17);
    public static Type LogTags => typeof(FarmLogTag);
    public static IExtendedLogger? Logger => null;
    public static EnumSettings EnumSettings { get; } = new();
    public static IDeviceStorage DeviceStorage { get; } = new PersistentDeviceStorage();
    public static string LogRoot => "_AUTOBUILD_LOGS";

    public GamePauseWatcher PauseWatcher { get; }
    public EngineContext EngineContext { get; }
    public CdnSettings<CdnMode> CdnSettings { get; }
    public WebRequestManager RequestManager { get; }
    public CdnRequest CdnRequest { get; }
    public FarmConfigLoader ConfigsLoader { get; }
    public LibraryJsonSerializer JsonSerializer { get; }

    private static void LogWeb(TraceType type, string format, params object?[] arguments) => Log.TraceFormat(LogTag.Web, type, format, arguments);
}
