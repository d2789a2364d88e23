/*
 * Checks the line of road cells on which a market's customers stand, how it is led on when roads
 * change, and how places in it are counted. The constructor runs before each test and builds the
 * same town, so _queue and _moves start afresh. After ReopenTown the tests ask Market again,
 * because _queue still belongs to the town before.
 */
namespace Tillory.Tests.Meta;

/// <summary>Where customers queue, before anybody does.</summary>
public sealed class QueueTests : TownTest
{
    private readonly RuntimeMetaProviderQueueLogic _queue;
    private int _moves;

    /// <summary>A market in the north. A road leads straight down to the main road; two more branch off from it, to the west and to the east.</summary>
    public QueueTests()
    {
        OpenTown();
        BuildRoad((2, 1), (2, 2), (2, 3), (2, 4), (2, 5), (2, 6), (1, 4), (0, 4), (0, 3), (0, 2), (0, 1), (3, 2), (3, 1));
        Build("Market", 2, 7);
        _queue = Market.QueueLogic;
        // Subscribed after the market is built, so the first path is not counted as a move.
        _queue.OnQueuePathChanged.Subscribe(this, () => _moves++);
    }

    [Fact]
    public void The_queue_stands_on_the_road_to_the_first_cell_of_the_main_road()
    {
        string path = Path();
        Assert.Equal("(2,6) (2,5) (2,4) (2,3) (2,2) (2,1) (2,0) (1,0) (0,0)", path);
        RemoveRoad(2, 6);
        Assert.Equal(("", false), (Path(), _queue.IsQueueFull));
        BuildRoad((2, 6));
        Assert.Equal(path, Path());
        Assert.Empty(Log.Records);
    }

    [Fact]
    public void A_broken_queue_is_led_on_from_where_it_breaks()
    {
        // This cell belongs to the western road, which the queue does not use, so nothing moves.
        // It is put back because the last path needs it.
        RemoveRoad(0, 1);
        Assert.Equal(0, _moves);
        BuildRoad((0, 1));
        RemoveRoad(2, 1);
        // The western way would have 9 cells and this one has 11. The part before the gap stays
        // where it is, and only the rest is sought anew.
        Assert.Equal("(2,6) (2,5) (2,4) (2,3) (2,2) (3,2) (3,1) (3,0) (2,0) (1,0) (0,0)", Path());
        // The way round leads back through the queue.
        RemoveRoad(3, 1);
        Assert.Equal("(2,6) (2,5) (2,4) (1,4) (0,4) (0,3) (0,2) (0,1) (0,0)", Path());
        Assert.Equal(2, _moves);
    }

    [Fact]
    public void There_is_room_for_one_on_each_cell()
    {
        for (int i = 0; i < 3; i++) _queue.AddToQueue($"{i}");
        for (int i = 3; i < 8; i++) _queue.ReserveQueuePlace($"{i}");
        // 3 in the queue and 5 on their way fill 8 of the 9 cells. The ninth reservation closes
        // the market.
        Assert.True(Market.IsAcceptingCustomers);
        _queue.ReserveQueuePlace("8");
        Assert.False(Market.IsAcceptingCustomers);
        _queue.UnreserveQueuePlace("8");
        _queue.RemoveFromQueue("0");
        Assert.Equal([-1, 0, 1], ((string[])["0", "1", "2"]).Select(_queue.TryGetCustomerQueueIndex));
        Assert.True(Market.IsAcceptingCustomers);
        Assert.Empty(Log.Records);
        // Somebody who is in the queue, somebody who has a reservation and somebody who has none:
        // each call is logged and changes nothing.
        _queue.AddToQueue("1");
        _queue.ReserveQueuePlace("5");
        _queue.UnreserveQueuePlace("8");
        Assert.Equal((3, 2), (Log.Records.Count, _queue.CurQueueSize));
        ReopenTown();
        Assert.Equal(0, Market.QueueLogic.CurQueueSize);
    }

    [Fact]
    public void Seats_of_guests_who_are_gone_are_free()
    {
        Build("Cafe", 6, 1);
        foreach (string guest in (string[])["a", "b", "c"]) Cafe.CafeLogic!.AddCharacter(guest);
        Assert.Equal("Can't add character 'c' to this cafe – no empty places", Assert.Single(Log.Records).Text);
        Cafe.CafeLogic!.RemoveCharacter("a");
        // The place of the one who left becomes empty, and the other guest does not move up.
        Assert.Equal(["_None", "b"], Cafe.CafeLogic.PlaceStates);
        ReopenTown();
        Assert.Equal(["_None", "_None"], Cafe.CafeLogic!.PlaceStates);
    }

    private string Path() => string.Join(' ', _queue.GetQueuePath() ?? []);

    private static void RemoveRoad(int x, int y)
    {
        Grid.RemovePlacedRoads([Grid.GetPlacedRoadState(new GridCoords(x, y))!.Id]);
        Grid.FinishStateModifying();
    }
}
