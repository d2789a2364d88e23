/*
 * Measures what one step of a crowded town costs, in time and in allocations. Run fills the town,
 * steps through it once to warm up, then steps again and prints only what the second pass found.
 * It works on the MetaController of the one GameState, so the constructor has to prepare that
 * before Fill can build, and Fill has to come before Live. The subscriptions made in the
 * constructor raise _hasNews, by which Live tells steps where something happened from quiet ones.
 */
using System.Diagnostics;

namespace Tillory.Bench;

/// <summary>The town at its fullest: 300 things along its roads, and at least 60 people out. Needs a game whose town nobody has opened.</summary>
internal sealed class TownRace
{
    private const int Buildings = 60, Things = 300;

    // As many before they count: it takes a while until the runtime has made all of it quick.
    private const int Steps = 100_000;
    private const float StepTime = 1 / 60f;

    private readonly MetaController _meta = GameState.Instance.MetaController;
    private readonly RuntimeMetaGridState _grid;
    private readonly RuntimeMetaProductionController _town;
    private bool _hasNews;

    private TownRace()
    {
        foreach (MetaRestorationObjectInfo ruin in _meta.RestorationObjectInfos)
            foreach (MetaRestorationObjectStepInfo step in ruin.StepInfos) _meta.SetRestorationObjectStepUnlockShown(ruin.Name, step.Name);
        _meta.Chance = new Chance(1);
        _meta.CreateRuntimeState(Assets.LoadBundle("metaprefabssetup")!.Load<MetaTemplatesSetup>("MetaPrefabsSetup")!.ReadFootprints());
        _grid = _meta.RuntimeMetaGridState!;
        _town = new RuntimeMetaProductionController(_grid, GameState.Instance);
        // Each person is listened to from the moment of being added, so a change of mode counts as
        // news just as coming and going do.
        _grid.OnActiveCharacterStateAdded.Subscribe(this, character =>
        {
            _hasNews = true;
            character.OnCurModeChanged.Subscribe(this, _ => _hasNews = true);
        });
        _grid.OnActiveCharacterStateRemoved.Subscribe(this, _ => _hasNews = true);
    }

    /// <param name="frame">How long a drawn frame of the busy level takes, in milliseconds.</param>
    public static void Run(TextWriter output, double frame)
    {
        var race = new TownRace();
        race.Fill();
        race.Live();
        (double step, int quiet, int allocating) = race.Live();
        // A step of 0.5 ms against a frame of 10 ms is printed as 0.05 times a frame.
        output.WriteLine($"A step of a full town takes {step:0.000} ms, {step / frame:0.00} times a drawn frame of the busy level "
            + $"({race.CountThings()} things, {race._grid.ActiveCharacterStates.Count} people out). {allocating} of {quiet} steps without news allocate.");
    }

    /// <summary>Puts buildings of all kinds wherever a road passes, and stones between them.</summary>
    private void Fill()
    {
        PurchasableMetaObjectInfo[] kinds = [.. _meta.HouseInfos, .. _meta.FactoryInfos, .. _meta.MarketInfos];
        GridCoords[] cells = [.. _meta.RegionInfos.Where(static region => region.IsUnlockable).SelectMany(static region => CellsOf(region.ZoneInfos[0]))];
        int count = CountThings();
        // The count rises only on success, so a kind that was refused is tried again on the next
        // cell. What already stands counts too: with 4 things at the start, at most 56 buildings
        // are added, beginning with kind 4 % kinds.Length.
        foreach (GridCoords cell in cells)
            if (count < Buildings && TryBuild(kinds[count % kinds.Length].Type, cell)) count++;
        foreach (GridCoords cell in cells)
            if (count < Things && TryBuild("Rock_1", cell)) count++;
        _grid.FinishStateModifying();
    }

    private bool TryBuild(string type, GridCoords cell)
    {
        BaseRuntimeMetaPlacedObjectState state = _grid.CreateNewPlacedObjectState(type, cell)!;
        state.TryFinishBuilding();
        if (!_grid.CheckObjectOverlap(state)) _grid.OnPlacedObjectPlaced(state);
        // A link to the grid alone is enough for what does not produce; production needs the main
        // road. Whatever fails this is removed again and does not count.
        if (state.IsConnectedToMainRoad || (state.IsConnectedToGrid && state is not BaseRuntimeMetaProductionState)) return true;
        _grid.RemovePlaced(state);
        return false;
    }

    private int CountThings() => _grid.PlacedStates.Values.Count(static state => !state.IsRoad);

    private static IEnumerable<GridCoords> CellsOf(MetaRegionZoneInfo zone)
    {
        // Both bounds belong to the zone: from 2 to 4 makes three columns.
        for (int x = zone.MinCoords.Value.X; x <= zone.MaxCoords.Value.X; x++)
            for (int y = zone.MinCoords.Value.Y; y <= zone.MaxCoords.Value.Y; y++) yield return new GridCoords(x, y);
    }

    private (double Step, int Quiet, int Allocating) Live()
    {
        int quiet = 0, allocating = 0;
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < Steps; i++)
        {
            _hasNews = false;
            long before = GC.GetAllocatedBytesForCurrentThread();
            _town.Tick(StepTime);
            // A step with news is left out of both counts, but its time still goes into the
            // average over all steps.
            if (_hasNews) continue;
            quiet++;
            if (GC.GetAllocatedBytesForCurrentThread() > before) allocating++;
        }
        return (Stopwatch.GetElapsedTime(start).TotalMilliseconds / Steps, quiet, allocating);
    }
}
