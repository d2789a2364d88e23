namespace Tillory.Service.Loading;

/// <summary>
/// Takes the game from one scene to the next: behind the loading screen it frees what the old scene used, refreshes the configs, downloads what the
/// new scene needs and opens it. A change that fails is not repeated: a window says so, and its button starts the game anew.
/// </summary>
public sealed partial class LoadingService(
    IBundlesLoader<BundleTag> bundlesLoader, IBundleInfoProvider<BundleTag> bundleInfoProvider, IConfigsLoader configsLoader,
    DiskSpaceResolver diskSpaceResolver, WindowManager windowManager)
{
    /// <summary>The longest that a change of scene waits for the backend, and once for new configs. Seconds.</summary>
    private const double Patience = 5;

    private const string EntryPointSceneName = "EntryPoint";
    private const string CommonLoadingSceneName = "Loading_Common";

    private readonly BatchBundlesLoaderAdapter _batchBundlesLoader = new(bundlesLoader, bundleInfoProvider, diskSpaceResolver);
    private State? _state;

    /// <summary>What the scene needs stays loaded for as long as it is here.</summary>
    private IBundleWrapper[] _bundles = [];

    public EventBus<SceneName> OnLoadingStarted { get; } = new();

    /// <summary>Nothing is left of the old scene, and nothing there of the new one, which it tells.</summary>
    public EventBus<SceneName> OnSceneLeft { get; } = new();

    /// <summary>Not fired for a change that failed.</summary>
    public EventBus<SceneName> OnLoadingCompleted { get; } = new();

    /// <summary>What the last scene gave to this one.</summary>
    public ILoadingPayload? Payload { get; set; }

    /// <summary>A change of scene is on its way.</summary>
    public bool IsActive => _state != null;

    public SceneName CurLoadingSceneName => _state?.TargetScene ?? default;

    public static SceneType CurSceneType => GameState.Instance.SceneController.GetScene(Scenes.Active.Name).Type;

    private static string MainMenuSceneName =>
        GameState.SafeInstance is { } state && state.DefsController.GetFeature(FeatureNames.Meta) ? "MainMenu" : "MainMenu_NoMeta";

    public void LoadEntryPoint(ILoadingPayload? payload = null) => LoadScene(EntryPointSceneName, payload);

    /// <summary>For when the loading screen is up already.</summary>
    public void LoadEntryPointWithoutAnim(ILoadingPayload? payload = null) =>
        LoadSceneAsync(EntryPointSceneName, payload, forceSkipStartLoadingAnim: true).Forget(this);

    public void LoadMainMenu(ILoadingPayload? payload = null) => LoadMainMenuAsync(payload).Forget(this);

    public Task LoadMainMenuAsync(ILoadingPayload? payload = null) => LoadSceneAsync(MainMenuSceneName, payload);

    public void LoadFarm(string farmName, ILoadingPayload? payload = null) => LoadFarmAsync(farmName, payload).Forget(this);

    public Task LoadFarmAsync(string farmName, ILoadingPayload? payload = null) => LoadSceneAsync("Farm_" + farmName, payload);

    /// <summary>The map of the event of levels to be won in a row.</summary>
    public void LoadStrikeEventMeta(ILoadingPayload? payload = null) => LoadScene("Event_Strike", payload);

    public void LoadScene(string sceneName, ILoadingPayload? payload = null) => LoadSceneAsync(sceneName, payload).Forget(this);

    /// <summary>Ends when the change has ended, well or not. Refused while another change is on its way.</summary>
    public async Task LoadSceneAsync(string sceneName, ILoadingPayload? payload = null, bool forceSkipStartLoadingAnim = false)
    {
        if (IsActive)
        {
            Log.TraceError(FarmLogTag.LoadingService, "LoadScene: already in progress!");
            return;
        }
        SceneController scenes = GameState.Instance.SceneController;
        SceneName target = scenes.GetScene(sceneName);
        if (!target.IsValid)
        {
            Log.TraceErrorFormat(FarmLogTag.LoadingService, "LoadScene: target scene name '{0}' is invalid", sceneName);
            return;
        }
        Payload = payload;
        _state = new State(target);
        using var times = new TimeAnalyticsContext("Loading");
        times.RecordCustom("Scene name", sceneName);
        try
        {
            await Change(target, scenes.GetLoading(target), scenes.GetCommon(target), forceSkipStartLoadingAnim, times);
        }
        catch (Exception exception)
        {
            Log.TraceErrorFormat(FarmLogTag.LoadingService, "LoadScene failed: {0}", exception);
            Log.TraceException(exception, important: true);
            End();
            windowManager.ShowWindowNoWait<ConnectionErrorWindow>(window => window.Init(important: true, () => LoadEntryPointWithoutAnim(), exception));
        }
    }

    private async Task Change(SceneName target, SceneName loading, SceneName common, bool forceSkipStartLoadingAnim, TimeAnalyticsContext times)
    {
        OnLoadingStarted.Fire(target);
        times.RecordTime("OnLoadingStarted fired");
        EventManager.Fire(new SceneLoadingStarted(target));
        times.RecordTime("SceneLoadingStarted fired");
        EventManager.Subscribe<Loading_BundleProgressChange>(this, OnLoadingBundleProgressChange);

        // A scene with a loading scene of its own needs no loading screen.
        LoadingAnimationController? screen = loading.IsValid ? null : LoadingAnimationController.Instance;
        bool isEntryPoint = CurSceneType is SceneType.EntryPoint or SceneType.Start;
        if (loading.IsValid) _state!.WaitProgress = 1;
        else loading = new SceneName(SceneType.Loading, CommonLoadingSceneName);
        Promise<IBundleWrapper[]> ahead = ReadAhead(target, loading, common);
        if (screen != null && !forceSkipStartLoadingAnim) await times.RecordAround("PlayShowAnim", () => screen.PlayShowAnim(isEntryPoint));
        if (target.Type == SceneType.MainMenu) await times.RecordAround("TryWaitLogin", TryWaitLogin);
        await LeaveOldScene(target, loading, common, times);
        await PrepareNewScene(target, loading, common, times);
        GC.KeepAlive(ahead);
        await LoadScene(target);
        times.RecordTime("After LoadSceneAsync(target)");
        _state!.WaitProgress = 1;
        _state.IsCommonReady = true;
        RefreshProgress();
        times.RecordTime("After SaveAsCommonScene");
        if (screen != null) await times.RecordAround("PlayHideAnim", () => screen.PlayHideAnim(isEntryPoint));
        End();
        times.RecordTime("After ResetState");
        OnLoadingCompleted.Fire(target);
        times.RecordTime("After OnLoadingCompleted fired");
    }

    private void End()
    {
        EventManager.Unsubscribe<Loading_BundleProgressChange>(OnLoadingBundleProgressChange);
        _state = null;
    }

    private async Task LoadScene(SceneName scene)
    {
        string bundleName = GameState.Instance.SceneController.GetBundleForScene(scene);
        IBundleWrapper? bundle = bundleName.Length > 0 ? await bundlesLoader.DownloadBundle(bundleName) : null;
        await Scenes.Load(scene.Value);
        GC.KeepAlive(bundle);
        if (scene != _state!.TargetScene) return;
        _state.SceneProgress = 1;
        RefreshProgress();
    }

    private void OnLoadingBundleProgressChange(Loading_BundleProgressChange change)
    {
        _state!.BundlesProgress = _batchBundlesLoader.UpdateProgress(change);
        RefreshProgress();
    }

    private void RefreshProgress() => EventManager.Fire(new LoadingProgressChanged(_state!.Progress, _batchBundlesLoader.TotalSize));

    /// <summary>How far a change of scene is. Its parts go from 0 to 1.</summary>
    private sealed class State(SceneName targetScene)
    {
        public SceneName TargetScene => targetScene;
        public float BundlesProgress { get; set; }
        public float SceneProgress { get; set; }

        /// <summary>1 when no loading screen has to be waited for, else when all is ready behind it.</summary>
        public float WaitProgress { get; set; }

        /// <summary>The new scene is there.</summary>
        public bool IsCommonReady { get; set; }

        public float Progress => IsCommonReady
            ? (BundlesProgress + SceneProgress + WaitProgress + 1) * 0.25f
            : (BundlesProgress + SceneProgress + WaitProgress) / 3;
    }
}
