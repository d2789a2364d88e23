namespace Tillory.Autotest;

/// <summary>
/// A test in which the game plays itself, from a new farm on, and tells a server how that goes. There is one at a time. However it ends, it takes back
/// all that it has changed in the game.
/// </summary>
public sealed partial class AutotestManager : IAutotestReports
{
    /// <summary>Where lives and coins of a test come from, for analytics.</summary>
    public const string Source = "autotest";

    private const Key StopKey = Key.Q;
    private const int UnlimitedLivesHours = 24;

    private readonly CancellationTokenSource _end = new();
    private readonly AutotestLogger _log = new();
    private readonly Stack<Action> _changes = [];
    private readonly BaseAutotestPlayStrategy _strategy;

    static AutotestManager() => World.Cleared += static () => (Instance, Trouble) = (null, "");

    private AutotestManager()
    {
        _strategy = AutotestSettings.Strategy switch
        {
            AutotestStrategyType.Simple => new SimpleAutotestPlayStrategy(this),
            AutotestStrategyType.Cook => new CookAutotestPlayStrategy(this),
            var other => throw new AutotestException($"Unsupported AutotestStrategyType '{other}'"),
        };
    }

    /// <summary>Null while nobody tests.</summary>
    public static AutotestManager? Instance { get; private set; }

    public static bool IsInstanceExists => Instance != null;

    /// <summary>Why the last test could not begin. Empty when it could.</summary>
    public static string Trouble { get; private set; } = "";

    private static GameState State => GameState.Instance;

    private static FarmContext Context => FarmContext.Instance;

    /// <summary>Null when there is one already.</summary>
    public static AutotestManager? Create()
    {
        if (!IsInstanceExists) return Instance = new AutotestManager();
        Log.TraceError(FarmLogTag.Autotest, "AutotestManager.Create: another instance already exists");
        return null;
    }

    /// <summary>Goes on beside the game until the last level, or until it is stopped.</summary>
    public void StartAutotest() => Run().Forget(this);

    /// <summary>The level that is being played is the last one.</summary>
    public void StopAutotest() => _strategy.Stop();

    private async Task Run()
    {
        try
        {
            await PlayAndTell();
        }
        catch (Exception exception)
        {
            Log.TraceException(exception);
        }
        try
        {
            TakeBackChanges();
            if (_isStarted) await FinishSession();
        }
        finally
        {
            Release();
        }
    }

    private async Task PlayAndTell()
    {
        if (!CheatHelper.CheckProduction()) return;
        string address = Configs.Current.TestBackendAddress;
        Trouble = address.Length > 0 ? ""
            : $"Nobody would hear of the test: the build has no {nameof(ConfigSettings.TestBackendAddress)}. tools/Server prints one.";
        if (Trouble.Length > 0)
        {
            Log.TraceError(FarmLogTag.Autotest, Trouble);
            return;
        }
        LeaveTheGameAlone();
        await BeginNewFarm();
        PrepareFarm();
        if (!await StartSession())
        {
            Trouble = $"Nobody hears of the test: {address} does not answer.";
            return;
        }
        SendRecords().Forget(this);
        await _strategy.Play();
    }

    /// <summary>Nobody is there who could answer windows.</summary>
    private void LeaveTheGameAlone()
    {
        Change(static () => Attendance.IsUnattended = true, static () => Attendance.IsUnattended = false);
        Change(() => FarmContext.Logger.Add(_log), () => FarmContext.Logger.Remove(_log));
        Change(() => Context.EngineContext.AddUpdateCallback(CheckStopKey), () => Context.EngineContext.RemoveUpdateCallback(CheckStopKey));
        bool wasShown = PerformanceOverlayHelper.IsOverlayShown;
        Change(static () => PerformanceOverlayHelper.IsOverlayShown = true, () => PerformanceOverlayHelper.IsOverlayShown = wasShown);
    }

    /// <summary>In the same groups of tests as the old one, for they decide what the levels are like.</summary>
    private static async Task BeginNewFarm()
    {
        var tests = new Dictionary<string, string>(State.ABTestController.ActiveTests);
        CheatHelper.ResetProfile();
        foreach ((string test, string group) in tests)
            if (!State.ABTestController.TryCheatChangeActiveTestGroup(test, group))
                throw new AutotestException($"AutotestManager.StartAutotest: can't cheat set AB-test '{test}','{group}'");
        await AsyncUtils.WaitPromise(CheatHelper.ReloadConfigs());
        await CheatHelper.GoToLevel(AutotestSettings.StartLevelIndex, upload: true);
        State.ComicsController.SetComicShown();
        await Context.LoadingService.LoadMainMenuAsync();
    }

    private void PrepareFarm()
    {
        Change(static () => State.DefsController.SetFeatureOverride(FeatureNames.Tutorials, false), static () =>
        {
            State.DefsController.TryRemoveFeatureOverride(FeatureNames.Tutorials);
            State.DefsController.OnFeaturesUpdated.Fire();
        });
        // Lessons that are ready to begin are looked up only now and then.
        Change(static () => EventManager.Fire(new TutorialCacheUpdated()), static () => EventManager.Fire(new TutorialCacheUpdated()));
        Change(static () => State.EndlessGameplayController.IgnoreEventTimer = true, static () => State.EndlessGameplayController.IgnoreEventTimer = false);
        State.LivesController.AddUnlimitedLives(TimeDelta.FromHours(UnlimitedLivesHours), Source);
    }

    /// <summary>Changes something for as long as the test lasts.</summary>
    private void Change(Action change, Action takeBack)
    {
        _changes.Push(takeBack);
        change();
    }

    private void TakeBackChanges()
    {
        while (_changes.TryPop(out Action? takeBack))
        {
            try
            {
                takeBack();
            }
            catch (Exception exception)
            {
                Log.TraceException(exception);
            }
        }
    }

    private void Release()
    {
        _end.Cancel();
        if (Instance == this) Instance = null;
    }

    private void CheckStopKey()
    {
        if (Keys.WasPressed(StopKey)) StopAutotest();
    }
}
