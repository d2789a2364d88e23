namespace Tillory.Tests.Gameplay;

/// <summary>Figures that keep step with the oven, which bakes for one second, or for a tenth of one when it is hurried.</summary>
public sealed class FoodFigureTests : MachineFigureTest
{
    /// <summary>The work fills the baking; with a way in before it, it fills what is left.</summary>
    [Theory]
    [InlineData("", .5f)]
    [InlineData("pick_up", 1)]
    [InlineData("", 5, BoosterType.Shield)]
    public void The_work_takes_as_long_as_the_baking(string wayIn, float speed, params BoosterType[] boosters)
    {
        (FigureView figure, FoodCooking oven) = Bake(
            new() { InTransitionAnimationName = wayIn, MainAnimationNames = ["working"], AnimationToScale = "working" }, boosters);
        oven.StartCooking("bread", isOvercooking: false);
        for (int i = 0; i < 6 && Shown(figure) != "working"; i++) Step(.1f);
        Assert.Equal(("working", speed), (Shown(figure), figure.Player.TimeScale));
    }

    /// <summary>It stands at its beginning until just so much time is left.</summary>
    [Fact]
    public void An_end_without_anything_before_it_waits_for_its_moment()
    {
        (FigureView figure, FoodCooking oven) = Bake(new() { FinisherAnimationName = "ready" });
        oven.StartCooking("bread", isOvercooking: false);
        var speeds = new List<float>();
        for (int i = 0; i < 4; i++)
        {
            speeds.Add(figure.Player.TimeScale);
            Step(.2f);
        }
        Assert.Equal("ready", Shown(figure));
        Assert.Equal([0, 0, 0, 1], speeds);
    }

    private (FigureView Figure, FoodCooking Oven) Bake(FoodCookingSkeletonAnim.AdvancedCookingSkeletonAnimDesc baking, params BoosterType[] boosters)
    {
        Open(boosters: boosters);
        FoodCooking oven = Machine("Oven");
        FigureView figure = View();
        figure.Node.Add(new FoodCookingSkeletonAnim
        {
            FoodCooking = oven, Animation = figure,
            Fallback = new BaseCookingSkeletonAnimFallbackAnim { IdleAnim = new CookingSkeletonAnimDesc { MainAnimationNames = ["idle"] } },
            FoodAnims = [new FoodCookingSkeletonAnim.FoodAnim { FoodName = "bread", CookingAnim = baking }],
        });
        Step();
        Assert.Equal("idle", Shown(figure));
        return (figure, oven);
    }
}
