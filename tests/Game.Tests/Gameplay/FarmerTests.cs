/*
 * Drives the farmer through taps and checks where he walks, which hand he uses and what he
 * refuses. Begin opens the level and writes his complaints into _told, Place puts a station into
 * the kitchen, and Hold fills his hands. Visit, or OnFarmerPOIClick followed by Step, then makes
 * him act. A new station's first stop is the cell where he stands, called Here, so walking tests
 * replace it. Choose is the common path of the two tests about picking a hand.
 */
namespace Tillory.Tests.Gameplay;

/// <summary>What the farmer does with the player's taps, and with which hand.</summary>
public sealed class FarmerTests : KitchenTest
{
    /// <summary>
    /// What was reported, in order: "fail" and "full" from Begin, and "mark" and "no" in the test
    /// of refused taps.
    /// </summary>
    private readonly List<string> _told = [];

    [Fact]
    public void One_visit_serves_what_both_hands_hold()
    {
        Begin();
        var seat = Place(new VisitorPOI { VisitorPlace = Seats.VisitorPlaces[0] });
        Step();
        // Three wishes for two hands: after the first visit only a tea is still wanted.
        Seat("bread", "tea", "tea");
        Hold(Dish("tea"), Dish("bread"));
        Visit(seat);
        Assert.Equal((true, 2), (Farmer.HandsFree, Level.FarmManager.TotalDishesServed));
        Hold(Dish("bread"));
        Visit(seat);
        // The bread is no longer wanted, so it stays in his hand and he complains once.
        Assert.Equal(("bread", "fail"), (Text(Farmer.LeftHand.Dish), string.Join(' ', _told)));
    }

    /// <summary>
    /// With two dishes the older one is in the hand that is used next. A dish that can be done without is given up first; one that is wanted is kept.
    /// </summary>
    [Theory]
    [InlineData("", "tea", "", "right")]
    [InlineData("tea", "tea", "", "left")]
    [InlineData("tea", "burnt bread", "", "right")]
    [InlineData("burnt tea", "burnt bread", "", "left")]
    [InlineData("tea", "raw dough", "", "right")]
    [InlineData("bread+cheese", "tea", "", "right")]
    [InlineData("tea", "bread", "tea", "right")]
    [InlineData("raw dough", "tea", "bread", "right")]
    [InlineData("bread+cheese", "tea", "sandwich", "right")]
    [InlineData("bread+cheese", "tea", "bread", "right")]
    [InlineData("tea", "cheese", "tea cheese", "right")]
    public void He_gives_up_what_he_can_best_do_without(string left, string right, string orders, string hand) =>
        Assert.Equal(hand, Choose(left, right, orders, static farmer => farmer.GetPrioritizedTrashHand()));

    /// <summary>A machine that turns dough into bread, bread into toast, and anything else into tea.</summary>
    [Theory]
    [InlineData("raw dough", "tea", "bread", "left")]
    [InlineData("tea", "raw dough", "bread", "right")]
    [InlineData("bread", "raw dough", "bread", "right")]
    [InlineData("raw dough", "bread", "sandwich", "left")]
    [InlineData("raw dough", "bread", "bread toast", "left")]
    [InlineData("cheese", "tomato", "", "left")]
    public void A_machine_gets_what_it_makes_the_most_of(string left, string right, string orders, string hand) =>
        Assert.Equal(hand, Choose(left, right, orders, static farmer => farmer.GetPrioritizedMachineHand(new Wonder())));

    /// <summary>
    /// With two breads only one is joined to the cheese and the other stays. With bread and tea the
    /// tea is swapped for the cheese, and the bread is not joined. With nothing ordered and an
    /// empty tray he puts down the burnt bread and keeps the good tea.
    /// </summary>
    [Theory]
    [InlineData("tea", "", "", "", "", "tea")]
    [InlineData("", "", "", "", "", "")]
    [InlineData("tea", "", "bread", "tea", "bread", "")]
    [InlineData("", "", "bread", "bread", "", "")]
    [InlineData("bread", "bread", "cheese", "bread+cheese", "bread", "")]
    [InlineData("bread", "tea", "cheese", "bread", "cheese", "tea")]
    [InlineData("tea", "burnt bread", "", "tea", "", "burnt bread")]
    public void A_tray_takes_gives_joins_and_swaps(string left, string right, string tray, string leftAfter, string rightAfter, string trayAfter)
    {
        Begin();
        FoodTableTray station = Place(new FoodTableTray { FoodPlace = Plate() });
        Step();
        station.FoodPlace.TryPlaceDish(Dish(tray));
        Hold(Dish(left), Dish(right));
        Visit(station);
        Assert.Equal((leftAfter, rightAfter, trayAfter), (Text(Farmer.LeftHand.Dish), Text(Farmer.RightHand.Dish), Text(station.FoodPlace.CurFood)));
    }

    /// <summary>100 units a second, 100 units to go. The lotus makes him twice as fast.</summary>
    [Theory]
    [InlineData(1.05f)]
    [InlineData(.55f, BoosterType.Zen)]
    public void He_walks_to_the_first_place_that_is_good_enough(float seconds, params BoosterType[] boosters)
    {
        Begin(boosters);
        // The way leads from Here to 100 and on to 150. The far stop is listed first, yet he must
        // halt at the nearer one.
        FarmAStarCell far = Cell(150, 0), near = Cell(100, 0, far);
        Here.Neighbours.Add(near);
        FoodEmitter station = Place(new FoodEmitter { FoodName = "tea" });
        station.FarmerStops[0] = far;
        // The station lies at 90, left of the stop at 100, so he walks to the right and has to end
        // up facing left.
        station.Node.Position = new System.Numerics.Vector3(90, 0, 0);
        station.FarmerStops.Add(near);
        Step();
        Farmer.OnFarmerPOIClick(station);
        // Looks about a tenth of a second before the given time, when he must still be walking,
        // and again shortly after it, when he must have arrived. At 200 units a second the 100
        // units take .5 seconds.
        Step(.01f, (int)(seconds * 100) - 10);
        Assert.Equal((true, true, true), (Farmer.HandsFree, Farmer.MovingController.IsMoving, Farmer.MovingController.IsMovingRight));
        Step(.01f, 15);
        Assert.Equal((100, "tea", false), (Farmer.Node.Position.X, Text(Farmer.LeftHand.Dish), Farmer.MovingController.IsMovingRight));
    }

    [Fact]
    public void He_remembers_as_many_taps_as_he_may_and_leaves_out_what_he_cannot_reach()
    {
        Begin();
        FoodEmitter tea = Place(new FoodEmitter { FoodName = "tea" }), moon = Place(new FoodEmitter { FoodName = "cheese" });
        // No cell has this one as a neighbour, so no way leads there.
        moon.FarmerStops[0] = Cell(9, 9);
        Step();
        // Three taps are remembered; the one he cannot reach is accepted too and takes up a place.
        Assert.Equal([true, true, true, false], ((FoodEmitter[])[moon, tea, tea, tea]).Select(Farmer.OnFarmerPOIClick));
        // Steps without any time are enough, because the tea is served where he stands.
        Step(0, 9);
        Assert.Equal(("tea", "tea", "fail"), (Text(Farmer.LeftHand.Dish), Text(Farmer.RightHand.Dish), string.Join(' ', _told)));
        Visit(tea);
        // A third tea with both hands full reports "full" and then "fail".
        Assert.Equal("fail full fail", string.Join(' ', _told));
    }

    [Fact]
    public void A_tap_too_many_is_refused()
    {
        Begin();
        FoodEmitter tea = Place(new FoodEmitter { FoodName = "tea" });
        Step();
        tea.OnQueueIndChanged.Subscribe(this, _ => _told.Add("mark"));
        tea.OnTapRefused.Subscribe(this, () => _told.Add("no"));
        // No step lies between the clicks, so none of the three remembered taps is worked off
        // before the fourth.
        for (int i = 0; i < 4; i++) EventSystem.Click(tea.Node);
        Assert.Equal("mark mark mark no", string.Join(' ', _told));
    }

    /// <summary>A lesson that begins, or wants him somewhere, finds a farmer with nothing else to do; and he does not get stuck.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_lesson_makes_him_forget_what_he_was_about(bool wantsHimSomewhere)
    {
        Begin();
        FarmAStarCell far = Cell(100, 0, Here);
        // Linked in both directions, so that he can also walk back to Here.
        Here.Neighbours.Add(far);
        FoodEmitter tea = Place(new FoodEmitter { FoodName = "tea" }), cheese = Place(new FoodEmitter { FoodName = "cheese" });
        tea.FarmerStops[0] = far;
        int marks = 0;
        foreach (FoodEmitter station in (FoodEmitter[])[tea, cheese]) station.OnQueueIndChanged.Subscribe(this, _ => marks--);
        Step();
        Farmer.OnFarmerPOIClick(tea);
        Farmer.OnFarmerPOIClick(cheese);
        // Half a second brings him halfway, to about 50, with the cheese still waiting in his
        // queue.
        Step(.1f, 5);
        if (wantsHimSomewhere) Farmer.TryMoveToTutorialStop(Here);
        else EventManager.Fire(new TutorialStarted("lesson"));
        Step(.1f, 20);
        Assert.Equal((true, -2, 0), (Farmer.HandsFree, marks, _told.Count));
        // Sent to Here he turns back to 0. When a lesson merely begins he finishes his walk to
        // 100, but takes no tea there.
        Assert.Equal(wantsHimSomewhere ? 0 : 100, Farmer.Node.Position.X);
        Farmer.OnFarmerPOIClick(cheese);
        Step(.1f, 20);
        // A new tap must work afterwards, or the forgetting would have left him blocked.
        Assert.Equal("cheese", Text(Farmer.LeftHand.Dish));
    }

    /// <summary>Once round a corner he does not go back to it.</summary>
    [Fact]
    public void A_lesson_sends_him_on_from_where_he_is()
    {
        Begin();
        FarmAStarCell far = Cell(100, 100), corner = Cell(100, 0, far);
        Here.Neighbours.Add(corner);
        FoodEmitter tea = Place(new FoodEmitter { FoodName = "tea" });
        tea.FarmerStops[0] = far;
        Step();
        Farmer.OnFarmerPOIClick(tea);
        // 160 units: 100 to the corner and 60 beyond it, with 40 left to go.
        Step(.1f, 16);
        Farmer.TryMoveToTutorialStop(far);
        // 70 units are enough for the 40 that remain, but not for going back to the corner and up
        // again, which would be 160.
        Step(.1f, 7);
        Assert.Equal((far.Position.Y, false), (Farmer.Node.Position.Y, Farmer.MovingController.IsMoving));
    }

    /// <summary>The hand that the farmer uses while these dishes are ordered.</summary>
    private string Choose(string left, string right, string orders, Func<Farmer, FarmerHand?> choose)
    {
        Begin();
        Step();
        foreach (string order in orders.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            Seat(order);
            // The second between customers makes the one who ordered first the one who has waited
            // longest.
            Step(1);
        }
        // The left dish is the older one here: with two equal teas and no orders, the left hand is
        // chosen.
        Hold(Dish(left), Dish(right));
        return choose(Farmer) == Farmer.LeftHand ? "left" : "right";
    }

    private void Begin(params BoosterType[] boosters)
    {
        Open(boosters: boosters);
        // Subscribed after Open, since the farmer belongs to the opened level.
        Farmer.OnFail.Subscribe(this, () => _told.Add("fail"));
        Farmer.OnFailTakeItem.Subscribe(this, () => _told.Add("full"));
    }

    private sealed class Wonder : IIngredientUsingMachine
    {
        /// <summary>
        /// Accepts everything, so that the choice of hand depends on the predicted result alone.
        /// </summary>
        public bool CanUse(Dish dish) => true;

        /// <summary>
        /// Looks only at the base food. Raw dough becomes bread, so with bread ordered the dough
        /// goes in first; bread with cheese is what customers call toast.
        /// </summary>
        public Dish? PredictUseResult(Dish dish) => KitchenTest.Dish(dish.BaseFoodName switch { "dough" => "bread", "bread" => "bread+cheese", _ => "tea" });
    }
}
