/*
 * Follows couriers and neighbours as they choose where to go, using the goods they carry, their
 * destination and their number. Each test builds just the places it needs, sometimes puts goods
 * straight into a store to skip production, and lets the town live for a few frames. Live(0.1f) is
 * a single frame, which is how the tests catch a choice as it is made.
 */
namespace Tillory.Tests.Meta;

/// <summary>Goods go from hand to hand.</summary>
public sealed class TradeTests : TownTest
{
    /// <summary>
    /// Evaluated anew at each use, so it shows the people of the present grid even after
    /// ReopenTown.
    /// </summary>
    private static IEnumerable<RuntimeMetaActiveCharacterState> People => Grid.ActiveCharacterStates.Values;

    [Fact]
    public void The_town_lives_on_its_own_bread()
    {
        OpenBuiltTown();
        Live(300);
        Assert.True(Market.OrderLogic.StoredCoins + Cafe.OrderLogic!.StoredCoins > 20);
        Assert.Empty(Log.Records);
    }

    [Fact]
    public void What_nobody_needs_waits_before_the_door_until_somebody_does()
    {
        OpenTown();
        Build("Field", 0, -2);
        Live(5);
        RuntimeMetaActiveCharacterState courier = Assert.Single(People);
        Assert.True(courier.IsWaitingForOrder);
        Assert.Equal(("Wheat", new GridCoords(1, 0)), (courier.TransferResourceType, courier.CurCoords));
        ReopenTown();
        Build("Mill", 5, -1);
        // One frame is enough for the waiting courier to get the new mill as its destination. The
        // equal Id shows that it is the same courier, carried over through the saved game.
        Live(0.1f);
        Assert.Equal((courier.Id, Mill.Id), (Assert.Single(People).Id, People.Single().DestinationId));
        Live(20);
        Assert.True(Mill.TotalOutputResourceAmount > 0);
        Assert.Empty(Log.Records);
    }

    /// <summary>The way counts more the more lies there already, of these goods or others.</summary>
    /// <param name="cheese">In the near market.</param>
    /// <param name="bread">Likewise.</param>
    [Theory]
    [InlineData(0, 0, 3)]
    [InlineData(4, 0, 8)]
    [InlineData(0, 4, 8)]
    public void Couriers_go_to_whoever_is_near_and_has_little(int cheese, int bread, int expected)
    {
        // Lets markets take cheese too, with room for five of each kind.
        EmbedTown(SmallTown.Replace("<resource name='Bread'", "<resource name='Cheese' storage_max='5'/><resource name='Bread'"));
        OpenTown();
        Build("Market", 3, 1);
        // The goods go in while the near market is the only one, so Market can't mean the far one.
        // With four of either kind there, the courier passes x = 3 and walks on to x = 8.
        if (cheese > 0) Market.Put("Cheese", cheese);
        if (bread > 0) Market.Put("Bread", bread);
        Build("Market", 8, 1);
        Build("Bakery", 0, -1);
        Bakery.ProductionLineStates[0].OutputInternalStorage.Put("Bread", 1);
        Live(.1f);
        Assert.Equal(expected, Grid.PlacedStates[Assert.Single(People).DestinationId].Coords.X);
    }

    [Fact]
    public void One_courier_sets_out_at_a_time()
    {
        OpenTown();
        Build("Mill", 5, -1);
        Build("Mill", 6, -1);
        for (int i = 0; i < 3; i++) Build("Field", i * 2, 1);
        // Wheat lies ready in all three fields from the first frame, so nothing but the rule of
        // one at a time can hold the second and third courier back.
        Grid.PlacedStates.Values.OfType<RuntimeMetaPlacedFactoryState>().Where(static factory => factory.Type == "Field").ToList()
            .ForEach(static field => field.ProductionLineStates[0].OutputInternalStorage.Put("Wheat", 1));
        for (int count = 1; count <= 3; count++)
        {
            Live(0.1f);
            Assert.Equal(count, People.Count());
        }
    }

    /// <summary>Its couriers vanish with it, and are all there when it stands again.</summary>
    [Fact]
    public void A_lifted_workshop_has_all_its_couriers()
    {
        OpenTown();
        Build("Field", 0, -2);
        Live(5);
        Grid.OnPlacedObjectSelected(Field);
        Assert.Empty(People);
        Grid.OnPlacedObjectPlaced(Field);
        Grid.FinishStateModifying();
        // Long enough for a field, which needs two seconds for its wheat, to make some again and
        // send a courier out.
        Live(5);
        Assert.Single(People);
        Assert.Empty(Log.Records);
    }

    [Fact]
    public void Neighbours_go_to_the_nearest_shop_that_has_room()
    {
        EmbedTown(SmallTown.Replace("type='House' category='House' couriers='1'", "type='House' category='House' couriers='3'"));
        OpenTown();
        Build("House", 3, 1);
        // At the end of the main road there is room for two.
        Build("Market", 0, 1);
        Build("Market", 7, 1);
        // Three frames, one for each of the three couriers of the house. The market at 0 is nearer
        // to the house at 3 than the one at 7, but the third person finds it full.
        Live(0.3f);
        Assert.Equal([0, 0, 7], People.Select(static person => Grid.PlacedStates[person.DestinationId].Coords.X).Order());
        Assert.Empty(Log.Records);
    }
}
