namespace Tillory.Tests.Gameplay;

/// <summary>Trees and a press that go on while something still lies beside them.</summary>
public sealed class TreeFigureTests : MachineFigureTest
{
    private static BaseCookingSkeletonAnimFallbackAnim Idle => new() { IdleAnim = new CookingSkeletonAnimDesc { InTransitionAnimationName = "pick_up", MainAnimationNames = ["idle"] } };

    /// <summary>It begins by itself, and again as soon as the first fruit is fetched.</summary>
    [Fact]
    public void The_first_fruit_of_a_level_grows_on_an_empty_tree()
    {
        Open();
        FoodPlace[] stool = [Plate(), Plate()];
        FoodCooking cooking = Machine("Cow");
        FigureView tree = View();
        tree.Node.Add(new BeachFarmBananaTreePatch
        {
            FoodCooking = cooking, Animation = tree, DependentFoodPlace = stool[0], AnimToSubstitute = "idle",
            FoodAnim = new() { CookingAnim = new() { MainAnimationNames = ["working"] }, ReadyAnim = new() { MainAnimationNames = ["idle"] } },
            CookingSubstitutionAnim = new() { MainAnimationNames = ["ready"] },
        });
        cooking.Node.Add(new CookingPlacer { FoodCooking = cooking, FoodName = "tea", FoodPlaces = [.. stool] });
        Assert.Equal("ready idle working working idle", Follow(tree, () => Step(), () => Step(1.1f), () => stool[0].TakeFood(), () => stool[1].TakeFood(), () => Step(1.1f)));
    }

    [Fact]
    public void A_press_rests_until_its_bottle_is_gone()
    {
        Open();
        FoodPlace coaster = Plate();
        FoodCooking cooking = Machine("Cow");
        FigureView press = View();
        press.Node.Add(new GreeceFarmOilFoodPlacePatch
        {
            FoodCooking = cooking, Animation = press, DependentFoodPlace = coaster, WorkAnim = "working", Fallback = Idle, SkipIdleInTransitionOnStart = true,
            FoodAnim = new() { CookingAnim = new() { MainAnimationNames = ["working"] }, ReadyAnim = new() { MainAnimationNames = ["ready"] } },
            CookingSubstitutionAnim = new() { MainAnimationNames = ["working"] },
        });
        Assert.Equal("idle ready working ready pick_up", Follow(press,
            () => Step(),
            () =>
            {
                coaster.TryPlaceDish(Dish("tea"));
                cooking.StartCooking("tea", isOvercooking: false);
            },
            () => coaster.TakeFood(), () => Step(1.1f), cooking.ResetState));
    }

    /// <param name="takesAfter">Seconds until the last fruit is fetched.</param>
    /// <param name="seen">After each tenth of the work.</param>
    [Theory]
    [InlineData(0, 9, "++++++....")]
    [InlineData(0, .2f, "++........")]
    [InlineData(0, 0, "..........")]
    [InlineData(1, 9, "..........")]
    public void Fruit_that_is_left_has_company_for_a_while(int level, float takesAfter, string seen)
    {
        Open();
        FoodPlace stool = Plate();
        FoodCooking cooking = Machine("Cow");
        SpriteView crab = new Node("Crab").Add<SpriteView>();
        new Node("Guard").Add(new WindmillFarmAppleTreePatchController
        {
            UpgradeName = "Cow", FoodCooking = cooking, FoodPlaces = [stool],
            Levels = [new() { UpgradeLevel = level, DisappearStartTime = .65f, Root = crab.Node, SpriteRenderer = crab }],
        });
        Step();
        if (takesAfter > 0) stool.TryPlaceDish(Dish("tea"));
        cooking.StartCooking("tea", isOvercooking: false);
        string shown = "";
        for (int i = 1; i <= 10; i++)
        {
            Step(.1f);
            shown += crab.Node.ActiveInTree ? '+' : '.';
            if (i * .1f >= takesAfter) stool.TakeFood();
        }
        Assert.Equal(seen, shown);
    }

    private static string Follow(FigureView figure, params Action[] steps) => string.Join(' ', steps.Select(step =>
    {
        step();
        return Shown(figure);
    }));
}
