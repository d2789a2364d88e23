namespace Tillory.Behaviour.Gameplay;

/// <summary>The farmer answers the player's taps one after the other: he walks to each station and uses it once.</summary>
public sealed partial class Farmer : BaseFarmComponent, IUpdate
{
    private readonly List<BaseFarmerPOI> _orders = [];
    private Level _level = null!;
    private BaseFarmerPOI? _curOrder;

    public enum State
    {
        /// <summary>The level has not begun.</summary>
        Unset = -1,

        Idle = 0,

        /// <summary>On the way to the next station.</summary>
        Moving = 1,

        /// <summary>Has arrived.</summary>
        Action = 2,
    }

    public required FarmerMovingController MovingController { get; init; }

    /// <summary>He puts something down.</summary>
    public EventBus FarmerPoiClickSound { get; } = new();

    /// <summary>He could do nothing at a station.</summary>
    public EventBus OnFail { get; } = new();

    /// <summary>He has no hand for what a station gives, or nothing that it takes.</summary>
    public EventBus OnFailTakeItem { get; } = new();

    public State CurState { get; private set; } = State.Unset;

    /// <summary>He keeps no further tap in mind.</summary>
    public bool HasEnoughOrders => _orders.Count + (_curOrder == null ? 0 : 1) >= _level.CurLevelInfoProvider.MaxFarmerOrders;

    /// <summary>Sends the farmer to a station after all that he has to do already. Refused when that is enough.</summary>
    public bool OnFarmerPOIClick(BaseFarmerPOI station)
    {
        if (!_level.FarmManager.IsLevelActive || HasEnoughOrders) return false;
        _orders.Add(station);
        return true;
    }

    /// <summary>For lessons: he forgets everything and walks to a cell.</summary>
    public void TryMoveToTutorialStop(FarmAStarCell cell)
    {
        DropOrders();
        DropCurOrder();
        MovingController.MoveTo(cell, null);
        CurState = State.Idle;
    }

    void IUpdate.Update()
    {
        if (!IsInit || !_level.FarmManager.IsLevelActive) return;
        if (CurState == State.Action) Act();
        else if (CurState == State.Idle && _orders.Count > 0 && !MovingController.IsMoving) TryStartOrder();
    }

    protected override void InitInternal(Level level)
    {
        _level = level;
        MovingController.Init(level);
        CurState = State.Idle;
        Listen(level.FarmManager.OnLoseBoosterUsed, OnLoseBoosterUsed);
        Listen<TutorialStarted>(OnTutorialStarted);
        Listen<TutorialStepChanged>(_ => DropOrders());   // who taps twice in a lesson has not asked for two
    }

    private void TryStartOrder()
    {
        BaseFarmerPOI station = _curOrder = _orders[0];
        _orders.RemoveAt(0);
        CurState = State.Moving;
        if (MovingController.MoveTo(station, OnArrived)) return;
        station.HideInd();
        EndOrder(succeeded: false);
    }

    private void OnArrived()
    {
        _curOrder?.HideInd();
        CurState = State.Action;
    }

    private void Act() => EndOrder(succeeded: _curOrder is { } station && station.Use(this));

    private void EndOrder(bool succeeded)
    {
        BaseFarmerPOI? station = _curOrder;
        _curOrder = null;
        CurState = State.Idle;
        station?.OnPostFarmerVisit();
        if (succeeded) return;
        station?.OnUseFailed.Fire();
        OnFail.Fire();
    }

    private void DropOrders()
    {
        foreach (BaseFarmerPOI order in _orders) order.Drop();
        _orders.Clear();
    }

    /// <summary>He stops being on his way to somewhere.</summary>
    private void DropCurOrder()
    {
        _curOrder?.Drop();
        _curOrder = null;
    }

    /// <summary>A lesson begins with a farmer who has nothing to do. He still ends his way.</summary>
    private void OnTutorialStarted(TutorialStarted _)
    {
        DropOrders();
        if (CurState != State.Moving) return;
        DropCurOrder();
        CurState = State.Idle;
        MovingController.ForgetArrival();
    }

    /// <summary>Whoever lost the level by throwing something away does not do it again at once: what he was about to throw away is gone.</summary>
    private void OnLoseBoosterUsed(LevelLimitType limitLossReason)
    {
        if (limitLossReason != LevelLimitType.NoTrash) return;
        if (_orders.Exists(static order => order is TrashPlace))
        {
            if (!LeftHand.IsEmpty) LeftHand.Free();
            if (!RightHand.IsEmpty) RightHand.Free();
        }
        DropOrders();
    }
}
