namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// The work of a machine. Whatever was put in is done after a while; then it either stays good or burns after another while.
/// Listeners hear of each stage in their order. One of them may begin the next stage meanwhile: those after it then hear of the newer stage first.
/// </summary>
public sealed class FoodCooking : BaseFarmComponent, IUpdate
{
    private readonly List<ICookingListener> _listeners = [];
    private readonly CustomTimer _timer = new(0);
    private FarmManager _farmManager = null!;
    private FarmPauseManager _pauseManager = null!;
    private LevelPace _pace = null!;
    private BaseCurLevelInfoProvider _level = null!;

    [NotNull(checkTemplate: false)] public required UpgradeMachine UpgradeMachine { get; init; }

    /// <summary>What burns begins to burn anew.</summary>
    public EventBus OnTimerReset { get; } = new();

    public CookingStage CurCookingStage { get; private set; } = CookingStage.Unknown;

    /// <summary>From 0 to 1, anew for each stage.</summary>
    public float CurCookingProgress { get; private set; }

    /// <summary>What is being made; empty while nothing is.</summary>
    public string CurFoodName { get; private set; } = "";

    public bool CanStartCooking => CurCookingStage == CookingStage.Idle;
    public bool IsWorking => CurCookingStage is CookingStage.Cooking or CookingStage.Overcooking;
    public float TimePassed => IsWorking ? _timer.Timer : 0;
    public float TimeLeft => IsWorking ? _timer.Interval - _timer.Timer : 0;
    public float Interval => IsWorking ? _timer.Interval : 0;

    /// <summary>Things burn in this machine.</summary>
    public bool CanOvercook => !UpgradeMachine.OvercookTime.IsZero;

    /// <summary>Things burn here in this level: a booster may keep them from it.</summary>
    public bool CanOvercookInternal => CanOvercook && !_level.IsBurningPrevented;

    public void AddCookingListener(ICookingListener listener) => _listeners.Add(listener);

    public void RemoveCookingListener(ICookingListener listener) => _listeners.Remove(listener);

    /// <param name="isOvercooking">What was put in is burnt already.</param>
    public void StartCooking(string foodName, bool isOvercooking)
    {
        _timer.Reset(UpgradeMachine.CookingTime.Sec);
        CurFoodName = foodName;
        SetStage(isOvercooking ? CookingStage.Overcooking : CookingStage.Cooking);
    }

    public void ForceFinishCooking()
    {
        if (IsWorking) GoOn();
        else Log.TraceError(FarmLogTag.Behaviour, this, "Can't force finish cooking – no cooking in progress");
    }

    /// <summary>The machine is empty.</summary>
    public void ResetState()
    {
        _timer.Reset(0);
        CurFoodName = "";
        SetStage(CookingStage.Idle);
    }

    /// <summary>The stage begins anew.</summary>
    public void ResetTimer()
    {
        _timer.Reset();
        OnTimerReset.Fire();
    }

    void IUpdate.Update()
    {
        if (!IsWorking || !_farmManager.IsLevelActive) return;
        float speed = CurCookingStage == CookingStage.Overcooking ? _pace.Now.Burning : _pace.Now.Cooking;
        if (_timer.Tick(_pauseManager.CurDeltaTime * speed))
        {
            GoOn();
            return;
        }
        float progress = _timer.Interval > 0 ? Math.Clamp(_timer.Timer / _timer.Interval, 0, 1) : 0;
        if (progress == CurCookingProgress) return;
        CurCookingProgress = progress;
        foreach (ICookingListener listener in _listeners) listener.OnCookingProgressChanged(progress);
    }

    protected override void InitInternal(Level level)
    {
        _farmManager = level.FarmManager;
        _pauseManager = level.PauseManager;
        _pace = level.Pace;
        _level = level.CurLevelInfoProvider;
        SetStage(CookingStage.Idle);
    }

    private void GoOn()
    {
        if (CurCookingStage == CookingStage.Overcooking) SetStage(CookingStage.Perished);
        else if (!CanOvercookInternal) SetStage(CookingStage.Ready);
        else
        {
            _timer.Interval = UpgradeMachine.OvercookTime.Sec;
            SetStage(CookingStage.Overcooking);
        }
    }

    private void SetStage(CookingStage stage)
    {
        if (CurCookingStage == stage) return;
        CurCookingStage = stage;
        for (int i = 0; i < _listeners.Count; i++) _listeners[i].OnCookingStageChanged(stage);
        _farmManager.OnFoodCookingCookingStageChanged(CurCookingStage);
        EventManager.Fire(new FoodCookingCookingStageChanged(this, CurCookingStage));
    }
}
