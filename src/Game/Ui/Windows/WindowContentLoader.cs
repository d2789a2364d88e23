namespace Tillory.Ui;

/// <summary>Fetches window templates from their bundles: those that a scene may need before it begins, others when they are asked for.</summary>
public sealed class WindowContentLoader(WindowContentSetup setup, WindowCache cache)
{
    /// <summary>Somebody waits for a window that is on its way.</summary>
    public bool IsWindowLoading { get; set; }

    /// <summary>Windows that all scenes share stay ready.</summary>
    public bool IsPersistent(Type type) => setup.Find(type) is { ContentType: WindowContentType.Common };

    /// <summary>Makes all windows ready that the scene may need. One that is missing fails it, after all others had their chance.</summary>
    public Promise PreloadWindowsFromBundles(SceneName sceneName, IBundlesLoader<BundleTag> bundlesLoader)
    {
        WindowContentType[] groups = [.. Enum.GetValues<WindowContentType>().Where(group => NeedPreloadWindows(sceneName, group))];
        KeyValuePair<Type, ContentInfo>[] missing = [.. setup.Windows.Where(window => groups.Contains(window.Value.ContentType)
            && !cache.Contains(window.Key))];
        return Promise.All(missing.Select(window => Preload(window.Key, window.Value, bundlesLoader)));
    }

    public Promise<Template> LoadWindowFromBundle(Type type, IBundlesLoader<BundleTag> bundlesLoader) => setup.Find(type) is { } info
        ? LoadTemplateFromBundle(info.ContentType, info.Identifier, bundlesLoader)
        : Promise.Rejected<Template>(new ContentNotFoundException(type.Name,
            $"WindowContentSetup not contain setup for type '{type.Name}'. Its class needs [WindowContent]"));

    public static Promise<Template> LoadTemplateFromBundle(WindowContentType group, string assetName, IBundlesLoader<BundleTag> bundlesLoader)
    {
        string bundle = WindowBundleResolver.GetBundleName(group);
        return bundlesLoader.IsBundleDownloaded(bundle)
            ? bundlesLoader.DownloadBundle(bundle).Then(loaded => loaded.LoadAssetAsync<Template>(assetName))
            : Promise.Rejected<Template>(new BundleNotReadyException(bundle));
    }

    public static bool NeedPreloadWindows(SceneName sceneName, WindowContentType group)
    {
        GameState state = GameState.Instance;
        bool isMenu = sceneName.Type == SceneType.MainMenu, isFarm = sceneName.Type == SceneType.Farm;
        return group switch
        {
            WindowContentType.Common or WindowContentType.Login => true,
            WindowContentType.MainMenu or WindowContentType.RateMe or WindowContentType.Sale or WindowContentType.StarterPack or WindowContentType.QuitGame =>
                isMenu,
            WindowContentType.Farm => isFarm,
            WindowContentType.Endless => isMenu
                && (state.ProgressController.IsLastRegularLevelWon || state.EndlessGameplayController.NeedShowEventFinishedWindow),
            WindowContentType.StrikeMeta => isMenu || sceneName.Type == SceneType.StrikeEvent,
            WindowContentType.StrikeFarm => isFarm && state.StrikeEventController.HasActiveEvent && state.LevelController.CurLevelId is { IsStrikeEvent: true },
            WindowContentType.ForceUpdate => isMenu || state.VersionController.IsDeprecated,
            WindowContentType.FarmUpgrades => !state.ProgressController.IsLastRegularLevelWon,
            WindowContentType.ProfileDelete => state.DefsController.GetFeature(FeatureNames.DeleteProfile),
            WindowContentType.Meta => isMenu && state.DefsController.GetFeature(FeatureNames.Meta),
            WindowContentType.UpdateReward => isMenu && state.UpdateController.HavePendingReward,
            WindowContentType.Interview => isMenu && state.InterviewController.GetCurrentInterview(state.ProgressController.NextRegularLevelId) != null,
            WindowContentType.CurrencyConversion => isMenu && !state.UpdateController.GetNewCurrencyConversionReward().IsNullOrEmpty(),
            WindowContentType.CrossPromo => isMenu && state.DefsController.GetFeature(FeatureNames.CrossPromo),
            WindowContentType.NoAdsOffer => isMenu && state.DefsController.GetFeature(FeatureNames.NoAdsOffer) && !state.ShopController.IsPayer,
            _ => false,
        };
    }

    private Promise Preload(Type type, ContentInfo info, IBundlesLoader<BundleTag> bundlesLoader)
    {
        string bundle = WindowBundleResolver.GetBundleName(info.ContentType);
        Promise ready = bundlesLoader.IsBundleDownloaded(bundle) ? Promise.Resolved() : bundlesLoader.DownloadBundle(bundle).Then(static _ => { });
        return ready.Then(() => LoadTemplateFromBundle(info.ContentType, info.Identifier, bundlesLoader))
            .Then(template => cache.Save(type, template))
            .OnError(error =>
            {
                if (error is not BundleNotReadyException)
                    Log.TraceErrorFormat(FarmLogTag.Window, "WindowContentLoader.PreloadWindowsFromBundles({0}): {1}", type, error);
                Log.TraceException(error);
            });
    }
}
