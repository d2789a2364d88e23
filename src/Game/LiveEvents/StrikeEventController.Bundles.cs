namespace Tillory.Core.Controller;

/// <content>An event begins when all that it needs is on this device.</content>
public sealed partial class StrikeEventController
{
    /// <summary>The event's map and its windows.</summary>
    private static readonly BundleTag BundleTagName = new("strike_event");

    private IBundlesLoader<BundleTag>? _bundles;

    /// <summary>The menu waits for the windows of an event that runs.</summary>
    public override Promise OnSceneLoad(SceneName sceneName, IBundlesLoader<BundleTag> bundlesLoader) =>
        sceneName.Type == SceneType.MainMenu && HasActiveEvent ? bundlesLoader.DownloadTag(BundleTagName) : Promise.Resolved();

    /// <summary>Brings in the background what the events of these days need.</summary>
    public void TryStartDownloadBundles(SceneName sceneName, IBundlesLoader<BundleTag> bundlesLoader)
    {
        if (sceneName.Type != SceneType.MainMenu) return;
        _bundles = bundlesLoader;
        bool isNeeded = false;
        foreach (StrikeEventEventInfo info in _config.EventInfos)
        {
            bool canStart = CanStartEvent(info);
            if (!canStart && !IsEventCompleted(info)) continue;
            isNeeded = true;
            if (canStart) bundlesLoader.DownloadTag(FarmTagOf(info)).OnError(Log.TracePromiseException);
            if (info.CommonInfo.CustomViewId.Length > 0) bundlesLoader.DownloadBundle(GetCustomViewBundleName(info)).OnError(Log.TracePromiseException);
        }
        if (isNeeded && !bundlesLoader.IsTagDownloaded(BundleTagName)) bundlesLoader.DownloadTag(BundleTagName).OnError(Log.TracePromiseException);
    }

    /// <summary>Holds the building that stands for the event in the town.</summary>
    public static string GetCustomViewBundleName(StrikeEventEventInfo info) => "strike_custom_" + info.CommonInfo.CustomViewId;

    private static BundleTag FarmTagOf(StrikeEventEventInfo info) => new("farm_" + info.LevelsInfo.FarmName);

    private bool IsDownloaded(StrikeEventEventInfo info) => _bundles != null
        && _bundles.IsTagDownloaded(BundleTagName) && _bundles.IsTagDownloaded(FarmTagOf(info))
        && (info.CommonInfo.CustomViewId.Length == 0 || _bundles.IsBundleDownloaded(GetCustomViewBundleName(info)));
}
