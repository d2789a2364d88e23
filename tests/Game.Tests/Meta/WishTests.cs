/*
 * Follows the wish of a house from its choice through its fulfilment to the next one. With no
 * couriers in the town, a wish stays open until a test calls FinishTransfer itself, so the tests
 * control when it comes true. They then move time with Live, or with Tick in Wish, and watch the
 * requested type and the progress towards the next wish.
 */
namespace Tillory.Tests.Meta;

/// <summary>What the people of a house want. Nobody goes shopping; there is time for a new wish every ten seconds.</summary>
public sealed class WishTests : TownTest
{
    private static readonly string TownOfHomebodies = SmallTown.Replace("couriers='1'", "couriers='0'");

    /// <summary>
    /// Runs after the base constructor has embedded SmallTown and replaces it. A test with wishes
    /// of its own embeds once more before it opens the town.
    /// </summary>
    public WishTests() => EmbedTown(TownOfHomebodies);

    [Fact]
    public void A_new_wish_comes_when_the_last_has_come_true_and_its_time_is_over()
    {
        OpenBuiltTown();
        var wishes = new List<string>();
        House.OnRequestedResourceTypeChanged.Subscribe(this, wishes.Add);
        Live(4);
        Assert.Equal("Bread", House.RequestedResourceType);
        House.FinishTransfer("Bread", 1);
        Live(5);
        Assert.Equal(["Bread", ""], wishes);
        // Four and five seconds make nine of ten: the time counts from when the wish came, not
        // from when it came true.
        Assert.Equal(0.9, House.GeneratingRequestProgress, 0.05);
        Live(12);
        // After 21 seconds the second wish has come, at about ten, and its own time has run out
        // too. It is still open, so no third one follows.
        Assert.Equal((3, false), (wishes.Count, House.IsGeneratingRequest));
        House.FinishTransfer("Bread", 1);
        Live(0.1f);
        // The time was over already, so one frame brings both changes: the old wish is cleared and
        // a new one takes its place.
        Assert.Equal((5, true), (wishes.Count, House.IsGeneratingRequest));
        Grid.OnPlacedObjectSelected(House);
        Assert.Equal((true, false), (House.IsCurQuestCompleted, House.IsGeneratingRequest));
    }

    /// <param name="away">Seconds between the games.</param>
    [Theory]
    [InlineData(3, true, 0.7)]
    [InlineData(20, false, 0)]
    [InlineData(-3000, true, 0)]
    public void A_wish_outlives_the_game(int away, bool isWaiting, double progress)
    {
        OpenBuiltTown();
        Live(4);
        GameState.Instance.Save();
        // Time away counts as well: 4 seconds played and 3 away make 0.7 of ten, while 20 away use
        // up the rest. With the clock 3000 seconds back, the progress is 0 and the house waits on.
        Clock.Now += TimeSpan.FromSeconds(away);
        OpenTown();
        Assert.Equal(("Bread", isWaiting), (House.RequestedResourceType, House.IsGeneratingRequest));
        Assert.Equal(progress, House.GeneratingRequestProgress, 0.05);
    }

    [Fact]
    public void Houses_want_what_the_town_makes_and_sells()
    {
        EmbedTown(TownOfHomebodies, wishes: """
            <resource name='Cake' order_weight='5'/><resource name='Toast' order_weight='1'/><resource name='Bread' order_weight='3'/>
            """);
        OpenBuiltTown();
        Dictionary<string, int> wishes = Wish(400);
        Assert.Equal(["Bread", "Toast"], wishes.Keys.Order());
        // Cake has the highest weight, but nobody makes it and it drops out. Weights of 3 and 1
        // then give bread about 300 of 400 wishes, and the range leaves 30 either way for chance.
        Assert.InRange(wishes["Bread"], 270, 330);

        Grid.RemovePlaced(Cafe);
        Grid.RemovePlaced(Market);
        Grid.FinishStateModifying();
        // With neither shop left nothing can be bought, so the choice falls back to the whole
        // list, cake included.
        Assert.Equal(3, Wish(400).Count);
        Assert.Empty(Log.Records);
    }

    /// <summary>Or the first houses of a town would wait for its last building.</summary>
    [Fact]
    public void A_house_gives_up_what_nobody_makes()
    {
        EmbedTown(TownOfHomebodies, wishes: "<resource name='Cake' order_weight='99'/><resource name='Bread' order_weight='1'/>");
        OpenTown();
        Build("House", 1, 1);
        Live(5);
        Assert.Equal("Cake", House.RequestedResourceType);
        Build("Bakery", 5, -1);
        Build("Market", 5, 1);
        Build("Field", 0, -2);
        Live(10);
        // There is still no flour for bread.
        Assert.Equal("Cake", House.RequestedResourceType);
        Build("Mill", 3, -1);
        Live(4);
        // The mill came after 15 seconds, so this is second 19, just before the next turn at 20.
        // The bread chain is complete, but the wish isn't changed until then.
        Assert.Equal("Cake", House.RequestedResourceType);
        Live(7);
        Assert.Equal("Bread", House.RequestedResourceType);
    }

    [Fact]
    public void A_house_keeps_its_wish_while_the_player_moves_the_market()
    {
        EmbedTown(TownOfHomebodies, wishes: "<resource name='Cake' order_weight='99'/><resource name='Bread' order_weight='1'/>");
        OpenBuiltTown();
        Live(12);
        Assert.Equal("Bread", House.RequestedResourceType);
        RuntimeMetaPlacedMarketState market = Market;
        Grid.StartStateModifying(this);
        Grid.OnPlacedObjectSelected(market);
        // Long enough to pass a turn with the market lifted. Were the wish drawn again from the
        // whole list, cake would win by 99 to 1.
        Live(15);
        Assert.Equal("Bread", House.RequestedResourceType);
        Grid.OnPlacedObjectPlaced(market);
        Grid.FinishStateModifying();
        Live(3);
        Assert.Equal("Bread", House.RequestedResourceType);
    }

    [Fact]
    public void Without_anything_to_want_a_house_tries_again_later()
    {
        EmbedTown(TownOfHomebodies, wishes: "");
        OpenBuiltTown();
        Live(9);
        // The house tries once at the start and again after ten seconds, so there is one record at
        // second 9 and a second at 11, not one for each frame.
        Assert.Equal("Unsupported scenario: totalWeight = '0', value = '0'", Assert.Single(Log.Records).Text);
        Live(2);
        Assert.Equal(2, Log.Records.Count);
    }

    private static Dictionary<string, int> Wish(int times)
    {
        var wishes = new Dictionary<string, int>();
        for (int i = 0; i < times; i++)
        {
            // Drops the present wish so that the tick draws a new one, which spares the ten
            // seconds between wishes. Returns how often each type was drawn; a type that never
            // came up has no key.
            House.TryResetProduction();
            House.Tick(1);
            wishes[House.RequestedResourceType] = wishes.GetValueOrDefault(House.RequestedResourceType) + 1;
        }
        return wishes;
    }
}
