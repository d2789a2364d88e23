namespace Tillory.Common.Meta;

/// <summary>The room that something takes in the town, and who hides it.</summary>
internal sealed class DepthSpot(GridBoundingBox area, int height, int reserve, int number)
{
    public GridBoundingBox Area { get; } = area;
    public int Height { get; } = height;

    /// <inheritdoc cref="IIsoObject.GraphicsSortingOrderReserve"/>
    public int Reserve { get; } = reserve;

    /// <summary>It always looks the same, and takes one cell.</summary>
    public bool IsStill { get; init; }

    /// <summary>All that it hides is still. No circle of things that hide each other is, as it takes larger ones.</summary>
    public bool HidesOnlyStill => Behind.TrueForAll(static spot => spot is { IsStill: true, HidesOnlyStill: true });

    public List<DepthSpot> InFront { get; } = [];
    public List<DepthSpot> Behind { get; } = [];

    /// <summary>How many of those in front have no order yet. At most 0 for what has one itself, or can have it now.</summary>
    public int Waiting { get; set; }

    /// <summary>0 for the frontmost, then downwards.</summary>
    public int PositionOrder { get; set; }

    public int GraphicsOrder { get; set; }

    /// <summary>Decides between spots that do not hide each other: the nearest comes first, so that no order depends on who was built first.</summary>
    public (int Distance, int X, int Number) Rank { get; } = (area.Bottom.X + area.Bottom.Y, area.Bottom.X, number);

    /// <summary>Above 0 when this one hides the other, below 0 when the other hides it, 0 when they don't meet on the screen.</summary>
    public int CompareTo(DepthSpot other)
    {
        if (!Meets(other)) return 0;
        GridCoords near = Area.Bottom, far = Area.Top, otherNear = other.Area.Bottom, otherFar = other.Area.Top;
        if (near.X > otherFar.X) return -1;
        if (otherNear.X > far.X) return 1;
        if (near.Y > otherFar.Y) return -1;
        return otherNear.Y > far.Y ? 1 : 0;
    }

    private bool Meets(DepthSpot other) => Reaches(other) && other.Reaches(this) && LeftOf(Area) < RightOf(other.Area) && LeftOf(other.Area) < RightOf(Area);

    /// <summary>Something so high hides what lies as many cells further back.</summary>
    private bool Reaches(DepthSpot other) => other.Area.Bottom.X <= Area.Top.X + Height && other.Area.Bottom.Y <= Area.Top.Y + Height;

    // On the screen, in halves of a cell's width.
    private static int LeftOf(GridBoundingBox area) => area.Bottom.X - area.Top.Y - 1;

    private static int RightOf(GridBoundingBox area) => area.Top.X - area.Bottom.Y + 1;
}
