/*
 * Checks how a workshop turns time and ingredients into products, and what becomes of its stock
 * when it is lifted, saved or given new configs. Without couriers nothing is brought or fetched,
 * so amounts change just through production and through what a test puts in or takes out. The last
 * but one test needs a courier and embeds the usual town instead. In SmallTown a product takes two
 * seconds and a line holds three.
 */
namespace Tillory.Tests.Meta;

/// <summary>What workshops make while nobody carries anything.</summary>
public sealed class WorkshopTests : TownTest
{
    private static readonly string TownWithoutCouriers = SmallTown.Replace("couriers='1'", "couriers='0'");

    public WorkshopTests() => EmbedTown(TownWithoutCouriers);

    [Fact]
    public void Time_left_over_counts_for_the_next_product()
    {
        OpenBuiltTown();
        RuntimeMetaFactoryProductionLineState line = Field.ProductionLineStates[0];
        // The tick that starts a product adds nothing to its timer, however long it is, so nine
        // seconds leave it at 0.
        line.ProductionTick(9);
        Assert.Equal((true, 0f, 0), (line.IsProducing, line.ProductionTimer, Field.TotalRealOutputResourceAmount));
        line.ProductionTick(2.5f);
        // Of 2.5 seconds two finish the first product and 0.5 go to the next.
        Assert.Equal((true, 0.5f, 1), (line.IsProducing, line.ProductionTimer, Field.TotalRealOutputResourceAmount));
        line.ProductionTick(1.5f);
        // 0.5 and 1.5 finish the second. TotalOutputResourceAmount is one higher because it counts
        // the product in work as well.
        Assert.Equal((2, 3), (Field.TotalRealOutputResourceAmount, Field.TotalOutputResourceAmount));
        line.ProductionTick(2.5f);
        // The third fills the line, so it stops and the time left over is dropped instead of being
        // kept.
        Assert.Equal((false, 0f, 3), (line.IsProducing, line.ProductionTimer, Field.TotalRealOutputResourceAmount));
        line.OutputInternalStorage.Take("Wheat", 1);
        line.ProductionTick(1);
        // One product taken out makes room, and the next tick starts the line again.
        Assert.True(line.IsProducing);
    }

    [Fact]
    public void A_product_takes_one_of_each_ingredient()
    {
        EmbedTown(TownWithoutCouriers.Replace("<ingredient name='Wheat'", "<ingredient name='Salt' input_max='3'/><ingredient name='Wheat'"));
        OpenBuiltTown();
        Mill.Put("Wheat", 2);
        Live(3);
        // Without salt nothing starts, and the wheat stays untouched.
        Assert.Equal((0, 2), (Mill.TotalOutputResourceAmount, InMill("Wheat")));
        Mill.Put("Salt", 1);
        Live(5);
        // One flour used one wheat and the single salt. The second wheat has to wait for more
        // salt.
        Assert.Equal((1, 1, 0), (Mill.TotalOutputResourceAmount, InMill("Wheat"), InMill("Salt")));
        Assert.Empty(Log.Records);
        // Comes after the check for an empty log, because a refused resource writes a record.
        Mill.Put("Milk", 1);
        Assert.Equal("Can't put resource 'Milk' in factory 'Mill'", Assert.Single(Log.Records).Text);
    }

    [Fact]
    public void What_is_in_work_is_lost_when_a_workshop_is_lifted()
    {
        OpenBuiltTown();
        Mill.Put("Wheat", 2);
        Live(1);
        Grid.OnPlacedObjectSelected(Mill);
        // One of the two wheat was in work and isn't given back. The total falls to 0 as the
        // unfinished flour no longer counts.
        Assert.Equal((0, 1), (Mill.TotalOutputResourceAmount, InMill("Wheat")));
        Live(5);
        Assert.Equal(0, Mill.TotalOutputResourceAmount);
        Grid.OnPlacedObjectPlaced(Mill);
        Grid.FinishStateModifying();
        Live(3);
        // Back in its place, the mill makes one flour from the wheat that was left.
        Assert.Equal(1, Mill.TotalRealOutputResourceAmount);
    }

    [Fact]
    public void The_stock_is_there_in_the_next_game()
    {
        OpenBuiltTown();
        Mill.Put("Wheat", 3);
        Live(3);
        Market.Put("Bread", 4);
        ReopenTown();
        // Of three wheat one became flour, one is in work and one is left. The flour in work isn't
        // part of the real amount.
        Assert.Equal((1, 1), (Mill.TotalRealOutputResourceAmount, InMill("Wheat")));
        Assert.Equal(4, Market.TotalOutputResourceAmount);
    }

    [Theory]
    [InlineData("production_lines='3'", 3, 3)]
    [InlineData("production_lines='1'", 1, 1)]
    public void Lines_come_and_go_with_the_configs(string change, int lines, int room)
    {
        EmbedTown(TownWithoutCouriers.Replace("produce='Wheat'", "produce='Wheat' production_lines='2'"));
        OpenBuiltTown();
        Live(9);
        // Two lines with three wheat each.
        Assert.Equal(6, Field.TotalRealOutputResourceAmount);
        RefreshTown(TownWithoutCouriers.Replace("output_max_per_line='3'", "output_max_per_line='1'").Replace("produce='Wheat'", $"produce='Wheat' {change}"));
        // The new limit is one for each line. Going from two lines to three keeps one wheat in
        // each old line and adds an empty one, so 2 remain; going down to one line leaves 1.
        Assert.Equal((lines, Math.Min(2, lines)), (Field.ProductionLineStates.Count, Field.TotalRealOutputResourceAmount));
        Live(9);
        // Each line has had time to fill up to its limit of one.
        Assert.Equal(room, Field.TotalRealOutputResourceAmount);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_full_workshop_goes_on_with_another_product(bool isClosedMeanwhile)
    {
        OpenBuiltTown();
        Live(9);
        string changed = TownWithoutCouriers.Replace("produce='Wheat'", "produce='Rye'");
        // The product changes either under the living town or between two games. In the second
        // case the new config must be embedded before OpenTown, which is when it takes effect.
        if (!isClosedMeanwhile) RefreshTown(changed);
        else
        {
            GameState.Instance.Save();
            EmbedTown(changed);
            OpenTown();
        }
        // The three wheat are dropped rather than kept beside the rye. Otherwise the line would
        // stay full and never begin.
        Assert.Equal(0, Field.TotalRealOutputResourceAmount);
        Live(9);
        Assert.Equal(("Rye", 3), (Field.ProductionLineStates[0].OutputInternalStorage.ResourceType, Field.TotalRealOutputResourceAmount));
    }

    [Fact]
    public void Nobody_waits_on_with_what_is_not_made_any_more()
    {
        // Brings the couriers back that the constructor took away, since this test is about one
        // who waits with wheat.
        EmbedTown();
        OpenTown();
        Build("Field", 0, -2);
        Live(5);
        Assert.Equal("Wheat", Assert.Single(Grid.ActiveCharacterStates.Values).TransferResourceType);
        RefreshTown(SmallTown.Replace("produce='Wheat'", "produce='Rye'"));
        Live(5);
        // Still a single person: the one with wheat is gone and another stands there with rye.
        Assert.Equal("Rye", Assert.Single(Grid.ActiveCharacterStates.Values).TransferResourceType);
    }

    [Fact]
    public void A_production_without_a_time_makes_nothing()
    {
        EmbedTown(TownWithoutCouriers.Replace("produce='Wheat' time='2s'", "produce='Wheat'"));
        OpenBuiltTown();
        Live(3);
        Assert.Equal(0, Field.TotalOutputResourceAmount);
        // Three seconds are thirty frames, yet the message comes once.
        Assert.Equal("'Field' makes nothing: its production needs a time above 0", Assert.Single(Log.Records).Text);
    }

    /// <summary>
    /// Counts what lies in store. An ingredient leaves it as soon as work on a product begins.
    /// </summary>
    private static int InMill(string ingredient) => Mill.InputInternalStorages[ingredient].ResourceAmount;
}
