namespace Tillory.Starter;

/// <summary>The first thing that runs: refreshes the configs once, loads the saved game and opens the start scene.</summary>
public sealed class EntryPointStarter : GameComponent
{
    private const string StartScene = "Start", StartBundle = "scene_start";

    private static bool _firstLoad = true;

    static EntryPointStarter() => World.Cleared += static () => _firstLoad = true;

    protected override void OnStarted() => Load().Forget(this);

    private static async Task Load()
    {
        // The first picture waits for nothing of what follows.
        await Frames.Next();
        if (_firstLoad)
        {
            LoadingService loading = FarmContext.Instance.LoadingService;
            loading.OnSceneLeft.Subscribe(loading, static _ => IsoObjectsContainer.OnSceneLoad());
            await DownloadConfigs(loading);
            FarmContext.Instance.BundlesLoader.UseNewest();
        }
        FarmContext.OpenSavedGame();
        if (_firstLoad) CloudAnswers.Watch(GameState.Instance.StateController);
        _firstLoad = false;
        await OpenStartScene();
    }

    /// <summary>Slow configs go on in the background; they are used as soon as they are there.</summary>
    private static Task DownloadConfigs(LoadingService loading)
    {
        IConfigsLoader configs = FarmContext.Instance.ConfigsLoader;
        if (!configs.CanStartDownloadNewConfigs) return Task.CompletedTask;
        Promise download = configs.DownloadNewestConfigs();
        download.OnError(Log.TracePromiseException);
        return loading.TryWait(download);
    }

    private static async Task OpenStartScene()
    {
        try
        {
            IBundleWrapper bundle = await FarmContext.Instance.BundlesLoader.DownloadBundle(StartBundle);
            await Scenes.Load(StartScene, SceneMode.Additive);
            GC.KeepAlive(bundle);
        }
        catch (Exception exception)
        {
            Log.TraceException(exception);
            FarmContext.Instance.WindowManager.ShowWindowNoWait<ConnectionErrorWindow>(window => window.Init(important: true,
                static () => OpenStartScene().Forget(), exception));
        }
    }
}
