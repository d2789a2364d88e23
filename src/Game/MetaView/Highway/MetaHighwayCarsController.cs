/*
 * Sends cars from a fixed pool down the lanes, each lane with its own random timer. InitInternal
 * makes the lane cells known to the sorter, fills the pool and puts the first cars on their way;
 * Update then counts the timers down. A car is either in the pool or driving, and comes back
 * through the callback that SendCar gives it.
 */
using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>Lets cars drive by on the highway at the edge of the town. There are only so many: when all are on their way, nobody follows.</summary>
public sealed class MetaHighwayCarsController : BaseTownComponent, IUpdate
{
    private readonly Queue<MetaHighwayCar> _carsPool = new();
    private readonly List<HighwayLaneState> _lanes = [];
    private MetaController? _metaController;

    [NotNullOrEmptyCollection] public required List<HighwayLaneSetup> HighwayLaneSetups { get; init; }
    [NotNullOrEmptyCollection] public required List<Template> MetaHighwayCarTemplates { get; init; }

    public void Update()
    {
        foreach (HighwayLaneState lane in _lanes)
        {
            lane.Timer -= Time.Delta * MetaController.MetaGameplaySpeed;
            if (lane.Timer > 0) continue;
            SendCar(lane.Setup, secondsAgo: 0);
            // Starts anew even if the pool was empty, so a car that could not be sent is left out,
            // not made up for later.
            lane.Timer = GetInterval();
        }
    }

    protected override void InitInternal(MetaCommonComponents town)
    {
        _metaController = town.MetaController;
        town.IsoSorter.AddHighway(HighwayLaneSetups.SelectMany(static lane => lane.Cells));
        FillPool(town);
        foreach (HighwayLaneSetup setup in HighwayLaneSetups) _lanes.Add(new HighwayLaneState(setup) { Timer = GetInterval() });
        // Needs the pool filled and _metaController set. Lanes are served in turn, so with few
        // cars the later ones can start empty.
        foreach (HighwayLaneState lane in _lanes) FillLane(lane.Setup);
    }

    private void FillPool(MetaCommonComponents town)
    {
        var cars = new List<MetaHighwayCar>();
        for (int i = 0; i < town.MetaController.HighwayCarMaxCount; i++)
        {
            // Takes the templates in turn: three templates and five cars give 0, 1, 2, 0, 1. The
            // shuffle below breaks up that pattern.
            var car = MetaHighwayCarTemplates[i % MetaHighwayCarTemplates.Count].Create(town.NpcParent).Get<MetaHighwayCar>()!;
            car.CommonInit(town.MetaController.HighwayCarSpeed, town.IsoSorter);
            cars.Add(car);
        }
        Chance.Looks.Shuffle(cars);
        foreach (MetaHighwayCar car in cars) _carsPool.Enqueue(car);
    }

    /// <summary>Cars have been driving by before anybody looked.</summary>
    private void FillLane(HighwayLaneSetup lane)
    {
        float length = Vector2.Distance(IsoGrid.GridToCart(lane.StartGridCoords), IsoGrid.GridToCart(lane.EndGridCoords));
        // With a length of 2000, a speed of 100 and intervals of 6 seconds, cars start 600, 1200
        // and 1800 along the lane; the next, at 24 seconds, would be past the 20 that the drive
        // takes. Intervals must be above 0, as nothing else moves the loop on.
        for (float ago = GetInterval(); ago < length / _metaController!.HighwayCarSpeed; ago += GetInterval()) SendCar(lane, ago);
    }

    private void SendCar(HighwayLaneSetup lane, float secondsAgo)
    {
        if (_carsPool.TryDequeue(out MetaHighwayCar? car)) car.InitDrive(lane, secondsAgo, _carsPool.Enqueue);
    }

    private float GetInterval() => Chance.Looks.Between(_metaController!.HighwayCarSpawnIntervalMin.Sec, _metaController.HighwayCarSpawnIntervalMax.Sec);

    /// <summary>
    /// A class, so that Update can change the timer through its loop variable.
    /// </summary>
    private sealed class HighwayLaneState(HighwayLaneSetup setup)
    {
        public HighwayLaneSetup Setup => setup;

        /// <summary>Seconds until the next car comes.</summary>
        public float Timer { get; set; }
    }
}
