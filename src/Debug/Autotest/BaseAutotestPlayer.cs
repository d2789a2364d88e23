namespace Tillory.Autotest;

/// <summary>
/// Plays one level from its goals to its end, and again after a loss. Who gets which dish is up to the hands that play. No level holds the test up:
/// one that was lost five times is told of, and counts as won.
/// </summary>
public abstract class BaseAutotestPlayer(IAutotestReports reports)
{
    public const int MostTries = 5;

    /// <summary>Seconds of the test. The level's own clock runs much faster.</summary>
    private const double LongestLevel = 300;

    private FarmStarter? _starter;
    private LevelResult? _result;
    private bool _isFinished, _isWon, _needStop;

    protected Level Level => _starter!.Level;

    /// <summary>The level runs much faster than its own clock.</summary>
    protected virtual bool IsHurried => true;

    private static WindowManager WindowManager => FarmContext.Instance.WindowManager;

    private static LoadingService LoadingService => FarmContext.Instance.LoadingService;

    /// <summary>Or is about to be left: windows that still come up then belong to nobody.</summary>
    private bool IsKitchenLeft => !_starter.IsAlive() || LoadingService.IsActive;

    /// <summary>The try that is being played ends first.</summary>
    public void Stop() => _needStop = true;

    /// <summary>Null for a level that was not won.</summary>
    public async Task<LevelResult?> PlayLevel()
    {
        while (true)
        {
            _starter = Scenes.Find<FarmStarter>() ?? throw new AutotestException("There is no kitchen to play in.");
            await WaitLevelLoad();
            await PlayTry();
            if (_isWon)
            {
                await WaitForWindow<WinWindow>("No WinWindow active");
                return _result;
            }
            if (_result!.Tries >= MostTries)
            {
                PassOver(_result);
                return null;
            }
            PlayWindow replay = await AskForReplay();
            if (_needStop)
            {
                replay.OnHide();
                return null;
            }
            replay.PlayButton.OnClicked(new Touch());
            await AutotestUtils.WaitFor("Another try", static () => LoadingService.IsActive);
            await AutotestUtils.WaitFor("The kitchen", static () => !LoadingService.IsActive);
        }
    }

    /// <summary>Once a frame, from the level's start to its end.</summary>
    protected abstract void Serve();

    /// <summary>A try begins: its guests are still to come.</summary>
    protected virtual void InitRun() { }

    /// <summary>Whatever has ended the try.</summary>
    protected virtual void DeinitRun() { }

    private async Task WaitLevelLoad()
    {
        FarmRibbonWindow goals = await WaitForWindow<FarmRibbonWindow>("Unexpected scenario: no FarmRibbonWindow active");
        await WaitFor("The end of the goals", () =>
        {
            if (goals.Controller.IsInteractable) goals.HideButton.OnClicked(new Touch());
            return !WindowManager.HasWindows;
        });
    }

    private async Task<T> WaitForWindow<T>(string complaint) where T : BaseWindow
    {
        await WaitFor(typeof(T).Name, static () => WindowManager.CurrentWindow is { IsVisible: true });
        return WindowManager.CurrentWindow?.Window as T ?? throw new AutotestException(complaint);
    }

    /// <summary>What belongs to a kitchen comes no more when somebody has left it.</summary>
    private async Task WaitFor(string what, Func<bool> isThere)
    {
        await AutotestUtils.WaitFor(what, () => IsKitchenLeft || isThere());
        StayInKitchen();
    }

    private void StayInKitchen()
    {
        if (IsKitchenLeft) throw new AutotestException("Somebody has left the level.");
    }

    private async Task PlayTry()
    {
        (_isFinished, _isWon) = (false, false);
        BaseCurLevelInfoProvider info = Level.CurLevelInfoProvider;
        _result ??= new LevelResult(info.LevelId, info.LevelTargetType, info.LevelTargetCount, info.LevelParameters.LevelTime.Sec);
        FarmPauseManager clock = Level.PauseManager;
        EventManager.Subscribe<LevelFinished>(this, OnLevelFinished);
        InitRun();
        try
        {
            await WaitFor("The level's start", () => Level.FarmManager.IsLevelActive && !WindowManager.IsBackgroundShown);
            if (IsHurried) clock.IncTimeScale();
            await ServeToTheEnd();
        }
        finally
        {
            DeinitRun();
            EventManager.Unsubscribe<LevelFinished>(OnLevelFinished);
            if (IsHurried && clock.IsAlive()) clock.DecTimeScale();
        }
    }

    private async Task ServeToTheEnd()
    {
        for (double start = Time.Now; !_isFinished; await Frames.Next())
        {
            StayInKitchen();
            if (Time.Now - start < LongestLevel) Serve();
            else GiveUp();
        }
    }

    private void GiveUp()
    {
        Log.TraceError(FarmLogTag.Autotest, $"Level {_result!.LevelId} does not end by itself.");
        Level.FarmManager.LoseLevel(LevelLimitType.None, preemptively: true);
    }

    private void OnLevelFinished(LevelFinished finished)
    {
        reports.LogScreenshot();
        reports.LogPerformance(AutotestUtils.NumberOf(finished.LevelId, GameState.Instance.ProgressController));
        _isFinished = true;
        _isWon = finished.LevelWon;
        _result!.AppendLevelRunResult(new LevelRunResult(Level.CurLevelInfoProvider.GetLevelReward(Level.FarmManager.TotalPoints).Soft), _isWon);
    }

    /// <summary>The game asks nobody whether to go on while nobody is there.</summary>
    private async Task<PlayWindow> AskForReplay()
    {
        _starter!.WindowsHelper.TryShowReplayWindow(preemptively: false, LevelLimitType.None, BoosterType.Unknown);
        return await WaitForWindow<PlayWindow>("No PlayWindow active");
    }

    private static void PassOver(LevelResult lost)
    {
        Log.TraceError(FarmLogTag.Autotest, $"Level {lost.LevelId} was lost {lost.Tries} times. It is passed over.");
        CheatHelper.SkipLevel();
    }
}
