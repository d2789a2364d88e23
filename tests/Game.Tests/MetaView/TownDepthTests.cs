namespace Tillory.Tests.MetaView;

public sealed class TownDepthTests : WorldTest
{
    private readonly List<Thing> _things = [];
    private readonly Chance _chance = new(1);

    public TownDepthTests()
    {
        foreach (IIsoObject item in IsoObjectsContainer.IsoObjects.ToArray()) IsoObjectsContainer.Unregister(item);
    }

    [Fact]
    public void Things_hide_what_is_behind_them()
    {
        Thing behind = Stand(1, 0), front = Stand(0, 0);
        IsoSorter sorter = Sorter();
        Assert.Equal((380, 31970), front.Orders);
        Assert.Equal((379, 31940), behind.Orders);

        // The one in front is carried to the other side.
        front.Cell = new GridCoords(2, 0);
        IsoObjectsContainer.OnStaticIsoObjectCoordsChanged();
        sorter.LateUpdate();
        Assert.True(behind.IsOver(front));

        IsoObjectsContainer.Unregister(behind);
        sorter.LateUpdate();
        Assert.Equal((380, 31970), front.Orders);
    }

    /// <summary>A house two cells wide and deep stands at 1, 1, with roads all round.</summary>
    [Theory]
    [InlineData("0,1", true)]
    [InlineData("2,0", true)]
    [InlineData("3,1", false)]
    [InlineData("1,3", false)]
    [InlineData("0,2 0,3", true)]
    [InlineData("2,3 3,3", false)]
    [InlineData("2,0 3,0", true)]
    public void People_pass_before_and_behind_a_house(string cells, bool isOverTheHouse)
    {
        GridCoords[] way = [.. cells.Split(' ').Select(static cell => cell.Split(',')).Select(static cell => new GridCoords(int.Parse(cell[0]), int.Parse(cell[1])))];
        Thing house = Stand(1, 1, width: 2, depth: 2, height: 3), walker = Stand(way[0].X, way[0].Y, isStatic: false);
        walker.Cells = new GridArea(way.Select(cell => cell - way[0]));
        Sorter(from x in Enumerable.Range(0, 4) from y in Enumerable.Range(0, 4) where x is 0 or 3 || y is 0 or 3 select new GridCoords(x, y));
        Assert.Equal(isOverTheHouse, walker.IsOver(house));
        Assert.Empty(Log.Records);
    }

    /// <summary>Three trees are two cells high. The second one hides the third, and whoever passes behind that one.</summary>
    [Theory]
    [InlineData(1, "False True True")]
    [InlineData(6, "True False False")]
    [InlineData(7, "True True True")]
    public void Trees_belong_to_the_ground_unless_somebody_passes_behind(int road, string areOnTheGround)
    {
        var order = new DepthOrder();
        DepthSpot[] trees = [.. new[] { 0, 3, 4 }.Select(i => order.Add(Cell(i), height: 2, reserve: 1, isStill: true))];
        order.Add(Cell(road), height: 1, reserve: 1);
        Assert.Equal(areOnTheGround, string.Join(' ', trees.Select(static tree => tree.HidesOnlyStill)));

        static GridBoundingBox Cell(int i) => new(new GridCoords(i, i), new GridCoords(i, i));
    }

    [Fact]
    public void Whoever_is_nearer_passes_before_others_on_the_same_cell()
    {
        Thing near = Stand(0, 0, isStatic: false), far = Stand(0, 0, isStatic: false);
        near.Nearness = -0.2f;
        far.Nearness = -0.6f;
        IsoSorter sorter = Sorter(new GridCoords(0, 0));
        Assert.True(near.IsOver(far));

        (near.Nearness, far.Nearness) = (far.Nearness, near.Nearness);
        sorter.LateUpdate();
        Assert.True(near.IsOver(far));
        sorter.Sort();
        sorter.LateUpdate();
        Assert.True(far.IsOver(near));
    }

    /// <summary>Things in the player's hand can lie across others.</summary>
    [Fact]
    public void Things_that_hide_each_other_in_a_circle_get_an_order_all_the_same()
    {
        Stand(3, 1, depth: 4);
        Stand(4, 2, width: 3);
        Stand(1, 3, width: 4);
        Stand(2, 4, depth: 4);
        IsoSorter sorter = Sorter();
        Assert.Equal([377, 378, 379, 380], _things.Select(static thing => thing.Orders.Position).Order());
        IsoObjectsContainer.OnStaticIsoObjectCoordsChanged();
        sorter.LateUpdate();
        Assert.Single(Log.Records);
    }

    /// <summary>However a town came about, it looks like one that was built at once.</summary>
    [Fact]
    public void The_order_does_not_depend_on_what_was_built_first()
    {
        IsoSorter sorter = Sorter();
        for (int i = 0; i < 300; i++)
        {
            if (i < 40) Stand(i % 7 * 4, i / 7 * 4, _chance.Next(1, 4), _chance.Next(1, 4), _chance.Next(1, 5));
            else if (_chance.Next(2) == 0) Swap(AnyThing(), AnyThing());
            else Replace(AnyThing());
            sorter.LateUpdate();
            if (i % 20 != 19) continue;
            (int, int)[] orders = [.. _things.Select(static thing => thing.Orders)];
            Sorter();
            Assert.Equal(orders, _things.Select(static thing => thing.Orders));
        }
        Assert.Empty(Log.Records);
    }

    [Fact]
    public void Nothing_of_an_old_town_stays_behind()
    {
        Stand(0, 0);
        IsoObjectsContainer.OnSceneLoad();
        IsoObjectsContainer.OnSceneLoad();
        Assert.Empty(IsoObjectsContainer.IsoObjects);
        Assert.Single(Log.Records);
    }

    private static IsoSorter Sorter(params IEnumerable<GridCoords> roads)
    {
        var sorter = new IsoSorter();
        sorter.AddHighway(roads);
        sorter.LateUpdate();
        return sorter;
    }

    private static void Swap(Thing one, Thing other)
    {
        (one.Cell, other.Cell) = (other.Cell, one.Cell);
        IsoObjectsContainer.OnStaticIsoObjectCoordsChanged();
    }

    private static void Replace(Thing thing)
    {
        IsoObjectsContainer.Unregister(thing);
        IsoObjectsContainer.Register(thing);
    }

    private Thing AnyThing() => _things[_chance.Next(_things.Count)];

    private Thing Stand(int x, int y, int width = 1, int depth = 1, int height = 1, bool isStatic = true)
    {
        Assert.True(GridArea.TryParse($"{width} {depth}", out GridArea? area));
        var thing = new Thing(isStatic, height) { Cell = new GridCoords(x, y), Cells = area };
        _things.Add(thing);
        IsoObjectsContainer.Register(thing);
        return thing;
    }

    private sealed class Thing(bool isStatic, int height) : IIsoObject
    {
        public GridCoords Cell { get; set; }
        public required GridArea Cells { get; set; }
        public bool IsStatic => isStatic;
        public int Height => height;
        public int GraphicsSortingOrderReserve => 30;
        public GridBoundingBox Area => Cells.BoundingBox + Cell;
        public float Nearness { get; set; }
        public (int Position, int Graphics) Orders { get; private set; }

        public bool IsOver(Thing other) => Orders.Position > other.Orders.Position;

        public void IsoSort(int positionSortingOrder, int graphicsSortingOrder) => Orders = (positionSortingOrder, graphicsSortingOrder);
    }
}
