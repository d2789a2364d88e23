/*
 * Follows couriers, customers and cafe guests from the door they leave to the moment they are
 * gone. Buildings are placed around the main road at y = 0, and somebody is awaited; then time
 * runs through Live, or through Tick on one person where exact distances matter. At the end the
 * tests look at both sides, the person and the buildings, because places reserved or couriers
 * counted for somebody who is gone would block a building. An empty log is part of the result in
 * nearly all of them.
 */
using System.Numerics;

namespace Tillory.Tests.Meta;

/// <summary>The town's people on their ways. They walk one cell a second.</summary>
public sealed class PeopleTests : TownTest
{
    /// <summary>
    /// Fails unless exactly one person is out. It is looked up on each use, so it also finds the
    /// person after the town was reopened.
    /// </summary>
    private static RuntimeMetaActiveCharacterState Somebody => Assert.Single(Grid.ActiveCharacterStates).Value;

    [Fact]
    public void A_courier_walks_from_door_to_door_and_back()
    {
        OpenTown();
        Build("Field", 0, -2);
        Build("Mill", 8, -1);
        RuntimeMetaActiveCharacterState courier = WaitForSomebody();
        Assert.Equal([new GridCoords(1, 0), new GridCoords(8, 0)], [courier.Path![0], courier.Path[^1]]);

        courier.Tick(0);
        Vector2 start = courier.CurPos;
        // 0.2 + 2.6 seconds make 2.8 cells, and the second tick crosses several cells at once. No
        // part of a step may be lost at a cell's border.
        courier.Tick(0.2f);
        courier.Tick(2.6f);
        Assert.Equal(start.X + 2.8f, courier.CurPos.X, 0.001f);
        Assert.Equal((GridCoords)new((int)courier.CurPos.X, 0), courier.CurCoords);

        // Whoever arrives goes on with the rest of the step.
        courier.Tick(8 - courier.CurPos.X + 0.5f);
        // The mill's door is at x = 8. The half second left over after the arrival already leads
        // back, to 7.5, with empty hands.
        Assert.Equal((true, "", 7.5f), (courier.IsReturning, courier.TransferResourceType, MathF.Round(courier.CurPos.X, 3)));
        Assert.Equal(1, Mill.InputInternalStorages["Wheat"].ResourceAmount);
        bool isHome = false;
        courier.OnDestroyed.Subscribe(this, () => isHome = true);
        // From 7.5 back to the first cell at x = 1 takes 6.5 seconds, so 7 are enough. The
        // subscription comes first because the courier is destroyed within this tick.
        courier.Tick(7);
        Assert.Equal((true, 0, 0), (isHome, Field.CouriersOut, Grid.ActiveCharacterStates.Count));
        Assert.Empty(Log.Records);
    }

    [Fact]
    public void Without_anybody_to_go_to_a_courier_waits_at_the_door()
    {
        OpenTown();
        Build("Field", 0, -2);
        RuntimeMetaActiveCharacterState courier = WaitForSomebody();
        Live(5);
        // The courier has left with the wheat and stands on a connected road, though there is no
        // destination yet.
        Assert.Equal((true, "Wheat", true), (courier.IsWaitingForOrder, courier.TransferResourceType, Grid.IsConnectedRoad(courier.CurCoords)));
        Assert.Equal(courier.CurCoords + new GridCoords(0, 1), courier.NextCoords);
        Build("Mill", 8, -1);
        Live(0.2f);
        // The same courier is sent on as soon as there is a mill; nobody has to go home first.
        Assert.Equal((true, Mill.Id), (courier.IsTransferring, courier.DestinationId));
    }

    [Fact]
    public void A_customer_queues_and_brings_home_what_is_wanted()
    {
        OpenTown();
        Build("House", 1, 1);
        Build("Market", 6, 1);
        RuntimeMetaActiveCharacterState customer = WaitForSomebody();
        Until(() => customer is { IsWaitingInQueue: true, IsMoving: false });
        Assert.Equal((1, Market.Id), (Market.QueueLogic.CurQueueSize, customer.ProviderId));
        Market.Put("Bread", 1);
        Live(0.2f);
        Assert.Equal((true, "Bread", 0, 2), (customer.IsReturning, customer.TransferResourceType, Market.QueueLogic.CurQueueSize, Market.OrderLogic.StoredCoins));
        bool isHappy = false;
        // An empty wish means that the house has got what it wanted. The flag is only ever set, so
        // a new wish that follows at once cannot clear it.
        House.OnRequestedResourceTypeChanged.Subscribe(this, wish => isHappy |= wish.Length == 0);
        Until(() => customer.IsNotInitialized);
        Assert.True(isHappy);
        Assert.Empty(Log.Records);
    }

    [Fact]
    public void A_guest_of_the_cafe_stays_as_long_as_they_wanted_also_when_the_game_is_closed_meanwhile()
    {
        EmbedTown(wishes: "<resource name='Toast' order_weight='1'/>");
        OpenTown();
        Build("House", 1, 1);
        Build("Cafe", 6, 1);
        Cafe.ProductionLineStates[0].OutputInternalStorage.Put("Toast", 1);
        string id = WaitForSomebody().Id;
        Until(() => Somebody.IsBeingInCafe);
        // 3 seconds before the closing and 1.8 after it make 4.8, and the guest is still there; at
        // 5.2 the guest has left. Starting the stay anew on loading would fail the last check,
        // ending it on loading the first.
        Live(3);
        ReopenTown();
        Live(1.8f);
        Assert.True(Somebody.IsBeingInCafe);
        Live(0.4f);
        Assert.Equal((id, true, "Toast"), (Somebody.Id, Somebody.IsReturning, Somebody.TransferResourceType));
        Assert.True(Cafe.CafeLogic!.HasEmptyPlaces);
        Assert.Empty(Log.Records);
    }

    /// <summary>A neighbour has brought it home before this one was served.</summary>
    [Fact]
    public void Whoever_has_nothing_to_buy_any_more_leaves_the_queue()
    {
        // Two customers go out for one wish. With a minute until the next wish, nobody sets out
        // again during the ten seconds below, which would spoil the zeros.
        EmbedTown(SmallTown.Replace("quest_generate_time='10s'", "quest_generate_time='60s'").Replace("category='House' couriers='1'", "category='House' couriers='2'"));
        OpenTown();
        Build("House", 1, 1);
        Build("Market", 6, 1);
        Until(() => Market.QueueLogic.CurQueueSize == 2);
        // One loaf serves one of the two. The other has to leave unserved once the wish is
        // fulfilled at home.
        Market.Put("Bread", 1);
        Until(() => House.IsCurQuestCompleted);
        Live(10);
        Assert.Equal((0, 0, 0), (Market.QueueLogic.CurQueueSize, House.CouriersOut, Grid.ActiveCharacterStates.Count));
        Assert.Empty(Log.Records);
    }

    /// <summary>A courier is on the main road, between a field and a mill that both stand at side roads.</summary>
    [Theory]
    [InlineData("the field is lifted", "mill")]
    [InlineData("the mill is lifted", "field")]
    [InlineData("the road to the mill is gone", "field")]
    [InlineData("the road to the field is gone", "mill")]
    public void When_the_town_changes_the_goods_still_get_somewhere(string change, string end)
    {
        OpenTown();
        BuildRoad((0, -1), (0, -2), (8, -1), (8, -2));
        Build("Field", 0, -4);
        Build("Mill", 8, -3);
        RuntimeMetaActiveCharacterState courier = WaitForSomebody();
        // Halfway between the side roads at x = 0 and x = 8, so that both ends are still possible.
        Until(() => courier.CurCoords.X == 4);
        switch (change)
        {
            case "the field is lifted":
                Grid.OnPlacedObjectSelected(Field);
                break;
            case "the mill is lifted":
                Grid.OnPlacedObjectSelected(Mill);
                break;
            default:
                // Only the two changes to a road get here, and the text tells which side road is
                // cut, right beside the main road. A misspelt change would end up here too.
                var cell = new GridCoords(change.Contains("mill") ? 8 : 0, -1);
                Grid.RemovePlacedRoads([Grid.GetPlacedRoadState(cell)!.Id]);
                break;
        }
        Until(() => courier.IsNotInitialized);
        // The mill begins at once.
        Assert.Equal(end == "mill", Mill.TotalOutputResourceAmount > 0);
        // Also where the wheat went back to the field, the place kept for it in the mill must be
        // free again.
        Assert.Equal(0, Mill.InputInternalStorages["Wheat"].ReservedAmount);
        Assert.Empty(Log.Records);
    }

    [Fact]
    public void Where_the_road_is_taken_away_nobody_stands()
    {
        OpenTown();
        BuildRoad((6, 1), (6, 2), (6, 3));
        Build("House", 1, 1);
        Build("Market", 6, 4);
        RuntimeMetaActiveCharacterState customer = WaitForSomebody();
        Until(() => customer is { IsWaitingInQueue: true, IsMoving: false });
        Grid.RemovePlacedRoads([Grid.GetPlacedRoadState(customer.CurCoords)!.Id]);
        // No time passes after the removal: the customer is gone at once, and the house counts
        // them as back.
        Assert.Equal((0, 0), (Grid.ActiveCharacterStates.Count, House.CouriersOut));
        Assert.Empty(Log.Records);
    }

    private RuntimeMetaActiveCharacterState WaitForSomebody()
    {
        Until(static () => Grid.ActiveCharacterStates.Count > 0);
        return Somebody;
    }

    /// <summary>
    /// Lets up to 200 seconds of the game pass in steps of 0.1. The condition is tested before each
    /// step, so one that holds already costs no time. It is asked once more at the end and should
    /// therefore change nothing.
    /// </summary>
    private void Until(Func<bool> condition)
    {
        for (int i = 0; i < 2000 && !condition(); i++) Live(0.1f);
        Assert.True(condition());
    }
}
