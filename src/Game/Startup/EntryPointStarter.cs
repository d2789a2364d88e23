namespace Tillory.Starter;

/// <summary>The first thing that runs: refreshes the configs once, loads the saved game and opens the start scene.</summary>
public sealed class EntryPointStarter : GameComponent
{
    private const string StartScene = "Start", StartBundle = "scene_start";

    /// <summary>The longest that new configs hold up the start. Seconds.</summary>
    private const double Patience = 5;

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
            await DownloadConfigs();
        }
        FarmContext.OpenSavedGame();
        if (_firstLoad) CloudAnswers.Watch(GameState.Instance.StateController);
        _firstLoad = false;
        await OpenStartScene();
    }

    /// <summary>Slow configs go on in the background; they are used as soon as they are there.</summary>
    private static async Task DownloadConfigs()
    {
        IConfigsLoader configs = FarmContext.Instance.ConfigsLoader;
        if (!configs.CanStartDownloadNewConfigs) return;
        Promise download = configs.DownloadNewestConfigs().OnError(Log.TracePromiseException);
        double end = Time.Now + Patience;
        await Frames.Until(() => !download.IsPending || Time.Now >= end);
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
