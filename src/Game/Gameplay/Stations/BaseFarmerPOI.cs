namespace Tillory.Behaviour.Gameplay;

/// <summary>A station: a place that the player taps to send the farmer there. Each kind knows what the farmer does when he has come.</summary>
public abstract class BaseFarmerPOI : BaseFarmComponent, IClicked, IReleased, ICheckedInScene
{
    private Farmer _farmer = null!;

    /// <summary>True when a tap waits to be answered here, false when one has been.</summary>
    public EventBus<bool> OnQueueIndChanged { get; } = new();

    /// <summary>A tap that is one too many for the farmer, or comes too early.</summary>
    public EventBus OnTapRefused { get; } = new();

    /// <summary>The farmer has come, and nothing came of it.</summary>
    public EventBus OnUseFailed { get; } = new();

    /// <summary>Where the farmer can stand to use this.</summary>
    public List<FarmAStarCell> FarmerStops { get; init; } = [];

    /// <summary>Says when taps are of any use. Without one they always are.</summary>
    public BaseClickCondition? ClickCondition { get; init; }

    /// <summary>Does what the farmer has come for. Answers whether anything came of it.</summary>
    public abstract bool Use(Farmer farmer);

    /// <summary>The farmer has been here.</summary>
    public virtual void OnPostFarmerVisit() { }

    /// <summary>The farmer is here, or will not come after all.</summary>
    public void HideInd() => OnQueueIndChanged.Fire(false);

    /// <summary>The farmer will not come after all.</summary>
    public void Drop()
    {
        HideInd();
        OnDropped();
    }

    /// <summary>Wherever that is: quick hands are on their way to the next station already.</summary>
    void IReleased.OnReleased(Touch touch)
    {
        if (IsInit && IsInReach(touch)) GetMeant(touch).Call();
    }

    /// <summary>A press finds only what takes clicks. What it means, the release has said.</summary>
    void IClicked.OnClicked(Touch touch) { }

    /// <summary>One that only others start or empty has neither stops nor a collider.</summary>
    string? ICheckedInScene.FindLack(IReadOnlyList<Component> scene)
    {
        bool isTapped = Node.GetBelow<Collider>(inactiveToo: true) != null;
        if (FarmerStops.Count == 0) return isTapped ? "needs \"farmerStops\", the cells from which the farmer uses it" : null;
        if (!isTapped) return "needs a collider, such as a BoxCollider, or nobody can tap it";
        return FarmerStops.TrueForAll(IsCutOff) ? "has \"farmerStops\" to which no way leads: another cell needs one of them among its \"neighbours\"" : null;

        // A misspelt one is null, and told already.
        bool IsCutOff(FarmAStarCell? stop) => stop != null && !scene.OfType<FarmAStarCell>().Any(cell => cell.Neighbours.Contains(stop));
    }

    /// <summary>No window and no lesson has come over it since it was pressed.</summary>
    private bool IsInReach(Touch touch) => touch.Target?.IsWithin(Node) == true || EventSystem.ObjectAt(touch.Start)?.IsWithin(Node) == true;

    protected sealed override void InitInternal(Level level)
    {
        _farmer = level.Farmer;
        InitSpecific(level);
    }

    protected virtual void InitSpecific(Level level) { }

    /// <summary>The station that the player wants with this tap: its neighbour, when things move.</summary>
    protected virtual BaseFarmerPOI GetMeant(Touch touch) => this;

    /// <summary>The farmer will come.</summary>
    protected virtual void OnClick() { }

    protected virtual void OnDropped() { }

    private void Call()
    {
        if (ClickCondition is { } condition && !condition.Check())
        {
            if (condition.IsTooEarly) OnTapRefused.Fire();
            return;
        }
        if (!_farmer.OnFarmerPOIClick(this))
        {
            if (_farmer.HasEnoughOrders) OnTapRefused.Fire();
            return;
        }
        OnClick();
        OnQueueIndChanged.Fire(true);
    }
}
