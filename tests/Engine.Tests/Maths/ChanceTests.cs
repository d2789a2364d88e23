namespace Tillory.Engine.Tests.Maths;

public class ChanceTests
{
    [Fact]
    public void Every_number_of_the_range_comes_about_as_often_and_no_other()
    {
        var chance = new Chance(5);
        int[] counts = new int[6];
        for (int i = 0; i < 60_000; i++) counts[chance.Next(-2, 4) + 2]++;
        Assert.All(counts, count => Assert.InRange(count, 9_500, 10_500));
        Assert.Equal((7, 0), (chance.Next(7, 7), chance.Next(1)));
        Assert.Throws<ArgumentOutOfRangeException>(() => chance.Next(-1));
        float[] shares = [.. Enumerable.Range(0, 10_000).Select(_ => chance.Between(2, 4))];
        Assert.InRange(shares.Average(), 2.98f, 3.02f);
        Assert.InRange(shares.Min(), 2, 2.01f);
        Assert.InRange(shares.Max(), 3.99f, 4);
    }

    [Fact]
    public void Every_order_of_a_list_comes_about_as_often()
    {
        var chance = new Chance(5);
        var orders = new Dictionary<string, int>();
        for (int i = 0; i < 24_000; i++)
        {
            char[] letters = ['a', 'b', 'c', 'd'];
            chance.Shuffle(letters);
            orders[new string(letters)] = orders.GetValueOrDefault(new string(letters)) + 1;
        }
        Assert.Equal(24, orders.Count);
        Assert.All(orders.Values, static count => Assert.InRange(count, 850, 1150));
    }

    [Fact]
    public void A_saved_state_goes_on_where_it_was_saved()
    {
        var chance = new Chance(5);
        chance.Next(10);
        ulong saved = chance.State;
        int[] numbers = [.. Enumerable.Range(0, 20).Select(_ => chance.Next(1000))];
        var again = new Chance(0) { State = saved };
        Assert.Equal(numbers, Enumerable.Range(0, 20).Select(_ => again.Next(1000)));
        Assert.True(numbers.Distinct().Count() > 15);
    }
}
