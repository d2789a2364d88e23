namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// Rewards dishes that are served in quick succession. Each is a step higher than the one before, until none comes in time or the top is reached.
/// </summary>
public sealed class FarmComboManager
{
    private readonly FarmManager _farmManager;
    private readonly FarmPauseManager _pauseManager;
    private readonly IReadOnlyList<ComboStepInfo> _steps;
    private readonly CustomTimer _timer;
    private readonly Subscriptions _subscriptions = new();
    private readonly int _topOrder;

    /// <param name="cooldown">How many seconds the player has for the next dish.</param>
    public FarmComboManager(FarmManager farmManager, FarmPauseManager pauseManager, IReadOnlyList<ComboStepInfo> steps, float cooldown)
    {
        _farmManager = farmManager;
        _pauseManager = pauseManager;
        _steps = steps;
        _timer = new CustomTimer(cooldown);
        _topOrder = steps.Select(static step => step.Order).DefaultIfEmpty(0).Max();
        _subscriptions.Add<LevelStarted>(OnLevelStarted);
    }

    /// <summary>Tells the step that the player stands on, 0 for none.</summary>
    public EventBus<int> OnCurOrderChanged { get; } = new();

    public int CurOrder
    {
        get;
        private set
        {
            field = value;
            OnCurOrderChanged.Fire(value);
        }
    }

    /// <summary>How much of the time for the next dish is left, from 1 to 0.</summary>
    public float ComboProgressNormalized => CurOrder < 1 ? 0 : 1 - _timer.Timer / _timer.Interval;

    public int GetOrderReward(int order) => _steps.FirstOrDefault(step => step.Order == order)?.Reward ?? 0;

    public void Deinit()
    {
        EngineContext.RemoveUpdateCallbackSafe(Update);
        _subscriptions.End();
    }

    private void OnLevelStarted(LevelStarted _)
    {
        EngineContext.AddUpdateCallbackSafe(Update);
        _subscriptions.Add<FoodApplied>(OnFoodApplied);
        _subscriptions.Add<LevelFinished>(_ => Deinit());
    }

    private void OnFoodApplied(FoodApplied _)
    {
        CurOrder++;
        _farmManager.AddPoints(GetOrderReward(CurOrder));
        _timer.Reset();
        if (CurOrder >= _topOrder) CurOrder = 0;
    }

    private void Update()
    {
        if (CurOrder < 1 || !_farmManager.IsLevelActive || !_timer.Tick(_pauseManager.CurDeltaTime)) return;
        CurOrder = 0;
        _timer.Reset();
    }
}
