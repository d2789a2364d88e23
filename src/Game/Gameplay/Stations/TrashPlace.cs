namespace Tillory.Behaviour.Gameplay;

/// <summary>Where the farmer throws a dish away. Its lid stays open for a moment.</summary>
public sealed class TrashPlace : BaseFarmerPOI, IUpdate
{
    private const float OpenTime = 2;

    private readonly CustomTimer _timer = new(OpenTime);
    private Level _level = null!;
    private bool _isForbidden;

    /// <summary>Tells what is thrown away, and from which hand.</summary>
    public EventBus<(Dish Dish, FarmerHandType Hand)> OnUse { get; } = new();

    public EventBus<bool> OnIsOpenChanged { get; } = new();

    /// <summary>While this is above 0 the lid stays closed.</summary>
    public int OpenBlock { get; set; }

    /// <summary>The farmer has no room left, and it may help to throw something away.</summary>
    public bool IsRecommended => IsInit && !_isForbidden && _level.Farmer.HandsFull && FoodTableTray.AreAllFull && !_level.Windows.HasWindows;

    public bool IsOpen
    {
        get;
        private set
        {
            if (value && OpenBlock > 0) return;
            if (value) _timer.Reset();
            if (field == value) return;
            field = value;
            OnIsOpenChanged.Fire(value);
        }
    }

    public void ForceClose() => IsOpen = false;

    public override bool Use(Farmer farmer)
    {
        if (RunningLesson.IsTrashingProhibited) return false;
        FarmerHand hand = farmer.GetPrioritizedTrashHand();
        if (hand.Dish is not { } dish) return true;
        hand.Free();
        IsOpen = true;
        OnUse.Fire((dish, hand.Type));
        _level.FarmManager.OnFoodTrashed();
        EventManager.Fire(new FoodTrashed(dish.BaseFoodName, dish.BaseFoodStage));
        return true;
    }

    void IUpdate.Update()
    {
        if (IsOpen && _timer.Tick(_level.PauseManager.CurDeltaTime)) IsOpen = false;
    }

    protected override void InitSpecific(Level level)
    {
        _level = level;
        _isForbidden = level.CurLevelInfoProvider.LevelLimits.Contains(LevelLimitType.NoTrash);
    }
}
