/*
 * Keeps the drawing order in two stages, both run from LateUpdate. When roads or standing objects
 * have changed, UpdateOrder brings the spots in _order in line with them and numbers them anew.
 * After that, or when something has moved, SortObjects ranks the registered objects by their spots
 * and hands each its numbers through IsoSort. Sort, OnRoadsChanged and AddHighway only leave work
 * for the next LateUpdate, so many calls before it cost one pass.
 */
namespace Tillory.Common.Meta;

/// <summary>
/// Decides who is drawn over whom in the town. What stands still is put into one order, roads too; what moves takes its place from the road
/// below it, and so passes before and behind the right houses.
/// </summary>
public sealed class IsoSorter : GameComponent, ILateUpdate
{
    private const int FrontPositionOrder = 380;

    private readonly DepthOrder _order = new();
    private readonly Dictionary<IIsoObject, DepthSpot> _standing = [];
    private readonly Dictionary<GridCoords, DepthSpot> _roads = [];
    private readonly HashSet<GridCoords> _highway = [];
    private readonly List<Place> _places = [];
    private int _knownVersion = -1;
    private bool _needUpdateRoads = true, _needSort = true;

    /// <summary>Something that moves has moved.</summary>
    public void Sort() => _needSort = true;

    /// <summary>The town's roads have changed.</summary>
    public void OnRoadsChanged() => _needUpdateRoads = true;

    /// <summary>Adds cells on which others than the town's people move.</summary>
    public void AddHighway(IEnumerable<GridCoords> cells)
    {
        _highway.UnionWith(cells);
        _needUpdateRoads = true;
    }

    public void LateUpdate()
    {
        // This has to come before the sort: it makes the spots that FindSpot looks up, and asks
        // for a sort itself.
        if (_needUpdateRoads || _knownVersion != IsoObjectsContainer.Version) UpdateOrder();
        if (!_needSort) return;
        _needSort = false;
        SortObjects();
    }

    private void UpdateOrder()
    {
        if (_needUpdateRoads) UpdateRoads();
        _needUpdateRoads = false;
        _knownVersion = IsoObjectsContainer.Version;
        UpdateStanding();
        _order.Update();
        // What a plant hides can change with any road or house that comes or goes, so the standing
        // plants are all told again.
        foreach ((IIsoObject item, DepthSpot spot) in _standing)
            if (item is WildPlant plant) plant.HidesOnlyStill = spot.HidesOnlyStill;
        _needSort = true;
    }

    private void UpdateRoads()
    {
        // A copy, or the town's roads would be added to _highway and stay there after the player
        // has removed them.
        var cells = new HashSet<GridCoords>(_highway);
        if (GameState.SafeInstance?.MetaController.RuntimeMetaGridState is { } grid)
            cells.UnionWith(grid.PlacedStates.Values.Where(static state => state.IsRoad).Select(static state => state.Coords));
        // ToArray ends the reading of _roads before the loop removes from it. Cells that are still
        // roads keep their spots.
        foreach (GridCoords cell in _roads.Keys.Except(cells).ToArray())
            if (_roads.Remove(cell, out DepthSpot? spot)) _order.Remove(spot);
        foreach (GridCoords cell in cells)
            if (!_roads.ContainsKey(cell)) _roads[cell] = _order.Add(new GridBoundingBox(cell, cell), height: 1, reserve: 1);
    }

    private void UpdateStanding()
    {
        var present = IsoObjectsContainer.IsoObjects.Where(static item => item.IsStatic).ToHashSet();
        foreach ((IIsoObject item, DepthSpot spot) in _standing)
        {
            // A spot's links to its neighbours are made only when it is added, so whatever has a
            // new area or height loses its spot here and gets another below. A Dictionary in
            // modern .NET allows removal while it is enumerated, but not adding, which therefore
            // waits for the second loop.
            if (present.Contains(item) && spot.Area == item.Area && spot.Height == item.Height) continue;
            _order.Remove(spot);
            _standing.Remove(item);
        }
        foreach (IIsoObject item in present)
            if (!_standing.ContainsKey(item))
                _standing[item] = _order.Add(item.Area, item.Height, item.GraphicsSortingOrderReserve, item is WildPlant { IsStill: true });
    }

    private void SortObjects()
    {
        IReadOnlyList<IIsoObject> items = IsoObjectsContainer.IsoObjects;
        for (int i = 0; i < items.Count; i++) _places.Add(new Place(items[i], FindSpot(items[i]), items[i].Nearness, i));
        _places.Sort();
        // Three places get 380, 379 and 378, so even two cars on one road cell differ in depth.
        // Their graphics order comes from the spot, and is the same for both.
        for (int i = 0; i < _places.Count; i++) _places[i].Item.IsoSort(FrontPositionOrder - i, _places[i].GraphicsOrder);
        _places.Clear();
    }

    private DepthSpot? FindSpot(IIsoObject item)
    {
        // The key is there, because a standing object that registers changes Version, and
        // LateUpdate then fills _standing before it sorts.
        if (item.IsStatic) return _standing[item];
        // Between two cells the nearer one counts, or a house beside it would cut off half of whoever passes before it.
        GridBoundingBox area = item.Area;
        DepthSpot? bottom = _roads.GetValueOrDefault(area.Bottom), top = _roads.GetValueOrDefault(area.Top);
        if (bottom == null && top == null)
            Log.TraceErrorFormat(FarmLogTag.Meta,
                "IsoSorter.SortInternal: no cached road iso object for coords '{0}','{1}', can't sort non-static iso object '{2}'",
                area.Top, area.Bottom, item.GetType().Name);
        // The greater PositionOrder is nearer: of bottom -4 and top -7, bottom is taken. If only
        // one cell is a road, that one counts; if neither is, the result is null.
        return bottom == null || top?.PositionOrder > bottom.PositionOrder ? top : bottom;
    }

    private readonly record struct Place(IIsoObject Item, DepthSpot? Spot, float Nearness, int Index) : IComparable<Place>
    {
        public int GraphicsOrder => Spot?.GraphicsOrder ?? 0;

        /// <summary>
        /// Without a spot this is 0, level with the frontmost spot.
        /// </summary>
        private int PositionOrder => Spot?.PositionOrder ?? 0;

        /// <summary>The frontmost comes first.</summary>
        public int CompareTo(Place other)
        {
            // The operands are swapped to sort downwards: 0 comes before -5.
            int order = other.PositionOrder.CompareTo(PositionOrder);
            if (order == 0) order = other.Nearness.CompareTo(Nearness);
            // List.Sort may swap equals, so the index keeps those that tie in the order in which
            // they registered, and they don't flicker.
            return order != 0 ? order : Index.CompareTo(other.Index);
        }
    }
}
