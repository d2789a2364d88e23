namespace Tillory.Tests.Gameplay;

/// <summary>Figures that live in the water.</summary>
public sealed class WaterFigureTests : MachineFigureTest
{
    /// <summary>The second machine begins later. The basket stays up as long as one of them has something.</summary>
    [Fact]
    public void A_basket_hangs_full_above_the_water_until_it_is_empty()
    {
        Open();
        FoodCooking first = Machine("Cow"), second = Machine("Cow");
        FigureView basket = View();
        basket.Node.Add(new LakehouseFarmMusselPatch
        {
            Animation = basket, FirstFoodCooking = first, SecondFoodCooking = second,
            IdleSkeletonAnimName = "idle", WorkingSkeletonAnimName = "working", IdleCookedSkeletonAnimName = "ready",
        });
        Assert.Equal("idle working idle ready ready ready idle", Follow(basket, first, second));
    }

    [Fact]
    public void A_lobster_dives_for_each_machine_that_begins()
    {
        Open();
        FoodCooking first = Machine("Cow"), second = Machine("Cow");
        FigureView lobster = View();
        lobster.Node.Add(new LakehouseFarmLobsterPatch
            { Animation = lobster, FirstFoodCooking = first, SecondFoodCooking = second, IdleSkeletonAnimName = "idle", WorkingSkeletonAnimName = "working" });
        Assert.Equal("idle working idle working idle idle idle", Follow(lobster, first, second));
    }

    /// <summary>The boat brings two. It is done only when both are fetched.</summary>
    [Fact]
    public void A_boat_rocks_when_somebody_takes_the_first_fish()
    {
        Open();
        FoodPlace[] crate = [Plate(), Plate()];
        FoodCooking cooking = Machine("Cow");
        MultipleProducingCookingPlace boat = cooking.Node.Add(new MultipleProducingCookingPlace { FoodCooking = cooking, FoodPlaces = [.. crate], FoodName = "tea" });
        FigureView figure = View();
        figure.Node.Add(new GreeceFarmBoatSkeletonAnim
        {
            FoodCooking = cooking, Animation = figure, FirstFoodPlace = crate[0], FirstPickUpAnim = "pick_up",
            Fallback = new BaseCookingSkeletonAnimFallbackAnim { IdleAnim = new CookingSkeletonAnimDesc { MainAnimationNames = ["idle"] } },
            FoodAnims =
            [
                new FoodCookingSkeletonAnim.FoodAnim
                {
                    CookingAnim = new() { MainAnimationNames = ["working"] },
                    ReadyAnim = new() { MainAnimationNames = ["ready"] },
                },
            ],
        });
        Step();
        var seen = new List<string?> { Shown(figure) };
        boat.TryUse();
        seen.Add(Shown(figure));
        Step(1.1f);
        seen.Add(Shown(figure));
        boat.TakeDish();
        seen.Add(Shown(figure));
        boat.TakeDish();
        seen.Add(Shown(figure));
        Assert.Equal(["idle", "working", "ready", "pick_up", "idle"], seen);
    }

    /// <summary>What is seen at first, when the first machine begins, later, when it is done, when the second one begins and is done, and when both are empty.</summary>
    private string Follow(FigureView figure, FoodCooking first, FoodCooking second)
    {
        var seen = new List<string?>();
        Do(() => Step());
        Do(() => first.StartCooking("tea", isOvercooking: false));
        Do(() => Step(.7f));
        Do(() =>
        {
            Step(.4f);
            second.StartCooking("tea", isOvercooking: false);
        });
        Do(() => Step(.7f));
        Do(() =>
        {
            Step(.4f);
            first.ResetState();
        });
        Do(second.ResetState);
        return string.Join(' ', seen);

        void Do(Action action)
        {
            action();
            seen.Add(Shown(figure));
        }
    }
}
