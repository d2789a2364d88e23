/*
 * Plays the kitchen pages through taps on the screen and checks what the farmer, machines,
 * conveyor and guests do. Open waits until a single idle farmer is there, Tap finds a station by
 * its name and taps the middle of its collider, and Until or Wait lets frames pass before the
 * result is read. The settings in TrialKitchen are static, so the constructor resets them before
 * each test, and a test that wants others sets them before Open.
 */
using System.Numerics;
using Tillory.Behaviour.Gameplay;

namespace Tillory.Gallery.Tests;

/// <summary>Machines and stations of all farms, used by a player who only taps.</summary>
public sealed class KitchenTests : GalleryTest
{
    /// <summary>
    /// Runs before every test case, so a shield switched on by one test does not reach the next.
    /// </summary>
    public KitchenTests()
    {
        TrialKitchen.UpgradeLevel = 0;
        TrialKitchen.HasShield = false;
    }

    /// <summary>
    /// Searched for on every access, so it is the farmer of the page that is open now.
    /// </summary>
    private static Farmer Farmer => Scenes.FindAll<Farmer>()[0];

    [Theory]
    [InlineData("Kitchen_Beds", "Tomatoes Tomatoes Millet Millet", "tomato + millet")]
    [InlineData("Kitchen_Stove", "Chicken Chicken Stove Stove", "fried_egg")]
    [InlineData("Kitchen_Cheese", "Cow Cow Cheese Cheese Table Table", "cheese")]
    [InlineData("Kitchen_Board", "Millet Millet Oven Oven Cheese Egg", "bread, cheese, fried_egg")]
    [InlineData("Kitchen_Rabbit", "Carrots Carrots Rabbit Rabbit Raspberries", "GratedCarrot + Juice")]
    [InlineData("Kitchen_Oil", "Sunflowers Sunflowers Oil Oil Trash", "")]
    [InlineData("Kitchen_Salad", "Lettuce Lettuce Salad Carrot Oil", "Salad, GratedCarrot, Oil")]
    [InlineData("Kitchen_Conveyor", "Stove Stove Stop2", "Pancake + Egg")]
    [InlineData("Kitchen_Trees", "BananaTree BananaTree AppleTree AppleTree", "banana + apple")]
    [InlineData("Kitchen_Sea", "FishingBoat FishingBoat LemonTable LemonTable LobsterBasket LobsterBasket", "fish, lemon + lobster")]
    [InlineData("Kitchen_Mussels", "MusselBasket Plates SockMachine SockMachine", "mussel + socks")]
    [InlineData("Kitchen_Olives", "OliveCrate OilPress OilPress", "olive_oil")]
    [InlineData("Kitchen_Moves", "Corn Corn Source", "egg + tomato")]
    [InlineData("Kitchen_Rules", "Chicken Chicken Shelf Shelf", "egg")]
    public void Every_station_works_with_a_tap(string page, string taps, string result)
    {
        Open(page);
        // A station named twice is first set to work and then emptied. "Chicken Chicken Stove
        // Stove" starts the hen, takes the egg, puts it into the pan and takes it out fried.
        foreach (string station in taps.Split(' '))
        {
            Tap(station);
            // The next tap waits until the farmer rests and no machine is cooking any more, or
            // else it could come before the food is ready.
            Until(() => Farmer.CurState == Farmer.State.Idle
                && Scenes.FindAll<FoodCooking>().TrueForAll(static cooking => cooking.CurCookingStage != CookingStage.Cooking));
        }
        // An empty hand is null and drops out, so one dish stands without a plus sign and two
        // empty hands give an empty text.
        Assert.Equal(result, string.Join(" + ", new[] { Farmer.LeftHand.Dish, Farmer.RightHand.Dish }.OfType<object>()));
    }

    [Fact]
    public void A_tap_on_a_closed_place_tells_that_an_upgrade_opens_it()
    {
        Open("Kitchen_Stove");
        Game.Tap(Camera.Main!.ToScreen(Scenes.FindAll("NoRightPan")[0].Position));
        Assert.True(Scenes.FindAll("NoRightPan/Upgrade")[0].ActiveInTree);
        Assert.Equal(Farmer.State.Idle, Farmer.CurState);
    }

    [Fact]
    public void What_is_taken_from_the_conveyor_comes_again_and_only_the_foods_before_it_move_up()
    {
        Open("Kitchen_Conveyor");
        FoodConveyor conveyor = Scenes.FindAll<FoodConveyor>()[0];
        Until(() => Foods(conveyor) == "Honey Egg Honey Egg" && conveyor.CurState == FoodConveyor.State.Stationary);
        // The platforms are remembered, not just their foods, because two stops can hold the same
        // food.
        FoodConveyorPlatform last = conveyor.GetPlatform(conveyor.Stops[4]), emptied = conveyor.GetPlatform(conveyor.Stops[3]);
        Tap("Stop3");
        Until(() => !Farmer.HandsFree);
        Game.Step(4);
        // The belt is already moving, but the emptied platform still stands at its stop.
        Assert.Equal((FoodConveyor.State.Moving, conveyor.Stops[3].StopPos.Position), (conveyor.CurState, emptied.Node.Position));
        Until(() => conveyor.CurState == FoodConveyor.State.Stationary);
        // Honey was taken from stop 3 of "Honey Egg Honey Egg". The foods of stops 1 and 2 move up
        // to 2 and 3, new honey comes to stop 1, and the egg at stop 4 stays on the same platform.
        Assert.Equal(("Honey Honey Egg Egg", last), (Foods(conveyor), conveyor.GetPlatform(conveyor.Stops[4])));
    }

    /// <summary>A belt that rests waits for the farmer. It must not wait for one who will never come.</summary>
    [Fact]
    public void The_conveyor_waits_for_the_farmer_as_long_as_he_is_on_his_way()
    {
        Open("Kitchen_Conveyor");
        FoodConveyor conveyor = Scenes.FindAll<FoodConveyor>()[0];
        Until(() => Foods(conveyor) == "Honey Egg Honey Egg" && conveyor.CurState == FoodConveyor.State.Stationary);
        Tap("Trash");
        Tap("Stop1");
        // Sends the farmer elsewhere after the tap on Stop1, so he no longer comes to the belt. It
        // must then go on by one place, which turns "Honey Egg Honey Egg" into "Egg Honey Egg
        // Honey".
        Farmer.TryMoveToTutorialStop(Scenes.FindAll("c3")[0].Get<FarmAStarCell>()!);
        Until(() => Foods(conveyor) == "Egg Honey Egg Honey");
    }

    /// <summary>What moves has left the place where it stood. The last food leaves the belt, and another one like it comes in its place.</summary>
    [Theory]
    [InlineData(1, "Honey")]
    [InlineData(2, "Egg")]
    [InlineData(3, "Honey")]
    [InlineData(4, "Egg")]
    public void The_farmer_takes_the_food_that_was_tapped_although_it_moves_on(int stop, string food)
    {
        Open("Kitchen_Conveyor");
        FoodConveyor conveyor = Scenes.FindAll<FoodConveyor>()[0];
        Until(() => Foods(conveyor) == "Honey Egg Honey Egg" && conveyor.CurState == FoodConveyor.State.Stationary);
        // Remembered while the belt rests, since the stop may hold another platform once it moves.
        // The tap then aims at where this platform is at that moment.
        FoodConveyorPlatform wanted = conveyor.GetPlatform(conveyor.Stops[stop]);
        Until(() => conveyor.CurState == FoodConveyor.State.Moving);
        Game.Tap(Camera.Main!.ToScreen(wanted.Node.Position));
        Until(() => !Farmer.HandsFree);
        Assert.Equal(food, $"{Farmer.LeftHand.Dish ?? Farmer.RightHand.Dish}");
    }

    /// <summary>The cat beside the plate waits while the hen works, is glad of the egg, and goes when it is gone.</summary>
    [Fact]
    public void What_lies_at_a_place_can_be_a_figure_that_comes_lives_and_goes()
    {
        Open("Kitchen_Moves");
        Node cat = Scenes.FindAll<FoodPlacePresenterAnim>()[0].Root;
        var seen = new List<string>();
        Tap("Corn");
        Until(() => Look("happy"));
        Tap("Corn");
        Until(() => Look("nothing"));
        Assert.Equal("nothing sit meow happy lick nothing", string.Join(" ", seen));

        bool Look(string awaited)
        {
            // An inactive cat counts as "nothing", an active one without a current step as an
            // empty text. Only changes are noted, so a step that lasts many frames appears once.
            string now = cat.Active ? cat.GetBelow<FigureView>()!.Player.Current?.Name ?? "" : "nothing";
            if (seen.LastOrDefault() != now) seen.Add(now);
            return now == awaited;
        }
    }

    /// <summary>The second dish earns 2 and the third 4; whoever takes a rest begins anew.</summary>
    [Fact]
    public void Dishes_that_are_served_in_quick_succession_earn_more_and_more()
    {
        Open("Kitchen_Moves");
        Wait(1);
        // Each rest follows its tap. The sums are 0, 0 + 2 = 2 and 2 + 4 = 6; after 5 s of rest
        // the fourth dish earns nothing, and the fifth adds 2 to make 8.
        foreach ((float rest, string points) in new[] { (1f, "0"), (1, "2"), (5, "6"), (1, "6"), (1, "8") })
        {
            Game.Tap("Combo");
            Wait(rest);
            Assert.Equal(points, Scenes.FindAll("ComboPoints")[0].Get<Label>()!.Text);
        }
    }

    [Fact]
    public void An_egg_flies_off_and_leaves_the_lid_closed_but_a_fried_one_does_not()
    {
        Open("Kitchen_Stove");
        TrashPlace trash = Scenes.FindAll<TrashPlace>()[0];
        foreach ((string taps, bool opens) in new[] { ("Chicken Chicken Trash", false), ("Chicken Chicken Stove Stove Trash", true) })
        {
            // All but the last word. The trash is tapped separately, because its lid must be
            // checked in the frame in which the hands become empty.
            foreach (string station in taps.Split(' ')[..^1])
            {
                Tap(station);
                Wait(6);
            }
            Tap("Trash");
            Until(() => Farmer.HandsFree);
            Assert.Equal(opens, trash.IsOpen);
            Wait(6);
            // The lid must be closed again with no block left, also because the second round uses
            // the same trash.
            Assert.Equal((false, 0), (trash.IsOpen, trash.OpenBlock));
        }
    }

    [Fact]
    public void A_hen_at_work_takes_no_taps_and_a_plain_guest_is_glad_of_her_egg()
    {
        Open("Kitchen_Rules");
        QueueIndGroup marks = Scenes.FindAll("Chicken")[0].GetBelow<QueueIndGroup>()!;
        FoodCooking hen = Scenes.FindAll("Chicken")[0].GetBelow<FoodCooking>()!;
        Tap("Chicken");
        Until(() => hen.CurCookingStage == CookingStage.Cooking);
        Tap("Chicken");
        // The second tap comes while the hen cooks: it must leave no mark and must not set the
        // farmer walking.
        Assert.Equal((false, Farmer.State.Idle), (marks.Indicators[0].Active, Farmer.CurState));
        Until(() => hen.CurCookingStage == CookingStage.Ready);
        Tap("Chicken");
        Until(() => !Farmer.HandsFree);

        Visitor guest = Scenes.FindAll<Visitor>()[0];
        VisitorStaticView look = guest.Get<VisitorStaticView>()!;
        Until(() => guest.CurState == Visitor.State.Waiting);
        Assert.Same(look.Normal, look.VisitorSprite.Sprite);
        Tap("GuestSeat");
        Until(() => look.VisitorSprite.Sprite == look.Happy);
        Until(() => guest.CurState == Visitor.State.Walking);
        // The guest must have been seen walking first, or else the wait for the next visit would
        // end at once with the present one.
        Until(() => guest.CurState == Visitor.State.Waiting);   // and back again
    }

    [Fact]
    public void A_bed_is_full_grown_in_the_moment_when_it_is_ripe()
    {
        Open("Kitchen_Beds");
        Node bed = Scenes.FindAll("Tomatoes")[0];
        FigurePlayer plants = bed.GetBelow<FigureView>()!.Player;
        FoodCooking cooking = bed.GetBelow<FoodCooking>()!;
        Assert.Equal("idle", plants.Current?.Name);
        Tap("Tomatoes");
        float grown = 0;
        Until(() =>
        {
            // Keeps the last share seen while the bed grows, because the step may already have
            // changed when the food is ready. With the tolerance below, that share must be at
            // least .97.
            if (plants.Current is { Name: "grow" } entry) grown = entry.Time / entry.Duration;
            return cooking.CurCookingStage == CookingStage.Ready;
        });
        Assert.Equal(1, grown, 0.03f);
        Assert.Equal("ready", plants.Current?.Name);
    }

    [Fact]
    public void With_the_shield_machines_work_by_themselves_and_nothing_burns()
    {
        TrialKitchen.HasShield = true;
        Open("Kitchen_Stove");
        // Nobody has tapped the hen before this, so she must have started by herself.
        Until(() => Scenes.FindAll("Chicken")[0].GetBelow<FoodCooking>()!.CurCookingStage == CookingStage.Ready);
        Tap("Chicken");
        Until(() => !Farmer.HandsFree);
        Tap("Stove");
        // The egg lies in the pan for 30 s and must still be ready afterwards, not burnt.
        Wait(30);
        Node pan = Scenes.FindAll("LeftPan")[0];
        Assert.Equal(CookingStage.Ready, pan.Get<FoodCooking>()!.CurCookingStage);
        Assert.True(pan.GetBelow<CookingTimer>()!.ShieldViewRoot.ActiveInTree);
    }

    /// <summary>What stands at the stops that the player sees.</summary>
    private static string Foods(FoodConveyor conveyor) =>
        string.Join(' ', conveyor.Stops.Skip(1).Select(stop => stop.CurPlatform.FoodPlace.CurFood).OfType<object>());

    private void Open(string page)
    {
        GalleryPage.Open(page);
        // The pattern asks for exactly one farmer, so the wait also covers the time before he
        // exists.
        Until(static () => Scenes.FindAll<Farmer>() is [{ CurState: Farmer.State.Idle }]);
    }

    private void Tap(string station)
    {
        // Several nodes may bear the name; the first one with a farmer's stop below it counts. It
        // throws when there is none.
        BaseFarmerPOI found = Scenes.FindAll(station).Select(static node => node.GetBelow<BaseFarmerPOI>()).OfType<BaseFarmerPOI>().First();
        // The collider may lie beside the origin of its node, so its offset is turned into a place
        // in the world and then on the screen.
        Vector2 middle = found.Get<BoxCollider>()!.Offset;
        Game.Tap(Camera.Main!.ToScreen(found.Node.ToWorld(new Vector3(middle, 0))));
    }

    /// <summary>
    /// Counts 60 frames to the second and drops a fraction of a frame.
    /// </summary>
    private void Wait(float seconds) => Game.Step((int)(seconds * 60));

    /// <summary>
    /// Asks once before each of up to 3600 frames and returns at the first yes. Conditions may
    /// therefore take notes as they are asked, as some of the tests do.
    /// </summary>
    private void Until(Func<bool> condition)
    {
        for (int i = 0; i < 60 * 60; i++)
        {
            if (condition()) return;
            Game.Step();
        }
        Assert.Fail("It did not happen within a minute.");
    }
}
