/*
 * Plays the upgrades shop through its windows and checks what the player sees: the delivery to be
 * signed for, the texts in the details, the truck on a card and the flight of new machines. Each
 * test either presses buttons or sets up the upgrade through the controllers, then looks nodes up
 * by name or type. Tests that need the shop call Open first, since the lookups find only what is
 * already in the scene.
 */
using System.Numerics;

namespace Tillory.Tests;

public sealed class UpgradesShopTests : IDisposable
{
    private readonly MenuGame _game = new("""farm="America" level="12" """, """<balance soft="1000"/>""");

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_old_machine_turns_into_the_new_one_when_the_player_has_signed_for_it()
    {
        Open();
        _game.Press("Buy");
        _game.Press("SoftSkip");
        _game.Wait(.1f);
        Assert.True(IsThere("UpgradesDeliveryWindow")); // or whoever closes the shop at once cooks without what has been paid for
        _game.Wait(2);
        // The skip only ends the waiting. Two seconds later the delivery still shows and no new
        // machine does, because the player has not claimed it yet.
        Assert.Equal((true, 0), (IsThere("Details/Delivery"), CountNewMachines()));

        _game.Press("Claim");
        _game.Wait(1);
        int seen = 0, flying = 0;
        for (int frame = 0; frame < 120; frame++, _game.Game.Step())
        {
            // Adds up icons over all frames, so one icon that is visible for 30 of the 120 frames
            // counts 30. The range below is therefore a time on screen and not a number of
            // machines.
            seen += CountNewMachines();
            flying += Scenes.FindAll("Flying/Fly1").Count;
        }
        Assert.InRange(seen, 20, 100);
        Assert.Equal(0, flying); // the shop covers the button to which it would fly
        Assert.Equal((false, false, true), (IsThere("UpgradesDeliveryWindow"), IsThere("Details/Delivery"), IsThere("Details/Available")));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Half_a_second_less_can_be_seen()
    {
        _game.State.UpgradesController.TryUpgrade("America", "BreadOven");
        Open();
        FarmUpgradesShopWindow shop = Scenes.Find<FarmUpgradesShopWindow>()!;
        shop.TrySelect(Scenes.FindAll<FarmUpgradeCompactView>().Single(static card => card.UpgradeName == "BreadOven"));
        // The oven has had one upgrade already, so these are the times before and after the
        // following one. The half second must survive in the text: neither 2s nor 3s will do.
        Assert.Equal(("4s", "2.5s"), (TextOf("CookingTime/Old"), TextOf("CookingTime/New")));
    }

    [Fact]
    public void A_machine_that_waits_for_its_next_star_says_so_in_its_details_too()
    {
        _game.State.UpgradesController.TryUpgrade("America", "MilletGardenBed");
        Open();
        FarmUpgradesShopWindow shop = Scenes.Find<FarmUpgradesShopWindow>()!;
        shop.TrySelect(Scenes.FindAll<FarmUpgradeCompactView>().Single(static card => card.UpgradeName == "MilletGardenBed"));
        Assert.Equal("Next star after level 16", shop.DetailedView.UpgradeLockedText.Node.Get<Label>()!.Text);
    }

    [Fact]
    public void The_truck_covers_neither_the_name_nor_the_stars_of_what_it_brings()
    {
        // Level 1 at a price of 0, started without the shop, so that the card already has its
        // truck when the window opens.
        _game.State.UpgradesDeliveryController.TryStartDelivery("America", "BreadOven", 1, 0);
        Open();
        FarmUpgradeCompactView card = Scenes.FindAll<FarmUpgradeCompactView>().Single(static card => card.UpgradeName == "BreadOven");
        Rect[] truck = [.. card.ActiveDeliveryIndicatorRoot.GetAllBelow<Graphic>().Select(static part => AreaOf(part.Node))];
        Assert.NotEmpty(truck);
        // Stars that are switched off are left out, as nobody sees them. Each remaining area is
        // held against every part of the truck.
        Assert.All(card.UpgradeLevelViews.Where(static star => star.Node.ActiveInTree).Select(static star => star.Node).Append(card.UpgradeNameText.Node),
            shown => Assert.DoesNotContain(truck, AreaOf(shown).Overlaps));

        // Parts and stars hang under different parents, so their rectangles can be compared only
        // after each is moved by its own world transform.
        static Rect AreaOf(Node part) => part.Rect!.Local.Transform(part.World);
    }

    [Fact]
    public void Machines_fly_from_their_cards_to_the_play_button()
    {
        foreach (string machine in (string[])["BreadOven", "Stove"])
        {
            _game.State.UpgradesDeliveryController.TryStartDelivery("America", machine, 1, 0);
            _game.State.UpgradesDeliveryController.SoftSkipDelivery("America", machine, isTutorial: true);
        }
        // The shop is not opened here: the delivery window comes up by itself, and the play button
        // stays uncovered as a target for the flight.
        _game.Until("UpgradesDeliveryWindow");
        _game.Wait(2);
        // Both places are noted before the claim, because the window with the cards is gone by the
        // end of the flight.
        Vector3 card = Scenes.FindAll("Right/Icon")[0].Position, target = _game.Windows.CommonUi is CommonUi bar ? bar.PlayButtonRoot!.Position : default;
        _game.Press("Claim");
        var flight = new List<Vector3>();
        // Only frames with exactly one Fly2 are kept, so the first and last entries are where that
        // one machine set out and where it was last seen.
        for (int frame = 0; frame < 240; frame++, _game.Game.Step())
            if (Scenes.FindAll("Flying/Fly2") is [var machine]) flight.Add(machine.Position);
        Assert.InRange(Vector3.Distance(flight[0], card), 0, 60);
        // Depth is left out here: the machine has to end over the button on the screen, at
        // whatever Z it flies.
        Assert.InRange(Vector2.Distance(Flat(flight[^1]), Flat(target)), 0, 1);
        Assert.False(IsThere("UpgradesDeliveryWindow"));
        Assert.Empty(_game.Errors);
    }

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);

    private static string TextOf(string name) => Scenes.FindAll(name)[0].Get<Label>()!.Text;

    private static bool IsThere(string name) => Scenes.FindAll(name).Count > 0;

    private static int CountNewMachines() => Scenes.FindAll("Icons/NewIcon").Count;

    private void Open()
    {
        // The window is asked for on the main thread and appears only as the game runs on, hence
        // the waiting after it.
        MainThread.Post(() => new CommonWindowHelper(_game.Windows).TryShowFarmUpgradesShopWindow());
        _game.Until("FarmUpgradesShopWindow");
        _game.Wait(.6f);
    }
}
