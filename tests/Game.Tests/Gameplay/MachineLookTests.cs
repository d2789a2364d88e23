using System.Numerics;

namespace Tillory.Tests.Gameplay;

/// <summary>What machines look like while they work. The oven bakes for one second and burns after two more.</summary>
public sealed class MachineLookTests : KitchenTest
{
    private static readonly ParticleSystemAnimDesc Change = new()
    {
        StartColorSet = [new TimedChangeColor(0, Color.White), new TimedChangeColor(.5f, new Color(1, 0, 0))],
    };

    public static TheoryData<ParticleSystemAnimDesc, string> Particles => new()
    {
        { new ParticleSystemAnimDesc(), "++++++++++" },
        { new ParticleSystemAnimDesc { StartOffset = 2 }, ".+++++++++" },
        { new ParticleSystemAnimDesc { StartOffset = .5f, FinishOffset = .2f, RelativeOffsets = true }, "....+++..." },
        { new ParticleSystemAnimDesc { FinisherOffset = 3 }, "......++++" },
        { new ParticleSystemAnimDesc { OverrideDuration = 4, FinishOffset = 1 }, "++........" },
        { new ParticleSystemAnimDesc { Play = false }, ".........." },
    };

    /// <summary>After each of ten seconds.</summary>
    [Theory]
    [MemberData(nameof(Particles))]
    public void Particles_come_and_go_within_their_span(ParticleSystemAnimDesc desc, string emits)
    {
        using var game = new Headless();
        ParticleSystemController controller = Steam();
        controller.SetAnim(desc, 10);
        string seen = "";
        for (int i = 0; i < 10; i++)
        {
            controller.UpdateAnim(1);
            seen += controller.ParticleSystem.IsEmitting ? '+' : '.';
        }
        Assert.Equal(emits, seen);
    }

    [Fact]
    public void Steam_changes_its_colour_and_leaves_the_loop_as_it_was()
    {
        using var game = new Headless();
        ParticleSystemController controller = Steam();
        controller.SetAnim(Change, 10);
        controller.UpdateAnim(4);
        Assert.Equal(Color.White, controller.ParticleSystem.Color);
        controller.UpdateAnim(2);
        Assert.Equal(new Color(1, 0, 0), controller.ParticleSystem.Color);
        controller.SetAnim(new ParticleSystemAnimDesc { OverrideLoop = false }, 10);
        Assert.False(controller.ParticleSystem.Loop);
        controller.SetAnim(null, 10);
        Assert.True(controller.ParticleSystem.Loop);
    }

    /// <summary>The coals glow from half of the baking on, and what is burnt smokes.</summary>
    [Fact]
    public void Things_are_seen_during_their_part_of_the_work()
    {
        Open();
        Node embers = Thing("embers"), glow = Thing("glow"), smoke = Thing("smoke"), cold = Thing("cold");
        FoodCooking oven = Machine("Oven");
        oven.Node.Add(new ComplexFoodCookingView
        {
            IdleObjects = [cold],
            Foods =
            [
                new ComplexFoodCookingView.FoodEntry
                {
                    FoodName = "bread",
                    Levels =
                    [
                        new ComplexFoodCookingView.Level
                        {
                            Cooking = [new() { SceneObjects = [embers], MaxProgress = .5f }, new() { SceneObjects = [glow], MinProgress = .5f }],
                            Overcooking = [new() { SceneObjects = [glow] }],
                            PerishedObjects = [smoke],
                        },
                    ],
                },
            ],
        });
        Step();
        var seen = new List<string> { Seen() };
        oven.StartCooking("bread", isOvercooking: false);
        for (int i = 0; i < 7; i++)
        {
            seen.Add(Seen());
            Step(.6f);
        }
        oven.ResetState();
        seen.Add(Seen());
        Assert.Equal(["cold", "embers", "glow", "glow", "glow", "glow", "glow", "smoke", "cold"], seen);

        string Seen() => string.Join(' ', new[] { cold, embers, glow, smoke }.Where(static thing => thing.Active).Select(static thing => thing.Name));
    }

    /// <summary>Three plates hop one after the other; an empty one stays on the ground and leaves a gap.</summary>
    [Fact]
    public void Full_plates_hop_in_turn()
    {
        Open();
        Step();
        FoodPlace[] plates = [Plate(), Plate(), Plate()];
        plates[0].TryPlaceDish(Dish("tea"));
        plates[2].TryPlaceDish(Dish("tea"));
        SimpleJumpAnim hop = Thing("hop").Add(new SimpleJumpAnim
        {
            PlayMode = SimpleJumpAnim.AnimPlayMode.Sequential, Interval = .2f, AnimDuration = .2f,
            TargetGroups =
            [
                .. plates.Select(static plate => new SimpleJumpAnim.TargetGroup
                    { Targets = [plate.Node], FoodPlaces = [plate], SkipCondition = SimpleJumpAnim.SkipCondition.AllPlacesEmpty }),
            ],
        });
        hop.TryPlayAnim();
        var inTheAir = new List<int>();
        for (int i = 0; i < 4; i++)
        {
            Step(i == 0 ? .1f : .2f);
            inTheAir.Add(Array.FindIndex(plates, static plate => plate.Node.LocalPosition.Y > 1));
        }
        Assert.Equal([0, -1, 2, -1], inTheAir);
    }

    /// <summary>A loaf sets out when half a second of the baking is left, and follows a place that moves.</summary>
    [Fact]
    public void Something_moves_before_the_work_is_done()
    {
        Open();
        Node loaf = Thing("loaf"), start = Thing("start"), finish = Thing("finish");
        finish.Position = new Vector3(100, 0, 0);
        FoodCooking oven = Machine("Oven");
        MoveAnim move = oven.Node.Add(new MoveAnim
            { MoveRoot = loaf, StartPos = start, FinishPos = finish, DisableRootWhenInactive = true, DurationGetter = oven.Node.Add(new FixedDurationGetter { Duration = 1 }) });
        oven.Node.Add(new CookingMoveAnimStarter { FoodCooking = oven, MoveAnim = move, FinishOffset = .5f });
        Step();
        oven.StartCooking("bread", isOvercooking: false);
        Step(.4f);
        Assert.False(loaf.Active);
        Step(.2f);
        Step(.5f);
        finish.Position = new Vector3(200, 0, 0);
        move.PauseAnim();
        Step(.3f);
        move.ResumeAnim();
        Step(.1f);
        Assert.Equal((true, 160), (loaf.Active, (int)MathF.Round(loaf.Position.X)));
        Step(.5f);
        Assert.False(loaf.Active);
    }

    private static Node Thing(string name) => new(name);

    private static ParticleSystemController Steam()
    {
        var node = new Node("Steam");
        node.Add(new ParticleSystem { AutoPlay = false });
        return node.Add<ParticleSystemController>();
    }
}
