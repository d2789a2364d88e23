namespace Tillory.Debug;

/// <summary>
/// Makes the open windows anew when their content has changed, and the scene as soon as there is no window. Brings the game back to where it was
/// when it had to start again for a change of code.
/// </summary>
public sealed class GameRemaker
{
    /// <summary>The loading screen comes and goes so much quicker than for players.</summary>
    private const float Hurry = 30;

    private const string Resources = "resources", SharedWindows = "windows_common", Windows = "windows_";

    /// <summary>What opens a window of each type as it was opened last.</summary>
    private readonly Dictionary<Type, Func<Task<BaseWindow?>>> _asked = [];

    /// <summary>Windows that cannot be made anew yet: new code is there before the content that it needs.</summary>
    private readonly List<WindowController> _missing = [];

    private readonly string _place;
    private string _scene = "";
    private bool _isSceneOld;

    /// <summary>Windows that are gone and will be there again in a moment.</summary>
    private int _returning;

    /// <param name="folder">Keeps the place where the game is.</param>
    public GameRemaker(string folder)
    {
        _place = Path.Combine(folder, "place");
        if (File.Exists(_place)) Scenes.Loaded += ReturnFromStart;
        Follow().Forget(this);
    }

    private static FarmContext Game => FarmContext.Instance;

    private static LevelController Levels => GameState.Instance.LevelController;

    private static bool IsSettled =>
        GameState.SafeInstance != null && !Game.LoadingService.IsActive && LoadingService.CurSceneType is not (SceneType.EntryPoint or SceneType.Start);

    /// <summary>Nothing stands before the scene but what begins with it, or tells that there is none.</summary>
    private bool IsFree => _returning + _missing.Count == 0
        && Game.WindowManager.CurrentWindow is null or { Window: FarmRibbonWindow or ConnectionErrorWindow };

    /// <param name="isSceneOld">Whatever has changed: its components have new fields, which are empty until it is made anew.</param>
    public async Task Remake(IReadOnlyCollection<string> changedBundles, bool isSceneOld)
    {
        await Frames.Until(static () => IsSettled);
        if (changedBundles.Contains(Resources))
        {
            Game.ConfigsLoader.UnloadAllConfigs();
            GameState.Instance.TryRefreshConfigs();
        }
        if (changedBundles.Contains(TutorialController.BundleName)) await GameState.Instance.TutorialController.DownloadTutorials(Game.BundlesLoader);
        // A level that waits behind a window need not begin again for that window.
        _isSceneOld |= isSceneOld || !changedBundles.All(static name => name.StartsWith(Windows, StringComparison.Ordinal) && name != SharedWindows);
        if (_isSceneOld && IsFree) return;
        // Whoever has changed a window was just looking at it.
        WindowController[] gone = [.. Game.WindowManager.ForgetWindows(), .. _missing];
        _missing.Clear();
        _returning += gone.Length;
        // One after the other, so that each lies where it lay.
        foreach (WindowController old in gone) await Reopen(old);
    }

    /// <summary>Those go on who have waited for it.</summary>
    private static void End(WindowController old)
    {
        old.Kill();
        old.Node.Destroy();
    }

    /// <summary>A level that begins again for its maker is about to take its lives and boosters a second time.</summary>
    private static void GiveBackPrice(GameState state)
    {
        const string Source = "watch";
        LivesController lives = state.LivesController;
        lives.ForgiveLeftLevel();
        if (TutorialManager.Instance is not { Farm.FarmManager.IsLevelActive: true }) return;
        if (lives.AreLivesAtStake) lives.AddLives(lives.LevelStartCost, Source, ignoreCap: true);
        foreach (ActiveLevelBooster booster in Levels.ActiveLevelBoosters)
            if (booster.ContextType == LevelBoosterContextType.Regular) state.BoostersController.AddBooster(booster.BoosterType, 1, Source);
    }

    private async Task Reopen(WindowController old)
    {
        BaseWindow? window = _asked.TryGetValue(old.Window!.GetType(), out Func<Task<BaseWindow?>>? again) ? await again() : null;
        _returning--;
        if (window == null && again != null)
        {
            _missing.Add(old);
            return;
        }
        EndWith(window, old).Forget(this);
    }

    private static async Task EndWith(BaseWindow? window, WindowController old)
    {
        if (window != null) await window.Wait();
        End(old);
    }

    /// <summary>The maker has gone on without them.</summary>
    private void GiveUpMissing()
    {
        foreach (WindowController old in _missing) End(old);
        _missing.Clear();
    }

    private void OnAsked(Type type, Func<Task<BaseWindow?>> again)
    {
        _asked[type] = again;
        if (_returning == 0) GiveUpMissing();
    }

    private async Task Follow()
    {
        await Frames.Until(static () => GameState.SafeInstance != null);
        Game.WindowManager.Asked += OnAsked;
        Game.LoadingService.OnSceneLeft.Subscribe(this, static _ => GameState.Instance.SpriteSetupController.Reset());
        while (true)
        {
            await Frames.Until(static () => IsSettled);
            // A scene that could not be opened is tried again after the next change.
            if (LoadingService.CurSceneType != SceneType.Loading) _scene = Scenes.Active.Name;
            File.WriteAllText(_place, $"{_scene}\n{Levels.CurLevelId?.FarmName},{Levels.CurLevelId?.LevelIndex}");
            await Frames.Until(() => !IsSettled || _isSceneOld && IsFree);
            _isSceneOld = false;
            GiveUpMissing();
            if (IsSettled) await Open(_scene, LoadingService.CurSceneType == SceneType.Farm ? Levels.PrevLevelId : null);
        }
    }

    private void ReturnFromStart(Scene scene, SceneMode mode)
    {
        if (scene.Find<StartStarter>() is not { } start) return;
        Scenes.Loaded -= ReturnFromStart;
        start.Enabled = false;
        string[] place = File.ReadAllLines(_place);
        _scene = place[0];
        Open(_scene, place[1].Length > 1 ? LevelId.FromString(place[1]) : null).Forget(this);
    }

    /// <param name="level">To be played there when the game knows of none, as after a level's end.</param>
    private static async Task Open(string scene, LevelId? level)
    {
        if (Levels.CurLevelId == null && level != null) Levels.StartLevel(level, [], recommendedPreLevelBoosterActive: false);
        GiveBackPrice(GameState.Instance);
        Game.WindowManager.ForgetBar();
        Time.Scale = Hurry;
        try
        {
            await Game.LoadingService.LoadSceneAsync(scene, Game.LoadingService.Payload, forceSkipStartLoadingAnim: true);
        }
        finally
        {
            Time.Scale = 1;
        }
    }
}
