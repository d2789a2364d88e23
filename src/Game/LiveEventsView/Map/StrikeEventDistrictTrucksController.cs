namespace Tillory.Events.Map;

/// <summary>Sends cars from the farm to a place that is won, and back.</summary>
public sealed class StrikeEventDistrictTrucksController : GameComponent, IUpdate
{
    private const float SpawnTruckDelay = 2;

    private readonly CustomTimer _timer = new(SpawnTruckDelay);
    private bool _isSendingTrucksActive, _isWaitingForTruck;

    /// <summary>Seconds that this place is behind the others.</summary>
    public float StartSpawnDelay { get; init; }

    /// <summary>Where the cars start.</summary>
    [NotNull(checkTemplate: false)] public required SimpleAStarCell Farm { get; init; }

    /// <summary>Where they turn.</summary>
    [NotNull(checkTemplate: false)] public required SimpleAStarCell District { get; init; }

    public required List<StrikeTruckMovementController> Trucks { get; init; }

    private StrikeEventDistrictTrucksSpritesManager TrucksSpritesManager => field ??= Node.GetAbove<StrikeEventDistrictTrucksSpritesManager>()!;

    public void Init()
    {
        _isSendingTrucksActive = true;
        _isWaitingForTruck = false;
        _timer.Reset(StartSpawnDelay + SpawnTruckDelay);
        foreach (StrikeTruckMovementController truck in Trucks) truck.Park();
    }

    public void InitDisabled()
    {
        _isSendingTrucksActive = false;
        foreach (StrikeTruckMovementController truck in Trucks) truck.Park();
    }

    public void Update()
    {
        if (_isSendingTrucksActive && (_isWaitingForTruck || _timer.DeltaTick())) SendTruck();
    }

    /// <summary>When all are on their way, the first that comes back leaves at once, and from then on they leave sooner.</summary>
    private void SendTruck()
    {
        foreach (StrikeTruckMovementController truck in Trucks)
        {
            if (truck.IsMoving) continue;
            truck.StartCircularTrip(Farm, District, TrucksSpritesManager.GetTruckSpriteSetup());
            if (_isWaitingForTruck) _timer.Reset(SpawnTruckDelay);
            _isWaitingForTruck = false;
            return;
        }
        _isWaitingForTruck = true;
    }
}
