/*
 * Checks how a market or cafe stores its coins, earns more while nobody plays, and pays them out.
 * Each test opens a built town, changes the stored coins through OrderLogic, and then sells,
 * ticks, reopens or removes the building. Coins for time away depend on the speed measured before,
 * so a sale must be followed by a tick and a save before the clock is moved.
 */
namespace Tillory.Tests.Meta;

/// <summary>The coins of a market: two for each customer, up to a hundred.</summary>
public sealed class OrderTests : TownTest
{
    [Fact]
    public void Coins_gather_until_there_is_no_room()
    {
        OpenBuiltTown();
        var amounts = new List<int>();
        int refused = 0;
        Market.OrderLogic.OnStoredCoinsChanged.Subscribe(this, amounts.Add);
        Market.OrderLogic.OnStoreAboveMaxCoinsAttempt.Subscribe(this, () => refused++);
        Market.OrderLogic.CheatAddStoredCoins(99);
        // 99 + 2 is cut to 100 and still reported as a change. The next customer finds no room at
        // all, so that one is reported as refused and not as a change.
        Market.OrderLogic.OnOrderCompleted();
        Market.OrderLogic.OnOrderCompleted();
        Assert.Equal([99, 100], amounts);
        Assert.Equal(1, refused);
    }

    /// <summary>Whoever has earned more before keeps it.</summary>
    [Fact]
    public void Less_room_takes_no_coins_away()
    {
        OpenBuiltTown();
        Market.OrderLogic.CheatAddStoredCoins(80);
        GameState.Instance.Save();
        EmbedTown(SmallTown.Replace("stored_coins_max='100'", "stored_coins_max='50'"));
        ReopenTown();
        // Cutting to the new room would leave 50, and adding the sale would make 82. Neither may
        // happen.
        Market.OrderLogic.OnOrderCompleted();
        Assert.Equal(80, Market.OrderLogic.StoredCoins);
    }

    /// <param name="sold">In the last minute before the game is closed.</param>
    [Theory]
    [InlineData(0, 1, 0, 12)]
    [InlineData(0, 4, 20, 70)]
    [InlineData(0, 9, 20, 100)]
    [InlineData(1, 1, 0, 62)]
    [InlineData(15, 1, 0, 100)]
    [InlineData(1, -1, 20, 22)]
    public void Coins_come_in_while_the_game_is_closed(int sold, int hours, int stored, int expected)
    {
        OpenBuiltTown();
        Market.OrderLogic.CheatAddStoredCoins(stored);
        for (int i = 0; i < sold; i++) Market.OrderLogic.OnOrderCompleted();
        // This fills the interval of one minute, so the sales become the speed that is saved. One
        // customer makes 2 coins a minute, and an hour away then brings 60. Without sales 12.5
        // come in an hour, in whole coins: 12 after one hour, 50 after four. A clock that was set
        // back brings nothing.
        Market.OrderLogic.Tick(60);
        GameState.Instance.Save();
        Clock.Now += TimeSpan.FromHours(hours);
        OpenTown();
        Assert.Equal(expected, Market.OrderLogic.StoredCoins);
        // Loading once more must not pay for the same absence again.
        Market.PostLoad();
        Assert.Equal(expected, Market.OrderLogic.StoredCoins);
    }

    [Fact]
    public void Coins_come_in_while_the_game_is_minimised_or_the_machine_sleeps()
    {
        OpenBuiltTown();
        // Taken once, before the clock is replaced, so both steps see the same moment. The first
        // finds four hours gone, worth 50; if the second counted them too, there would be 100.
        double later = Time.Real + TimeSpan.FromHours(4).TotalSeconds;
        Time.RealClock = () => later;
        Step();
        Step();
        Assert.Equal(50, Market.OrderLogic.StoredCoins);
    }

    [Fact]
    public void Without_a_time_to_measure_nobody_knows_how_fast_coins_come_in()
    {
        EmbedTown(SmallTown.Replace("coins_calc_interval='1m'", "coins_calc_interval='0s'"));
        OpenBuiltTown();
        Market.OrderLogic.OnOrderCompleted();
        // The 2 coins would have to be divided by zero seconds; the speed has to be 0 instead.
        Market.OrderLogic.Tick(1);
        Assert.Equal(0, Market.OrderLogic.GetState().AverageCoinsAcquireSpeed);
    }

    /// <summary>Whenever the game ends, the coins are in the purse or in the market, never in both.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void Collected_coins_are_in_the_purse_only(bool isEdited, bool isPutAway)
    {
        OpenBuiltTown();
        int soft = GameState.Instance.BalanceController.Soft;
        Market.OrderLogic.CheatAddStoredCoins(40);
        if (isEdited) Grid.OnPlacedObjectSelected(Mill);
        if (isPutAway) Grid.RemovePlaced(Market);
        else Market.OrderLogic.ApplyStoredCoins();
        OpenTown();
        // Market is looked up again after the reopening and must be empty, also where it was put
        // away before.
        Assert.Equal((soft + 40, 0, 40), (GameState.Instance.BalanceController.Soft, Market.OrderLogic.StoredCoins, Town.TotalOrderSoftReceived));
    }

    [Fact]
    public void A_cafe_that_is_put_away_pays_out_its_coins_too()
    {
        OpenBuiltTown();
        int soft = GameState.Instance.BalanceController.Soft;
        Cafe.OrderLogic!.CheatAddStoredCoins(40);
        Grid.RemovePlaced(Cafe);
        Assert.Equal(soft + 40, GameState.Instance.BalanceController.Soft);
    }
}
