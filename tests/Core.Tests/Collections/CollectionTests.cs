/*
 * Covers the list and dictionary helpers where an index, element or key is missing; xUnit makes a
 * new instance per case, so changes to the list don't carry over.
 */
namespace Tillory.Tests.Collections;

public sealed class CollectionTests
{
    private readonly List<int> _list = [10, 20, 30];

    [Theory]
    [InlineData(-5, 99, 10)]
    [InlineData(1, 20, 20)]
    [InlineData(3, 99, 30)]
    public void An_index_outside_a_list_gives_the_default_or_the_nearest_element(int index, int orElse, int clamped) =>
        Assert.Equal((orElse, clamped), (_list.GetAtOrElse(index, 99), _list.FindByClampIndex(index)));

    [Fact]
    public void A_replaced_element_keeps_its_place()
    {
        _list.AddOrReplace(element => element == 20, 21);
        // Nothing equals 99, so 40 is appended and the list grows to four.
        _list.AddOrReplace(element => element == 99, 40);

        Assert.Equal([10, 21, 30, 40], _list);
    }

    [Fact]
    public void Counts_start_at_zero_and_values_are_made_once()
    {
        var counts = new Dictionary<string, int>();
        counts.Increment("eggs", 3);
        counts.Increment("eggs", 2);

        Assert.Equal(5, counts.GetOrCreate("eggs", () => 0));
        // The made 7 is stored, as the next read shows.
        Assert.Equal(7, counts.GetOrCreate("milk", () => 7));
        Assert.Equal(7, counts["milk"]);
    }
}
