namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// One playing of a level, from its goals to its result. A level that has reached its target goes on until its time is over or its last customer has left;
/// breaking a limit loses it at once.
/// </summary>
public sealed partial class FarmManager : IRewardProcessor
{
    private readonly GameState _state;
    private readonly BaseCurLevelInfoProvider _level;
    private readonly VisitorsManager _visitors;
    private readonly FarmPauseManager _pauseManager;
    private readonly LevelPace _pace;
    private readonly EngineContext _engineContext;
    private readonly CustomTimer _levelTimer;
    private readonly float _spawnBlockTime;
    private readonly CancellationTokenSource _sceneEnd = new();
    private readonly Subscriptions _subscriptions = new();
    private bool _isLeftAlone;

    public FarmManager(
        GameState state, BaseCurLevelInfoProvider level, VisitorsManager visitors, FarmPauseManager pauseManager, LevelPace pace, EngineContext engineContext)
    {
        _state = state;
        _level = level;
        _visitors = visitors;
        _pauseManager = pauseManager;
        _pace = pace;
        _engineContext = engineContext;
        _levelTimer = new CustomTimer(level.LevelParameters.LevelTime.Sec);
        _spawnBlockTime = level.SpawnBlockTime.Sec;
        _subscriptions.Add(engineContext.OnFocus, OnFocus);
        _subscriptions.Add(engineContext.OnPause, OnPause);
        BackButtonListener.Instance.Subscribe(TryShowPauseWindow);
        if (level.LevelType == LevelType.Visitors) _subscriptions.Add<LastVisitorLeft>(_ => StartCompleteLevel());
    }

    public EventBus<bool> OnLevelActiveChanged { get; } = new();

    /// <summary>Tells the progress whenever something counts towards the target.</summary>
    public EventBus<int> OnLevelTargetProgressChanged { get; } = new();

    public EventBus<int> OnTotalPointsChanged { get; } = new();

    /// <summary>Tells whether the customer was content.</summary>
    public EventBus<bool> OnVisitorLeft { get; } = new();

    /// <summary>Set by the starter before the level begins.</summary>
    public required IFarmWindows Windows { get; init; }

    /// <summary>None where a farm shows nothing.</summary>
    public ILimitLossAnim? LimitLossAnim { get; init; }

    /// <summary>Customers come, machines work and taps count.</summary>
    public bool IsLevelActive
    {
        get;
        private set
        {
            if (field == value) return;
            field = value;
            OnLevelActiveChanged.Fire(value);
        }
    }

    /// <summary>Points, likes or dishes: whatever the level asks for.</summary>
    public int CurLevelTargetProgress
    {
        get;
        private set
        {
            field = value;
            OnLevelTargetProgressChanged.Fire(value);
        }
    }

    /// <summary>Counted in every level, whatever its target.</summary>
    public int TotalPoints
    {
        get;
        private set
        {
            if (field == value) return;
            field = value;
            OnTotalPointsChanged.Fire(value);
        }
    }

    public int TotalDishesServed { get; private set; }
    public int TotalVisitorServed { get; private set; }

    public bool CheckProgress => CurLevelTargetProgress >= _level.LevelTargetCount;

    /// <summary>In seconds; 0 when customers decide how long the level takes.</summary>
    public float LevelTimeLeft => _level.LevelType == LevelType.Time ? _levelTimer.Interval - _levelTimer.Timer : 0;

    /// <summary>Shows the goals first.</summary>
    public async Task StartLevel()
    {
        EventManager.Fire(new PreLevelStarted(_level.LevelId));
        await Windows.TryShowGoalsWindow();
        if (_sceneEnd.IsCancellationRequested) return;
        _engineContext.AddUpdateCallback(Update);
        IsLevelActive = true;
        _visitors.StartLevel();
        SubtractActiveBoosters();
        EventManager.Fire(new LevelStarted(_level.LevelId));
    }

    /// <summary>The scene ends, whether or not the level has.</summary>
    public void Deinit()
    {
        _sceneEnd.Cancel();
        _engineContext.RemoveUpdateCallback(Update);
        _subscriptions.End();
        BackButtonListener.SafeInstance?.Unsubscribe(TryShowPauseWindow);
    }

    public void AddPoints(int points)
    {
        if (points < 0)
        {
            Log.TraceErrorFormat(FarmLogTag.Manager, "Trying to add negative points: '{0}'", points);
            return;
        }
        if (points == 0) return;
        TotalPoints += points;
        if (_level.LevelTargetType == LevelTarget.Points) CurLevelTargetProgress += points;
    }

    /// <summary>A customer got a dish.</summary>
    public void OnFoodApplied(int foodCost, int tips)
    {
        AddPoints(foodCost);
        if (tips > 0) AddPoints(tips);
        if (_level.LevelTargetType == LevelTarget.Dishes)
        {
            CurLevelTargetProgress++;
            TotalPoints += _state.DefsController.DishSoftValue;
        }
        TotalDishesServed++;
    }

    public void TryAddLikes(int likes)
    {
        if (_level.LevelTargetType != LevelTarget.Likes) return;
        CurLevelTargetProgress += likes;
        TotalPoints += likes * _state.DefsController.LikeSoftValue;
    }

    public void OnVisitorLeaving(bool satisfied)
    {
        OnVisitorLeft.Fire(satisfied);
        if (satisfied) TotalVisitorServed++;
        else TryBreakLimit(LevelLimitType.NoLoseCustomer);
    }

    public void OnFoodCookingCookingStageChanged(CookingStage stage)
    {
        if (stage == CookingStage.Perished) TryBreakLimit(LevelLimitType.NoBurn);
    }

    public void OnFoodTrashed() => TryBreakLimit(LevelLimitType.NoTrash);

    /// <summary>
    /// For the back key and the pause button. Answers whether there was anything to pause. In the dark of a lesson nobody could use the window.
    /// </summary>
    public bool TryShowPauseWindow()
    {
        if (!IsLevelActive || _pauseManager.IsPaused || Windows.HasWindows || RunningLesson.IsActive) return false;
        Windows.TryShowPauseWindow();
        return true;
    }

    public void ApplyReward(RewardInfo? rewardInfo, string source)
    {
        if (rewardInfo == null) Log.TraceError(FarmLogTag.Manager, "Reward info is null");
        else new CommonRewardProcessor(_state).ApplyReward(rewardInfo, source);
    }

    /// <summary>Only the clock of a level that ends with its time runs.</summary>
    internal void SetTimeLeft(float seconds) => _levelTimer.Reset(_levelTimer.Interval - seconds, _levelTimer.Interval);

    internal void ReachTarget() => CurLevelTargetProgress = _level.LevelTargetCount;

    private void Update()
    {
        if (_isLeftAlone) _isLeftAlone = !TryShowPauseWindow();
        if (!IsLevelActive || _level.LevelType != LevelType.Time) return;
        if (_levelTimer.Tick(_pauseManager.CurDeltaTime * _pace.Now.LevelTime)) StartCompleteLevel();
        else if (_visitors.IsSpawnActive && _spawnBlockTime >= LevelTimeLeft) _visitors.OnSpawnBlockTimeStarted();
    }

    private void TryBreakLimit(LevelLimitType limit)
    {
        if (_level.LevelLimits.Contains(limit)) StartCompleteLevel(limitLossReason: limit);
    }

    private void OnPause(bool paused) => OnFocus(!paused);

    /// <summary>For whoever leaves while a window closes, or a lesson runs, the level is paused as soon as it would go on alone.</summary>
    private void OnFocus(bool hasFocus) => _isLeftAlone = !hasFocus && !Attendance.IsUnattended && !TryShowPauseWindow();
}
