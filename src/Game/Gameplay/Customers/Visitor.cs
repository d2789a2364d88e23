namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// A customer: what they want, how patient they are, and whether they leave content. Customers come from a pool and are bound to one order at a time.
/// Where they walk is their seat's business.
/// </summary>
public sealed partial class Visitor : GameComponent, IUpdate
{
    /// <summary>An order for whatever there is.</summary>
    public const string AnyFoodName = "_Any";

    public const int MaxActiveSlots = 3;

    private const float AngryBelow = .25f;
    private const int LikesPerVisitor = 4;

    private readonly CustomTimer _timer = new(0);
    private readonly Queue<(int Index, LevelOrderFood Food)> _pendingOrders = [];
    private LevelOrder _order = new(FarmVisitorType.Normal, []);
    private VisitorPlace _place = null!;
    private BaseCurLevelInfoProvider _level = null!;
    private FarmManager _farmManager = null!;
    private FarmPauseManager _pauseManager = null!;
    private LevelPace _pace = null!;
    private Promise _preWaiting = new();
    private int _totalOrderPrice;

    public enum State
    {
        /// <summary>Has arrived and settles down. Patience does not run yet.</summary>
        PreWaiting = 0,

        Waiting = 1,

        /// <summary>Still waiting, but not much longer.</summary>
        Angry = 2,

        /// <summary>Has got everything.</summary>
        Happy = 3,

        Walking = 4,

        /// <summary>Has had enough.</summary>
        FinalAngry = 5,

        /// <summary>Has had enough in a level that this loses: stays until the player has decided whether to go on.</summary>
        LimitLossWaiting = 6,

        Unknown = 7,
    }

    public EventBus OnStartedWaiting { get; } = new();
    public EventBus<State> OnStateChanged { get; } = new();

    /// <summary>The level is about to be lost.</summary>
    public EventBus OnVisitorPreLevelLost { get; } = new();

    /// <summary>The panic button has calmed this customer.</summary>
    public EventBus OnPanicButtonUsed { get; } = new();

    /// <summary>The name of the customer's look. A template's name is the same.</summary>
    public required string VisitorId { get; init; }

    public IReadOnlyList<VisitorOrderSlot> Slots { get; } = [new(), new(), new()];

    /// <summary>From the moment the customer waits until they want nothing any more.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Has decided to go, content or not.</summary>
    public bool IsLeaving { get; private set; }

    /// <summary>A guest like all others.</summary>
    public bool IsNormal => _order.VisitorType == FarmVisitorType.Normal;

    /// <summary>Belongs to a lesson: neither pays nor likes.</summary>
    public bool IsSpawnedByStrikeTutorial { get; set; }

    public State CurState
    {
        get;
        private set
        {
            if (field == value) return;
            field = value;
            OnStateChanged.Fire(value);
        }
    } = State.Unknown;

    /// <summary>The patience that is left, from 1 to 0.</summary>
    public float WaitTimer => Math.Clamp(1 - _timer.Timer / _timer.Interval, 0, 1);

    /// <summary>How much the customer would like being done now, from 4 to 0.</summary>
    public int Likes => (int)MathF.Ceiling(WaitTimer * LikesPerVisitor);

    public bool HaveActiveSlots => Slots[0].IsActive || Slots[1].IsActive || Slots[2].IsActive;
    public bool HaveActivePendingOrders => _pendingOrders.Count > 0;

    /// <summary>All dishes that are still to come, shown or not.</summary>
    public int ActiveOrdersCount => Slots.Count(static slot => slot.IsActive) + _pendingOrders.Count;

    public void Init(LevelOrder order, VisitorPlace place, Level level)
    {
        _order = order.Clone();
        _place = place;
        _level = level.CurLevelInfoProvider;
        _farmManager = level.FarmManager;
        _pauseManager = level.PauseManager;
        _pace = level.Pace;
        Listen(_farmManager.OnLoseBoosterUsed, OnLoseBoosterUsed);
        Listen(_farmManager.OnPreLevelLost, OnVisitorPreLevelLost.Fire);
        for (int i = 0; i < _order.Foods.Count; i++)
        {
            if (i < MaxActiveSlots) Slots[i].InitActive(i, _order.Foods[i].FoodName);
            else
            {
                Log.TraceError(FarmLogTag.Behaviour, this, "Unexpected scenario: more orders than visitor slots");
                _pendingOrders.Enqueue((i, _order.Foods[i]));
            }
        }
        for (int i = _order.Foods.Count; i < MaxActiveSlots; i++) Slots[i].InitInactive();
        _totalOrderPrice = _order.Foods.Sum(food => _level.GetFoodPrice(food.FoodName));
        IsActive = IsLeaving = false;
    }

    /// <summary>Back to the pool.</summary>
    public void Deinit()
    {
        StopListening();
        foreach (VisitorOrderSlot slot in Slots) slot.Deinit();
        _pendingOrders.Clear();
        IsLeaving = IsSpawnedByStrikeTutorial = false;
    }

    public void StartWalking() => CurState = State.Walking;

    /// <summary>The customer has arrived. Resolves when they begin to wait.</summary>
    public Promise StartPreWaiting()
    {
        Promise preWaiting = _preWaiting = new Promise();
        CurState = State.PreWaiting;
        return preWaiting;
    }

    /// <summary>The customer has settled down.</summary>
    public void TryEndPreWaiting()
    {
        if (CurState != State.PreWaiting) return;
        IsActive = true;
        _timer.Reset(_level.LevelParameters.VisitorWait.Sec);
        CurState = State.Waiting;
        OnStartedWaiting.Fire();
        _preWaiting.Resolve();
    }

    /// <summary>The customer has shown what they feel, and goes.</summary>
    public void Free(bool satisfied)
    {
        _place.FreeVisitor(satisfied);
        CurState = State.Walking;
    }

    /// <summary>Gives all patience back, to a customer who still waits for something.</summary>
    public bool TryUsePanicButton()
    {
        if (!HaveActiveSlots) return false;
        _timer.Reset();
        OnPanicButtonUsed.Fire();
        return true;
    }

    /// <summary>Takes away a share of the patience at once.</summary>
    public void SetTimerValueByMultiply(float share) => _timer.Tick(_timer.Interval * share);

    void IUpdate.Update()
    {
        if (!IsActive || !HaveActiveSlots || !_farmManager.IsLevelActive) return;
        if (_timer.Tick(_pauseManager.CurDeltaTime * _pace.Now.Patience)) RunOutOfPatience();
        else if (CurState != State.LimitLossWaiting) CurState = WaitTimer < AngryBelow ? State.Angry : State.Waiting;
    }

    private void RunOutOfPatience()
    {
        if (!_level.LevelLimits.Contains(LevelLimitType.NoLoseCustomer))
        {
            CurState = State.FinalAngry;
            Leave(satisfied: false);
            GiveUp();
            return;
        }
        CurState = State.LimitLossWaiting;
        Listen<LevelFinished>(OnLevelFinished);
        _timer.Timer = _timer.Interval;
        Leave(satisfied: false);
    }

    private void Leave(bool satisfied)
    {
        IsLeaving = true;
        EventManager.Fire(new VisitorLeaving(this, satisfied));
        if (satisfied && !IsSpawnedByStrikeTutorial) _farmManager.TryAddLikes(Likes);
        _farmManager.OnVisitorLeaving(satisfied);
    }

    private void GiveUp()
    {
        foreach (VisitorOrderSlot slot in Slots) slot.Disable();
        IsActive = false;
    }

    /// <summary>Everybody who still waits does so with new patience.</summary>
    private void OnLoseBoosterUsed(LevelLimitType limitLossReason)
    {
        if (limitLossReason != LevelLimitType.NoLoseCustomer || !IsActive) return;
        if (CurState == State.LimitLossWaiting)
        {
            IsLeaving = false;
            CurState = State.Waiting;
        }
        if (HaveActiveSlots) _timer.Reset();
    }

    private void OnLevelFinished(LevelFinished _)
    {
        if (CurState != State.LimitLossWaiting) return;
        CurState = State.FinalAngry;
        GiveUp();
    }
}
