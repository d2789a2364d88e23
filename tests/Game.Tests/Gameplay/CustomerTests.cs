/*
 * Seats customers in a level and checks what they accept, what they pay and how their patience
 * runs out or is renewed. Begin opens a level whose own customers are hours away, Seat brings one
 * with the given orders, TryApply hands over a dish and Step lets time pass. WaitTimer is the
 * share of patience left, from 1 down to 0. Results are read from the customer, from the points in
 * FarmManager and from events, which have to be subscribed to before the deed.
 */
using System.Numerics;

namespace Tillory.Tests.Gameplay;

/// <summary>
/// What customers take, pay and like, and when they have had enough. They have ten seconds and get a quarter of them back with each dish but the last.
/// </summary>
public sealed class CustomerTests : KitchenTest
{
    /// <summary>
    /// Like the level that Begin opens by default, but with the limit that makes a lost customer a
    /// reason to lose.
    /// </summary>
    private const string NoLoseCustomer = $"<level timer='true' time='9h' spawn='9h' wait='10s'><target type='Points' count='9'/><limits><limit value='NoLoseCustomer'/></limits>{Orders}</level>";

    /// <summary>A tea costs 10. Half of that at most is given on top, and nothing once half of the patience is gone.</summary>
    [Theory]
    [InlineData(0, 5, 4)]
    [InlineData(.24f, 3, 4)]
    [InlineData(.26f, 2, 3)]
    [InlineData(.4f, 1, 3)]
    [InlineData(.5f, 1, 2)]
    [InlineData(.51f, 0, 2)]
    [InlineData(.99f, 0, 1)]
    public void The_sooner_the_better_they_pay_and_like_it(float goneShare, int tips, int likes)
    {
        Begin();
        Visitor visitor = Seat("tea");
        // The expected tips follow 5 * (1 - 2 * goneShare), rounded: .24 gives 2.6 and so 3, .26
        // gives 2.4 and so 2. At exactly .5 one coin is still given. The likes drop at each
        // quarter.
        visitor.SetTimerValueByMultiply(goneShare);
        Assert.Equal(likes, visitor.Likes);
        // Starts at -1, so that an event that never came differs from tips of 0.
        int paidTips = -1;
        EventManager.Subscribe<FoodApplied>(this, food => paidTips = food.Tips);
        Assert.True(visitor.TryApply(Dish("tea"), FarmerHandType.Left, Level.DishHelper));
        Assert.Equal((tips, 10 + tips, Visitor.State.Happy), (paidTips, Level.FarmManager.TotalPoints, visitor.CurState));
    }

    /// <summary>
    /// The foods have to match in state and in order: a sandwich with tomato before cheese is
    /// refused. Bread with tomato is no dish that has a name, so even _Any does not take it.
    /// </summary>
    [Theory]
    [InlineData("tea", "tea", true)]
    [InlineData("tea", "raw tea", false)]
    [InlineData("tea", "burnt tea", false)]
    [InlineData("bread", "bread+cheese", false)]
    [InlineData("toast", "bread+cheese", true)]
    [InlineData("toast", "bread", false)]
    [InlineData("sandwich", "bread+cheese+tomato", true)]
    [InlineData("sandwich", "bread+tomato+cheese", false)]
    [InlineData("_Any", "tomato", true)]
    [InlineData("_Any", "bread+cheese", true)]
    [InlineData("_Any", "bread+tomato", false)]
    public void They_take_just_what_they_ordered(string order, string dish, bool isTaken)
    {
        Begin();
        Assert.Equal(isTaken, Seat(order).TryApply(Dish(dish), FarmerHandType.Left, Level.DishHelper));
    }

    [Fact]
    public void The_fourth_wish_comes_when_another_is_fulfilled()
    {
        Begin();
        Visitor visitor = Seat("tea", "bread", "cheese", "tomato");
        Assert.Equal(4, visitor.ActiveOrdersCount);
        Step(.1f, 50);
        visitor.TryApply(Dish("bread"), FarmerHandType.Left, Level.DishHelper);
        // Only three wishes are shown at once, and tomato moves into the place of bread. Five of
        // ten seconds are gone, and the dish gives a quarter back: .5 + .25 = .75.
        Assert.Equal(("tea tomato cheese", .75f), (string.Join(' ', visitor.Slots.Select(static slot => slot.FoodName)), MathF.Round(visitor.WaitTimer, 2)));
        foreach (string food in (string[])["tomato", "tea"]) visitor.TryApply(Dish(food), FarmerHandType.Left, Level.DishHelper);
        Assert.Equal((1, 17), (visitor.ActiveOrdersCount, Level.FarmManager.TotalPoints));
        visitor.TryApply(Dish("cheese"), FarmerHandType.Left, Level.DishHelper);
        // The tips come with the last dish. The dishes before it brought patience back to 1, so
        // half of the full price of 20 is added.
        Assert.Equal((20 + 10, true), (Level.FarmManager.TotalPoints, visitor.IsLeaving));
    }

    [Fact]
    public void Whoever_waits_too_long_gets_angry_and_goes()
    {
        Begin();
        Visitor visitor = Seat("tea");
        var states = new List<Visitor.State>();
        visitor.OnStateChanged.Subscribe(this, states.Add);
        (bool, string)? left = null;
        EventManager.Subscribe<VisitorLeft>(this, gone => left = (gone.Satisfied, gone.Visitor.Slots[0].FoodName));
        // 7.4 seconds, just short of three quarters of the patience, must not show anger yet.
        Step(.1f, 74);
        Assert.Equal(Visitor.State.Waiting, visitor.CurState);
        Step(.1f, 30);
        // The list was subscribed after seating, so it begins with the first change away from
        // Waiting.
        Assert.Equal([Visitor.State.Angry, Visitor.State.FinalAngry, Visitor.State.Walking], states);
        Assert.Equal(((false, "tea"), false), (left, Seats.HasActiveVisitors));
    }

    /// <summary>Where nobody may be lost, a customer who has had enough stays until the player has decided.</summary>
    [Theory]
    [InlineData(true, Visitor.State.Waiting, 1)]
    [InlineData(false, Visitor.State.FinalAngry, 0)]
    public void A_second_chance_after_a_lost_customer_gives_everybody_new_patience(bool goesOn, Visitor.State state, float patience)
    {
        Begin(NoLoseCustomer);
        Visitor first = Seat("tea");
        // A lead of two seconds: at the check below the first has been there for 11 seconds and
        // the second for 9, so only the first has run out.
        Step(.1f, 20);
        Visitor second = Seat("tea");
        Step(.1f, 90);
        Assert.Equal((Visitor.State.LimitLossWaiting, 0f, "pre-lose NoLoseCustomer"),
            (first.CurState, first.WaitTimer, string.Join(' ', Windows.Opened)));
        if (goesOn) Level.FarmManager.TryUseLoseBooster(LevelLimitType.NoLoseCustomer, fromAdvertisement: false);
        else Level.FarmManager.LoseLevel(LevelLimitType.NoLoseCustomer, preemptively: false);
        Assert.Equal((state, patience, goesOn), (first.CurState, first.WaitTimer, first.IsActive));
        // The new patience also goes to a customer who had not run out.
        if (goesOn) Assert.Equal(1, second.WaitTimer);
    }

    [Fact]
    public void More_time_comes_with_new_patience()
    {
        // The level ends after 9 seconds, one second before the patience does, so the customer is
        // angry but still there when more time is granted.
        Open($"<level timer='true' time='9s' spawn='9h' wait='10s'><target type='Points' count='1'/>{Orders}</level>");
        Step();
        Visitor visitor = Seat("tea");
        Step(.1f, 91);
        Assert.Equal((Visitor.State.Angry, false), (visitor.CurState, Level.FarmManager.IsLevelActive));
        Level.FarmManager.TryUseLoseBooster(LevelLimitType.None, fromAdvertisement: false);
        Assert.Equal(1, visitor.WaitTimer);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_is_a_plain_picture_shows_their_feelings_too(bool isServed)
    {
        Begin();
        Visitor visitor = Seat("tea");
        // Switched off so that the picture is tested without Feelings at work.
        visitor.Node.Get<Feelings>()!.Enabled = false;
        Sprite normal = Picture();
        Sprite angry = Picture();
        Sprite happy = Picture();
        SpriteView view = visitor.Node.Add<SpriteView>();
        visitor.Node.Add(new VisitorStaticView { Visitor = visitor, VisitorSprite = view, Normal = normal, Angry = angry, Happy = happy });
        // The normal picture has to be there as soon as the view is added, before any step.
        Assert.Same(normal, view.Sprite);

        if (isServed) visitor.TryApply(Dish("tea"), FarmerHandType.Left, Level.DishHelper);
        else Step(.1f, 80);
        // The three pictures are made alike, so only their identity tells them apart.
        Assert.Same(isServed ? happy : angry, view.Sprite);
        Step(.1f, isServed ? 9 : 10);
        Assert.Equal(isServed ? Visitor.State.Happy : Visitor.State.Angry, visitor.CurState);
        // Served, he is still happy after .9 seconds and gone by 2.1. Unserved, he is on his way
        // at 10.2 seconds, soon after his patience has ended.
        Step(.1f, 12);
        Assert.Equal(Visitor.State.Walking, visitor.CurState);

        static Sprite Picture() => new(new Texture(1, 1), default) { Size = Vector2.One, Area = default, Pivot = default };
    }

    [Fact]
    public void The_makers_can_serve_freeze_and_send_them_away()
    {
        Begin();
        Visitor frozen = Seat("sandwich", "tea"), served = Seat("sandwich", "tea", "bread", "bread");
        // With a patience pace of 0 three seconds pass and WaitTimer stays at 1.
        Level.Pace.Hold(new Pace { Patience = 0 });
        Step(.1f, 30);
        Assert.Equal(1, frozen.WaitTimer);
        frozen.CheatApply(Level.DishHelper);
        served.ForceFinish();
        // One call each is enough, even for four wishes of which one is not shown yet, and both
        // customers count as served.
        Assert.Equal((true, true, 2), (frozen.IsLeaving, served.IsLeaving, Level.FarmManager.TotalVisitorServed));
    }

    private void Begin(string level = $"<level timer='true' time='9h' spawn='9h' wait='10s'><target type='Points' count='9'/>{Orders}</level>")
    {
        Open(level);
        Step();
    }
}
