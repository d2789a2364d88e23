namespace Tillory.Service.Loading;

/// <content>What a change of scene waits for before the new scene can open.</content>
public sealed partial class LoadingService
{
    /// <summary>Brings configs that the next menu applies. Null while none are asked for.</summary>
    private Promise? _newConfigs;

    private Promise? _lateDownload;
    private bool _isLoginLate;
    private bool _isUploadLate;
    private bool _firstConfigsUpdated;
    private bool _firstConfigsRefreshed;

    /// <summary>Gives a server a moment to send something. What was late once holds nobody up again.</summary>
    public async Task TryWait(Promise download)
    {
        if (download == _lateDownload) return;
        await Until(() => !download.IsPending, Time.Now + Patience);
        if (download.IsPending) _lateDownload = download;
    }

    /// <summary>Gives a login that is under way, and the first upload of the saved game after it, a moment. Once, as <see cref="TryWait"/> does.</summary>
    public async Task TryWaitLogin()
    {
        GameState state = GameState.Instance;
        CloudController cloud = state.CloudController;
        PlayerStateController save = state.StateController;
        double end = Time.Now + Patience;
        if (!_isLoginLate) await Until(() => !cloud.IsLoginInProgress || !CloudController.IsBackendInReach, end);
        _isLoginLate = cloud.IsLoginInProgress;
        if (_isLoginLate || save.LastSuccessfulUpdateTime != null || !cloud.IsAuthorizedLoggedIn && !cloud.IsAnonymousLoggedIn) return;
        if (!save.HasResult) state.SaveAndUpload(important: true);
        if (!_isUploadLate) await Until(() => !save.IsInProgress, end);
        _isUploadLate = save.IsInProgress;
        // The windows of this scene are about to go. In the menu they stay.
        if (save is { HasResult: true, HasQuestion: false }) save.TryHandleStateResult();
    }

    /// <summary>Opens what is on this device already, while the loading screen comes in.</summary>
    private Promise<IBundleWrapper[]> ReadAhead(params SceneName[] scenes) =>
        Promise.All(GetScenesBundlesToDownload(scenes).Where(bundlesLoader.IsBundleDownloaded).Select(name => bundlesLoader.DownloadBundle(name)));

    /// <summary>The loading scene takes its place, and all that the new scene does not need goes with it.</summary>
    private async Task LeaveOldScene(SceneName target, SceneName loading, SceneName common, TimeAnalyticsContext times)
    {
        windowManager.RefreshSceneRelatedWindows();
        times.RecordTime("After RefreshSceneRelatedWindows");
        // First, for a level that is paused lets go of its sounds when its scene ends.
        SoundManager.Instance?.OnSceneLoad();
        await LoadScene(loading);
        times.RecordTime("After LoadSceneIfValid(loading)");
        OnSceneLeft.Fire(target);
        HashSet<string> needed = GetScenesBundlesToDownload(target, loading, common);
        _bundles = [.. _bundles.Where(bundle => needed.Contains(bundle.BundleName))];
        Assets.UnloadUnused();
        PutAwayPictures(needed);
        times.RecordTime("After UnloadUnusedAssets");
    }

    /// <summary>The town, for one, stays known in a level, but its pictures need not lie in memory.</summary>
    private static void PutAwayPictures(IEnumerable<string> neededBundles)
    {
        var needed = new HashSet<string>(StringComparer.OrdinalIgnoreCase);
        foreach (string name in neededBundles) Add(name);
        foreach (Bundle bundle in Assets.LoadedBundles)
        {
            bool isNeeded = needed.Contains(bundle.Name);
            foreach (Texture picture in bundle.LoadedAssets.OfType<Texture>())
            {
                if (isNeeded) picture.PutAwayFullSize();
                else picture.PutAway();
            }
        }

        void Add(string name)
        {
            if (!needed.Add(name)) return;
            foreach (string other in Assets.Loaded(name)?.Dependencies ?? []) Add(other);
        }
    }

    private async Task PrepareNewScene(SceneName target, SceneName loading, SceneName common, TimeAnalyticsContext times)
    {
        bool isMenu = target.Type == SceneType.MainMenu;
        if (isMenu) TryStartConfigsUpdate();
        times.RecordTime("After TryStartConfigsUpdate");
        if (isMenu) await TryRefreshConfigs();
        times.RecordTime("After TryRefreshConfigs");
        // New configs may name other bundles.
        await DownloadAllRequiredBundles(target, GetScenesBundlesToDownload(target, loading, common));
        times.RecordTime("After DownloadAllRequiredBundles");
        // Whoever fetched the old scene's bundles has only now let go of them.
        Assets.UnloadUnused();
        LoadingAnimationController.Instance?.TryStartDownloadAdditionalAnimations(bundlesLoader);
        GameState.Instance.StrikeEventController.TryStartDownloadBundles(target, bundlesLoader);
        times.RecordTime("After DownloadOptionalBundles");
        MetaController town = GameState.Instance.MetaController;
        town.TryCreateRuntimeState();
        times.RecordTime("After MetaController.TryCreateRuntimeState");
        town.OnSceneLoad(target);
        times.RecordTime("After MetaController.OnSceneLoad");
        TweenHelper.CheckSequences(LoadingAnimationController.TweenIdPrefix);
        times.RecordTime("After CheckTweenSequences");
    }

    private void TryStartConfigsUpdate()
    {
        if (_newConfigs != null) return;
        _newConfigs = configsLoader.DownloadNewestConfigs();
        _newConfigs.OnError(exception =>
        {
            Log.TraceException(exception, important: true);
            _newConfigs = null;
            TellDownloadFailed("config", exception);
        });
    }

    /// <summary>Applies configs that have been downloaded since the last time. Only the first time waits for them.</summary>
    private async Task TryRefreshConfigs()
    {
        if (!_firstConfigsUpdated && _newConfigs != null) await TryWait(_newConfigs);
        bool isLoaded = _newConfigs is { IsPending: false };
        if (!isLoaded && _firstConfigsRefreshed) return;
        GameState.Instance.TryRefreshConfigs();
        TakeOverNewBundles();
        _firstConfigsRefreshed = true;
        if (!isLoaded) return;
        _firstConfigsUpdated = true;
        _newConfigs = null;
    }

    /// <summary>They count together with the configs that came with them. The tables that all scenes share are from the old ones.</summary>
    private void TakeOverNewBundles()
    {
        if (!bundlesLoader.UseNewest()) return;
        GameState.Instance.SpriteSetupController.Reset();
        GameState.Instance.TutorialController.ForgetLessons();
    }

    /// <summary>Downloads the bundles of the scenes, and all that the game's parts want for the new scene, in one batch.</summary>
    private async Task DownloadAllRequiredBundles(SceneName target, HashSet<string> bundles)
    {
        Promise<IBundleWrapper[]> held = _batchBundlesLoader.DownloadBundles(bundles);
        List<Promise> waits = [.. GameState.Instance.Controllers.Select(controller => controller.OnSceneLoad(target, _batchBundlesLoader))];
        waits.Add(windowManager.OnSceneLoad(target, _batchBundlesLoader));
        waits.Add(_batchBundlesLoader.Download());
        bool isDownloading = _batchBundlesLoader is { IsDownloading: true, BundlesToDownload.Count: > 0 };
        try
        {
            await Promise.All(waits);
            _bundles = await held;
            await windowManager.TryLoadWindowBackground();
        }
        catch (Exception exception) when (isDownloading)
        {
            TellDownloadFailed("bundle", exception);
            throw;
        }
        _state!.BundlesProgress = 1;
    }

    private static HashSet<string> GetScenesBundlesToDownload(params SceneName[] scenes)
    {
        GameState state = GameState.Instance;
        BundleController bundles = state.BundleController;
        string nextFarm = state.ProgressController.NextLevelId?.FarmName ?? "";
        HashSet<string> names = [.. bundles.GetEmbeddedBundles()];
        foreach (SceneName scene in scenes.Where(static scene => scene.IsValid))
        {
            string bundle = state.SceneController.GetBundleForScene(scene);
            if (bundle.Length > 0) names.Add(bundle);
            if (bundles.GetTagForBundle(bundle) is { IsValid: true } tag) names.UnionWith(bundles.GetBundlesForTag(tag));
            if (scene.Type == SceneType.MainMenu) names.UnionWith(bundles.GetBundlesForTag(new BundleTag($"farm_{nextFarm}_startup")));
            if (scene.Type == SceneType.Farm) names.UnionWith(bundles.GetBundlesForTag(new BundleTag($"farm_{nextFarm}")));
        }
        return names;
    }

    private static void TellDownloadFailed(string downloadType, Exception exception) =>
        EventManager.Fire<IAnalyticsEvent>(new DownloadExceptionThrown(downloadType, exception));

    /// <summary>Waits for something, but not beyond a moment of the game's time.</summary>
    private static async Task Until(Func<bool> condition, double end) => await Frames.Until(() => condition() || Time.Now >= end);
}
