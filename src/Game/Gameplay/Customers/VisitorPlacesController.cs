namespace Tillory.Behaviour.Gameplay;

/// <summary>All seats of a level.</summary>
public sealed class VisitorPlacesController : BaseFarmComponent
{
    private const int MaxPlaces = 4;

    private readonly float[] _visitorWaitTimes = new float[MaxPlaces];
    private readonly List<VisitorPlace> _freePlaces = [];
    private Chance _chance = null!;

    [Count(1, MaxPlaces, true)] public List<VisitorPlace> VisitorPlaces { get; init; } = [];

    public bool CanSpawnVisitor => VisitorPlaces.Exists(static place => !place.IsPlaceActive);
    public bool HasActiveVisitors => VisitorPlaces.Exists(static place => place.IsPlaceActive);

    /// <summary>Nobody waits or is about to. Whoever is on the way out wants nothing any more.</summary>
    public bool IsQuiet => !VisitorPlaces.Exists(static place => place is { IsPlaceActive: true, IsVisitorLeaving: false });

    /// <summary>Everybody who waits, in the order of their seats. The list is the caller's.</summary>
    public List<Visitor> ActiveVisitors => [.. VisitorPlaces.Where(static place => place.IsVisitorActive).Select(static place => place.Visitor!)];

    /// <summary>Everything that is waited for.</summary>
    public IEnumerable<TimedOrder> ActiveOrders =>
        from visitor in ActiveVisitors
        from slot in visitor.Slots
        where slot.IsActive
        select new TimedOrder(visitor.WaitTimer, slot.FoodName, visitor);

    /// <summary>The patience of each seat's customer, from 1 to 0; -1 where nobody waits.</summary>
    public ReadOnlySpan<float> VisitorWaitTimes
    {
        get
        {
            for (int i = 0; i < VisitorPlaces.Count; i++) _visitorWaitTimes[i] = VisitorPlaces[i].IsVisitorActive ? VisitorPlaces[i].Visitor!.WaitTimer : -1;
            return _visitorWaitTimes.AsSpan(0, VisitorPlaces.Count);
        }
    }

    /// <summary>Seats a customer: at a certain place if that is free, else by chance.</summary>
    public bool TrySpawn(LevelOrder order, TutorialVisit? lesson = null, int? placeIndex = null)
    {
        VisitorPlace? place = placeIndex is { } index ? VisitorPlaces[index] : null;
        if (place is { IsPlaceActive: true })
        {
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Place with index {0} is busy, but you are trying to spawn a visitor at this place", placeIndex);
            place = null;
        }
        place ??= ChooseFreePlace();
        place?.Spawn(order, lesson);
        return place != null;
    }

    protected override void InitInternal(Level level) => _chance = level.Chance;

    private VisitorPlace? ChooseFreePlace()
    {
        _freePlaces.Clear();
        _freePlaces.AddRange(VisitorPlaces.Where(static place => !place.IsPlaceActive));
        return _freePlaces.Count == 0 ? null : _freePlaces[_chance.Next(_freePlaces.Count)];
    }
}
