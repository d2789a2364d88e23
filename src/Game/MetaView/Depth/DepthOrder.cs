namespace Tillory.Common.Meta;

/// <summary>Puts all that stands still into one order, in which everything comes before what it hides.</summary>
internal sealed class DepthOrder
{
    private const int FirstGraphicsOrder = 32000;

    private readonly List<DepthSpot> _spots = [];
    private readonly PriorityQueue<DepthSpot, (int Distance, int X, int Number)> _ready = new();
    private int _lastNumber;
    private bool _hasToldOfCircle;

    /// <summary>What is added gets its order with the next <see cref="Update"/>.</summary>
    public DepthSpot Add(GridBoundingBox area, int height, int reserve, bool isStill = false)
    {
        var added = new DepthSpot(area, height, reserve, _lastNumber++) { IsStill = isStill };
        foreach (DepthSpot spot in _spots)
        {
            int order = added.CompareTo(spot);
            if (order > 0) Join(added, spot);
            else if (order < 0) Join(spot, added);
        }
        _spots.Add(added);
        return added;
    }

    public void Remove(DepthSpot spot)
    {
        _spots.Remove(spot);
        foreach (DepthSpot other in spot.InFront) other.Behind.Remove(spot);
        foreach (DepthSpot other in spot.Behind) other.InFront.Remove(spot);
    }

    /// <summary>Begins at the front. Next comes the nearest of those that nobody hides any more.</summary>
    public void Update()
    {
        foreach (DepthSpot spot in _spots)
        {
            spot.Waiting = spot.InFront.Count;
            if (spot.Waiting == 0) _ready.Enqueue(spot, spot.Rank);
        }
        int graphicsOrder = FirstGraphicsOrder;
        for (int i = 0; i < _spots.Count; i++)
        {
            DepthSpot next = _ready.Count > 0 ? _ready.Dequeue() : BreakCircle();
            graphicsOrder -= next.Reserve;
            next.PositionOrder = -i;
            next.GraphicsOrder = graphicsOrder;
            foreach (DepthSpot spot in next.Behind)
                if (--spot.Waiting == 0) _ready.Enqueue(spot, spot.Rank);
        }
    }

    private static void Join(DepthSpot front, DepthSpot back)
    {
        front.Behind.Add(back);
        back.InFront.Add(front);
    }

    /// <summary>Three things or more can each hide the next one, all round. The one with the fewest in front comes first then.</summary>
    private DepthSpot BreakCircle()
    {
        if (!_hasToldOfCircle) Log.TraceError(FarmLogTag.Meta, "IsoSorter.BakeSortingOrders: can't find next IsoObject");
        _hasToldOfCircle = true;
        DepthSpot first = _spots.Where(static spot => spot.Waiting > 0).MinBy(static spot => (spot.Waiting, spot.Rank))!;
        first.Waiting = 0;
        return first;
    }
}
