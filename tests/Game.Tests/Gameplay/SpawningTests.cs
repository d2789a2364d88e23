namespace Tillory.Tests.Gameplay;

/// <summary>When customers come, what they want and how long a level lasts for them. Orders are bread and tea by turns.</summary>
public sealed class SpawningTests : KitchenTest
{
    private readonly List<string> _orders = [];

    /// <summary>Those who come for a lost level go on with the orders.</summary>
    [Fact]
    public void The_orders_begin_anew_after_the_last()
    {
        Begin("visitors='5' spawn='1s' wait='1s'");
        Step(.1f, 90);
        Assert.Equal("bread tea bread tea bread", string.Join(' ', _orders));
        Step(.1f, 30);
        Assert.Equal(["pre-lose None"], Windows.Opened);
        _orders.Clear();
        Level.FarmManager.TryUseLoseBooster(LevelLimitType.None, fromAdvertisement: false);
        Step(.1f, 90);
        Assert.Equal("tea bread tea", string.Join(' ', _orders));
        Assert.Equal(0, Level.VisitorsManager.VisitorsLeft);
    }

    [Fact]
    public void Whoever_finds_no_seat_comes_as_soon_as_there_is_one()
    {
        Begin("visitors='9' spawn='2s' wait='9h'", seats: 1);
        Step(.1f, 60);
        Assert.Equal("bread", string.Join(' ', _orders));
        Level.VisitorsManager.ActiveVisitors[0].TryApply(Dish("bread"), FarmerHandType.Left, Level.DishHelper);
        Step(.1f, 3);
        Assert.Equal("bread tea", string.Join(' ', _orders));
    }

    /// <summary>While somebody waits, the next one takes their time.</summary>
    [Theory]
    [InlineData(true, "bread tea")]
    [InlineData(false, "bread")]
    public void When_nobody_is_there_the_next_comes_sooner(bool isServed, string orders)
    {
        Begin("visitors='9' spawn='9s' quiet_spawn='2s' wait='9h'");
        Step(.1f, 95);
        if (isServed) Level.VisitorsManager.ActiveVisitors[0].TryApply(Dish("bread"), FarmerHandType.Left, Level.DishHelper);
        Step(.1f, 30);
        Assert.Equal(orders, string.Join(' ', _orders));
    }

    /// <summary>Nobody comes in the last three seconds, unless the player has paid for more time.</summary>
    [Fact]
    public void Shortly_before_the_end_nobody_comes_any_more()
    {
        Begin("timer='true' time='10s' spawn='1s' wait='500ms'");
        Step(.1f, 72);
        int before = _orders.Count;
        Step(.1f, 60);
        Assert.Equal((before, "pre-lose None"), (_orders.Count, string.Join(' ', Windows.Opened)));
        Level.FarmManager.TryUseLoseBooster(LevelLimitType.None, fromAdvertisement: false);
        Assert.Equal(7, Level.FarmManager.LevelTimeLeft);
        Step(.1f, 65);
        Assert.InRange(_orders.Count, before + 5, before + 7);
    }

    [Theory]
    [InlineData("visitors='3' spawn='1s' wait='9s'")]
    [InlineData("timer='true' time='2s' spawn='1s' wait='9s'")]
    public void A_level_to_which_nobody_comes_ends(string level)
    {
        Begin(level, orders: "");
        Step(.1f, 70);
        Assert.Equal(["pre-lose None"], Windows.Opened);
    }

    [Fact]
    public void Whoever_finds_no_way_is_there_and_gone_at_once()
    {
        Open("<level visitors='1' spawn='1s' wait='1s'><target type='Points' count='9'/><orders><order><food name='tea'/></order></orders></level>", seats: 1);
        Seats.VisitorPlaces[0].Paths[0].SpawnPoints[0] = Cell(500, 0);
        Step(.1f, 15);
        Assert.Single(Level.VisitorsManager.ActiveVisitors);
        Step(.1f, 50);
        Assert.Equal(["pre-lose None"], Windows.Opened);
    }

    /// <summary>The most impatient; of two who came together the one who wants more.</summary>
    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(.1f, 0, 0)]
    public void The_panic_button_calms_who_needs_it_most(float firstGone, float secondGone, int calmed)
    {
        Begin("visitors='9' spawn='9h' wait='9h'");
        Visitor[] visitors = [Seat("tea"), Seat("bread", "tea")];
        var told = new List<int>();
        for (int i = 0; i < 2; i++)
        {
            int index = i;
            visitors[i].OnPanicButtonUsed.Subscribe(this, () => told.Add(index));
        }
        visitors[0].SetTimerValueByMultiply(firstGone);
        visitors[1].SetTimerValueByMultiply(secondGone);
        Assert.True(Level.VisitorsManager.TryUsePanicButton());
        Assert.Equal([calmed], told);
    }

    /// <summary>Whether or not they have to walk first. Without a wish of their own they have the level's first.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whom_a_lesson_wants_is_as_impatient_as_it_says(bool isHereAlready)
    {
        Begin("visitors='2' spawn='9h' wait='10s'");
        Level.VisitorsManager.SpawnVisitorForTutorial(new LevelOrder(FarmVisitorType.Normal, []), new TutorialVisit(isHereAlready, .85f), placeIndex: 1);
        Visitor visitor = Seats.VisitorPlaces[1].Visitor!;
        Assert.Equal(("bread", .15f, 2), (string.Join(' ', _orders), MathF.Round(visitor.WaitTimer, 2), Level.VisitorsManager.VisitorsLeft));
    }

    [Fact]
    public void Customers_look_different_for_as_long_as_there_are_looks()
    {
        Open(seats: 4);
        Step();
        string[] looks = [.. Enumerable.Range(0, 8).Select(_ => Scenes.Find<VisitorsPoolProvider>()!.Get()!.VisitorId)];
        Assert.Equal(8, looks.Distinct().Count());
    }

    private void Begin(string level, int seats = 2, string orders = Orders)
    {
        Open($"<level {level}><target type='Points' count='999'/>{orders}</level>", seats);
        EventManager.Subscribe<VisitorSpawned>(this, spawned => _orders.Add(spawned.Visitor.Slots[0].FoodName));
        Step();
    }
}
