namespace Tillory.Tests.Gameplay;

/// <summary>What comes out of the machines. The oven bakes for one second and burns after two more; nothing burns at the cow.</summary>
public sealed class MachineTests : KitchenTest
{
    private const string NoBurn = $"<level timer='true' time='9h' spawn='9h' wait='9h'><target type='Points' count='9'/><limits><limit value='NoBurn'/></limits>{Orders}</level>";

    /// <summary>What goes beyond the baking counts for the burning.</summary>
    [Theory]
    [InlineData("Cooking 0, Overcooking 1.2, Perished 3.2")]
    [InlineData("Cooking 0, Ready 0.4", BoosterType.Shield)]
    public void An_oven_bakes_and_then_burns(string stages, params BoosterType[] boosters)
    {
        Open(boosters: boosters);
        CookingPlace oven = Oven();
        Step();
        var told = new List<string>();
        float now = 0;
        EventManager.Subscribe<FoodCookingCookingStageChanged>(this, change => told.Add(FormattableString.Invariant($"{change.CookingStage} {now:0.#}")));
        Hold(Dish("raw dough"));
        Visit(oven);
        for (int i = 0; i < 12; i++)
        {
            now += .4f;
            Step(.4f);
        }
        Assert.Equal(stages, string.Join(", ", told));
    }

    [Theory]
    [InlineData("raw dough", "", "", "", "", "raw bread")]
    [InlineData("tea", "dough", "", "tea", "", "raw bread")]
    [InlineData("dough", "tea", "bread", "bread", "tea", "raw bread")]
    [InlineData("tea", "", "bread", "tea", "bread", "")]
    [InlineData("tea", "cheese", "bread", "tea", "cheese", "bread")]
    [InlineData("dough+cheese", "tea", "bread", "dough+cheese", "tea", "bread")]
    [InlineData("burnt dough", "", "", "burnt dough", "", "")]
    [InlineData("raw bread+cheese", "", "", "raw bread+cheese", "", "")]
    public void An_oven_takes_gives_and_swaps_and_loses_nothing(
        string left, string right, string inside, string leftAfter, string rightAfter, string insideAfter)
    {
        Open();
        CookingPlace oven = Oven();
        Step();
        if (inside.Length > 0) Assert.True(oven.TryPlaceDishForTutorial(Dish("raw " + inside)!));
        Hold(Dish(left), Dish(right));
        Visit(oven);
        Assert.Equal((leftAfter, rightAfter, insideAfter), (Text(Farmer.LeftHand.Dish), Text(Farmer.RightHand.Dish), Text(oven.FoodPlace.CurFood)));
    }

    /// <summary>For anything else that full hands bring, the trays hop.</summary>
    [Theory]
    [InlineData("tea", "", true)]
    [InlineData("tea", "dough", true)]
    [InlineData("tea", "cheese", false)]
    public void A_busy_oven_hops_for_whom_it_keeps_waiting(string left, string right, bool hops)
    {
        Open();
        CookingPlace oven = Oven();
        oven.Node.Add(new SimpleJumpAnim { TargetGroups = [new SimpleJumpAnim.TargetGroup { Targets = [oven.Node] }] });
        oven.Node.Add<CookingPlaceAnim>();
        Step();
        oven.TryStartCookingDish("bread");
        Hold(Dish(left), Dish(right));
        Visit(oven);
        Step(.2f);
        Assert.Equal(hops, oven.Node.LocalPosition.Y > 0);
    }

    /// <summary>What was burning has all its time again, and what had burnt is gone.</summary>
    [Fact]
    public void A_second_chance_after_burnt_food_clears_the_oven()
    {
        Open(NoBurn);
        CookingPlace burnt = Oven(), burning = Oven();
        Step();
        burnt.TryPlaceDishForTutorial(Dish("raw bread")!);
        Step(.5f);
        burning.TryPlaceDishForTutorial(Dish("raw bread")!);
        Step(.5f, frames: 4);
        Assert.Equal(("burnt bread", false), (Text(burnt.FoodPlace.CurFood), Level.FarmManager.IsLevelActive));
        Level.FarmManager.TryUseLoseBooster(LevelLimitType.NoBurn, fromAdvertisement: false);
        Assert.Equal(("", "bread", 2f), (Text(burnt.FoodPlace.CurFood), Text(burning.FoodPlace.CurFood), burning.FoodCooking.TimeLeft));
        Assert.True(burnt.TryStartCookingDish("bread"));
    }

    [Fact]
    public void Toppings_are_cooked_onto_a_dish()
    {
        Open();
        var place = Place(new AdditiveCookingPlace { FoodCooking = Machine("Cow"), FoodPlace = Plate(), AdditiveFoodName = "cheese", AllowAdditives = true });
        Step();
        Hold(Dish("tea"), Dish("bread+tomato"));
        Visit(place);
        Assert.Equal(("raw cheese", "bread+tomato"), (Text(place.FoodPlace.CurFood), Text(place.BaseDish)));
        Step(1.1f);
        Visit(place);
        Assert.Equal(("bread+cheese+tomato", ""), (Text(Farmer.RightHand.Dish), Text(place.BaseDish)));
    }

    [Fact]
    public void A_machine_that_wants_something_on_a_dish_takes_no_plain_one()
    {
        Open();
        var wantsTomato = new AdditiveChecker { CheckAdditivePacks = [new AdditiveChecker.CheckAdditivePack { Additives = ["tomato"] }] };
        var place = Place(new AdditiveCookingPlace
            { FoodCooking = Machine("Cow"), FoodPlace = Plate(), AdditiveFoodName = "cheese", AllowAdditives = true, AdditiveChecker = wantsTomato });
        Step();
        Assert.Equal((false, true), (place.CanUse(Dish("bread")!), place.CanUse(Dish("bread+tomato")!)));
    }

    /// <summary>Whoever takes one of several dishes can start anew, and only the free plates are filled.</summary>
    [Fact]
    public void One_baking_fills_all_free_plates()
    {
        Open();
        var place = Place(new MultipleCookingPlace { FoodCooking = Machine("Cow"), FoodPlaces = [Plate(), Plate(), Plate()], FilterFoods = ["bread"] });
        place.FoodPlaces[2].Node.Active = false;
        Step();
        Hold(Dish("dough"));
        Visit(place);
        Step(1.1f);
        Assert.Equal("bread,bread,", string.Join(',', place.FoodPlaces.Select(static plate => Text(plate.CurFood))));
        Visit(place);
        Dish kept = place.FoodPlaces[1].CurFood!;
        Hold(Dish("dough"), Dish("tea"));
        Visit(place);
        Assert.Equal(("bread", CookingStage.Cooking), (Text(Farmer.LeftHand.Dish), place.FoodCooking.CurCookingStage));
        Step(1.1f);
        Assert.Equal("bread,bread,", string.Join(',', place.FoodPlaces.Select(static plate => Text(plate.CurFood))));
        Assert.NotSame(kept, place.FoodPlaces[1].CurFood);
    }

    [Theory]
    [InlineData(false, "tea,tea", "Cooking")]
    [InlineData(true, ",tea", "Idle")]
    public void One_tap_starts_a_group(bool onlyWhenAllIsGone, string plates, string first)
    {
        Open();
        ProducingCookingPlace[] cows = [Cow(), Cow()];
        var starter = Place(new ProducingCookingPlaceGroupStarter { ProducingCookingPlaces = [.. cows], ShouldCheckAllPlacesFree = onlyWhenAllIsGone });
        Step();
        Visit(starter);
        Step(1.1f);
        Visit(cows[0]);
        Assert.Equal("tea", Text(Farmer.LeftHand.Dish));
        Visit(starter);
        Assert.Equal(first, cows[0].FoodCooking.CurCookingStage.ToString());
        Step(1.1f);
        Assert.Equal(plates, string.Join(',', cows.Select(static cow => Text(cow.FoodPlace.CurFood))));
    }

    [Fact]
    public void A_placer_keeps_its_plates_full()
    {
        Open();
        var plates = new List<FoodPlace> { Plate(), Plate() };
        new Node().Add(new CookingPlacer { FoodCooking = Machine("Cow"), FoodName = "tea", FoodPlaces = plates });
        FoodPlaceGroupEmitter shelf = Place(new FoodPlaceGroupEmitter { FoodPlaces = plates });
        Step();
        Step(1.1f);
        Visit(shelf);
        Assert.Equal((",tea", "tea"), (string.Join(',', plates.Select(static plate => Text(plate.CurFood))), Text(Farmer.LeftHand.Dish)));
        Step(1.1f);
        Assert.Equal("tea,tea", string.Join(',', plates.Select(static plate => Text(plate.CurFood))));
    }

    [Fact]
    public void What_is_thrown_away_opens_the_bin_for_two_seconds()
    {
        Open();
        TrashPlace bin = Place(new TrashPlace());
        Step();
        Hold(Dish("tea"), Dish("tea"));
        Assert.True(bin.IsRecommended);
        Visit(bin);
        Assert.Equal((true, true, false), (bin.IsOpen, Farmer.LeftHand.IsEmpty, bin.IsRecommended));
        Step(1.9f);
        Assert.True(bin.IsOpen);
        Step(.2f);
        Assert.False(bin.IsOpen);
    }

    /// <summary>Times of 10, 10, 8 and 8 seconds with 1, 2, 2 and 3 places: the machine has got faster once.</summary>
    [Theory]
    [InlineData(0, "slow", "A---", "-BCD")]
    [InlineData(1, "slow", "AB--", "--CD")]
    [InlineData(3, "fast three", "ABC-", "---D")]
    [InlineData(-1, "", "----", "ABCD")]
    public void A_machine_looks_as_good_as_it_is(int level, string looks, string open, string closed)
    {
        string[] levels = ["time='10s' places='1'", "time='10s' places='2'", "time='8s' places='2'", "time='8s' places='3'"];
        Open(farm: $"<upgrades><upgrade name='Oven' unlock_level='{(level < 0 ? 9 : 0)}'><levels>"
            + string.Concat(levels.Select((text, index) => $"<level {text} unlock_level='{(index > level ? 9 : 0)}'/>")) + "</levels></upgrade></upgrades>");
        Node slow = new("slow"), fast = new("fast"), three = new("three");
        Node[] places = [.. "ABCD".Select(static name => new Node(name.ToString()))],
            closedPlaces = [.. "ABCD".Select(static name => new Node(name.ToString()))];
        new Node().Add(new UpgradeMachine
        {
            UpgradeName = "Oven", Places = [.. places], ClosedPlaces = [.. closedPlaces],
            MachineTimeLevels =
            [
                new MachineTimeLevel { PlaceLevels = [new MachinePlaceLevel { AnyPlaces = true, LevelObjects = [slow] }] },
                new MachineTimeLevel { PlaceLevels = [new MachinePlaceLevel { AnyPlaces = true, LevelObjects = [fast] },
                    new MachinePlaceLevel { Places = 3, LevelObjects = [three] }] },
            ],
        });
        Step();
        Assert.Equal(looks, string.Join(' ', ((Node[])[slow, fast, three]).Where(static look => look.Active).Select(static look => look.Name)));
        Assert.Equal((open, closed), (Shown(places), Shown(closedPlaces)));

        static string Shown(Node[] nodes) => string.Concat(nodes.Select(static node => node.Active ? node.Name : "-"));
    }

    private CookingPlace Oven() => Place(new CookingPlace { FoodCooking = Machine("Oven"), FoodPlace = Plate(), FilterFoods = ["bread"] });

    private ProducingCookingPlace Cow() => Place(new ProducingCookingPlace { FoodCooking = Machine("Cow"), FoodPlace = Plate(), FoodName = "tea" });
}
