namespace Tillory.Behaviour.Gameplay;

/// <summary>Decides when the next customer comes and what they want.</summary>
public sealed class VisitorsManager
{
    private readonly VisitorPlacesController _places;
    private readonly BaseCurLevelInfoProvider _level;
    private readonly FarmPauseManager _pauseManager;
    private readonly LevelPace _pace;
    private readonly EngineContext _engineContext;
    private readonly Queue<LevelOrder> _orders = [];
    private readonly CustomTimer _spawnTimer;
    private readonly Subscriptions _subscriptions = new();
    private int _visitors, _visitorsSpawned;

    /// <summary>Customers whose time came while all seats were taken.</summary>
    private int _visitorsPending;

    private bool _wasLevelProlonged;

    public VisitorsManager(
        VisitorPlacesController places, BaseCurLevelInfoProvider level, FarmPauseManager pauseManager, LevelPace pace, EngineContext engineContext)
    {
        _places = places;
        _level = level;
        _pauseManager = pauseManager;
        _pace = pace;
        _engineContext = engineContext;
        _spawnTimer = new CustomTimer(level.LevelParameters.VisitorFirstSpawn.Sec);
        _visitors = level.LevelParameters.LevelVisitors;
    }

    public bool IsSpawnActive { get; private set; }

    /// <summary>Everybody who comes is of this kind, unless it is the usual one.</summary>
    public FarmVisitorType ForceVisitorType { get; set; }

    /// <summary>How many are still to come; 0 in a level that ends with its time.</summary>
    public int VisitorsLeft => _level.LevelType == LevelType.Visitors ? _visitors - _visitorsSpawned : 0;

    /// <inheritdoc cref="VisitorPlacesController.ActiveVisitors"/>
    public List<Visitor> ActiveVisitors => _places.ActiveVisitors;

    /// <inheritdoc cref="VisitorPlacesController.ActiveOrders"/>
    public IEnumerable<TimedOrder> ActiveOrders => _places.ActiveOrders;

    /// <inheritdoc cref="VisitorPlacesController.VisitorWaitTimes"/>
    public ReadOnlySpan<float> VisitorWaitTimes => _places.VisitorWaitTimes;

    private bool CanSpawn => IsSpawnActive && _orders.Count > 0 && _places.CanSpawnVisitor;

    public void StartLevel()
    {
        FillOrders(0, VisitorsLeft);
        IsSpawnActive = true;
        _engineContext.AddUpdateCallback(Update);
        _subscriptions.Add<LoseBoosterUsed>(OnLoseBoosterUsed);
        _subscriptions.Add<VisitorLeft>(OnVisitorLeft);
    }

    /// <summary>Nobody comes any more. Whoever is there stays.</summary>
    public void FinishLevel()
    {
        IsSpawnActive = false;
        _engineContext.RemoveUpdateCallback(Update);
        _subscriptions.End();
    }

    /// <summary>The level's time is almost over. Whoever would come now could not be served.</summary>
    public void OnSpawnBlockTimeStarted()
    {
        if (_level.LevelType != LevelType.Time) Log.TraceErrorFormat(FarmLogTag.Manager, "Unexpected level type '{0}'", _level.LevelType.ConvertToString());
        else if (!_wasLevelProlonged) IsSpawnActive = false;
    }

    /// <summary>More customers for a level that is about to be lost. They go on with the level's orders.</summary>
    public void SetVisitors(int count)
    {
        if (_level.LevelType != LevelType.Visitors)
        {
            Log.TraceErrorFormat(FarmLogTag.Gameplay, "Unsupported scenario – AddVisitors called for level type '{0}'", _level.LevelType.ConvertToString());
            return;
        }
        _visitors = count;
        _visitorsSpawned = 0;
        FillOrders(_level.LevelParameters.LevelVisitors, count);
        IsSpawnActive = _orders.Count > 0;
    }

    /// <summary>Calms the customer who needs it most; of two equally impatient ones the one who wants more.</summary>
    public bool TryUsePanicButton()
    {
        List<Visitor> visitors = _places.ActiveVisitors;
        visitors.Sort(static (a, b) => a.WaitTimer.IsAbout(b.WaitTimer) ? b.ActiveOrdersCount - a.ActiveOrdersCount : a.WaitTimer.CompareTo(b.WaitTimer));
        return visitors.Exists(static visitor => visitor.TryUsePanicButton());
    }

    /// <summary>A customer whom a lesson wants. They do not count as one of the level's. An order without foods stands for the level's first.</summary>
    public void SpawnVisitorForTutorial(LevelOrder order, TutorialVisit lesson, int? placeIndex = null)
    {
        if (!_places.CanSpawnVisitor)
        {
            Log.TraceError(FarmLogTag.Gameplay, "Can't force spawn visitor");
            return;
        }
        if (order.Foods.Count == 0)
        {
            if (_level.GetConfigOrders() is not [{ } first, ..])
            {
                Log.TraceError(FarmLogTag.Tutorial, "VisitorsManager.GetTutorialLevelOrder: can't create tutorial level order");
                return;
            }
            order = first;
        }
        _places.TrySpawn(order, lesson, placeIndex);
    }

    /// <summary>No more than so many are still to come, in a level that ends with its last customer.</summary>
    internal void LimitVisitorsLeft(int count)
    {
        if (_level.LevelType != LevelType.Visitors || count >= VisitorsLeft) return;
        LevelOrder[] kept = [.. _orders.Take(count)];
        _visitorsSpawned += _orders.Count - kept.Length;
        _orders.Clear();
        foreach (LevelOrder order in kept) _orders.Enqueue(order);
    }

    /// <summary>Queues the level's orders, which begin anew after the last. In a level that ends with its time, all of them once.</summary>
    private void FillOrders(int first, int count)
    {
        _orders.Clear();
        List<LevelOrder> orders = _level.GetConfigOrders();
        if (orders.Count == 0)
        {
            Log.TraceErrorFormat(FarmLogTag.Gameplay, "Level '{0}' has no orders", _level.LevelId);
            return;
        }
        if (_level.LevelType == LevelType.Time) count = orders.Count;
        for (int i = 0; i < count; i++) _orders.Enqueue(orders[(first + i) % orders.Count]);
    }

    private void Update()
    {
        if (!IsSpawnActive) return;
        if (_orders.Count == 0)
        {
            EndWithoutOrders();
            return;
        }
        while (_visitorsPending > 0 && TrySpawn()) _visitorsPending--;
        if (_level.LevelType == LevelType.Visitors && _visitorsPending >= VisitorsLeft) return;
        if (!IsTimeForNext(_pauseManager.CurDeltaTime * _pace.Now.NewGuests)) return;
        if (!TrySpawn()) _visitorsPending++;
        _spawnTimer.Interval = _level.LevelParameters.VisitorSpawn.Sec;
    }

    private bool IsTimeForNext(float delta)
    {
        if (_spawnTimer.Tick(delta)) return true;
        float quiet = _level.LevelParameters.VisitorQuietSpawn.Sec;
        if (delta == 0 || quiet == 0 || _visitorsSpawned == 0 || _spawnTimer.Timer < quiet || !_places.IsQuiet) return false;
        _spawnTimer.Reset();
        return true;
    }

    private bool TrySpawn()
    {
        if (!CanSpawn) return false;
        LevelOrder order = _orders.Peek();
        if (ForceVisitorType is not (FarmVisitorType.Unknown or FarmVisitorType.Normal)) order = new LevelOrder(ForceVisitorType, order.Foods);
        if (!_places.TrySpawn(order)) return false;
        _visitorsSpawned++;
        _orders.Dequeue();
        if (_orders.Count > 0) return true;
        if (_level.LevelType == LevelType.Time) FillOrders(0, 0);
        else IsSpawnActive = false;
        return true;
    }

    /// <summary>A level to which nobody can come is over.</summary>
    private void EndWithoutOrders()
    {
        IsSpawnActive = false;
        if (_level.LevelType == LevelType.Visitors && !_places.HasActiveVisitors) EventManager.Fire(new LastVisitorLeft());
    }

    private void OnLoseBoosterUsed(LoseBoosterUsed booster)
    {
        if (_level.LevelType == LevelType.Time || VisitorsLeft > 0) IsSpawnActive = true;
        if (booster.LimitLossReason != LevelLimitType.None) return;
        _wasLevelProlonged = true;
        // Nobody pays for more time to see everybody walk away in it.
        foreach (Visitor visitor in ActiveVisitors) visitor.TryUsePanicButton();
    }

    private void OnVisitorLeft(VisitorLeft _)
    {
        if (!IsSpawnActive && !_places.HasActiveVisitors) EventManager.Fire(new LastVisitorLeft());
    }
}
