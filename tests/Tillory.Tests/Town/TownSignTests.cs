/*
 * Plays the town through its window and checks the signs, panels, speech and goods that the player
 * sees there. Tests bring a building to the middle with LookAt or TapOn, act by taps and presses
 * or by changing the building's state directly, step or wait, then read nodes below the building.
 * State in the game's objects is the yardstick for what the nodes show. Dispose ends every test by
 * requiring that no errors were collected.
 */
namespace Tillory.Tests;

/// <summary>What hangs over the buildings of the town, and what its people say.</summary>
public sealed class TownSignTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no case sees the coins or
    /// roads of another.
    /// </summary>
    private readonly TownGame _game = new();

    private MetaCommonComponents Town => _game.Town;

    public void Dispose()
    {
        // The speed is static and outlives the game, so a test that fails while it is raised would
        // otherwise speed up the next one.
        MetaController.MetaGameplaySpeed = 1;
        _game.Dispose();
        // Comes after the disposal, so that errors raised while the game closes count as well.
        Assert.Empty(_game.Errors);
    }

    [Theory]
    [InlineData("Bakery", "Bakery", 2)]
    [InlineData("BurgerShop", "Burger Garden", 5)]
    [InlineData("AlphaMarket", "Red Market", 4)]
    [InlineData("WheatField_0", "Wheat Field", 1)]
    public void A_short_tap_tells_what_a_building_has_until_the_next_press(string id, string title, int goods)
    {
        // TapOn puts the building in the middle of the window and taps there, so the tap goes
        // through the same input as a player's.
        _game.TapOn(id);
        Node panel = _game.Find(id).Node.Find("Panel")!;
        Assert.True(panel.ActiveInTree);
        Assert.Equal(title, panel.Find("Title")!.Get<Label>()!.Text);
        Assert.Equal(goods, panel.GetAllBelow<ResourceSetup>().Count);

        // A quarter of the way across the window is away from the building in the middle. There is
        // no release before the check: the press alone has to close the panel.
        _game.Game.Press(Screen.Size / 4);
        _game.Game.Step();
        Assert.False(panel.Active);
    }

    [Fact]
    public void A_press_that_wants_to_move_a_building_tells_nothing()
    {
        _game.LookAt("Bakery");
        _game.Game.Press(Screen.Size / 2);
        // Held for .35 seconds, the press must no longer count as a tap, so the release after it
        // may not open the panel.
        _game.Wait(.35f);
        _game.Game.Release(Screen.Size / 2);
        _game.Game.Step();
        Assert.False(_game.Find("Bakery").Node.Find("Panel")!.Active);
    }

    [Fact]
    public void The_whole_barn_shows_the_materials_in_it_at_the_middle_of_the_window()
    {
        _game.TapOn("Barn");
        Node panel = _game.Find("Barn").Node.Find("Panel")!;
        Assert.Equal("1000 1000 1000 1000 1000", string.Join(' ', panel.GetAllBelow<MetaBarnCollectibleView>().Select(static view => view.AmountText.Text)));
        // The panel gets a second to arrive. Only X is compared with the camera, to within one
        // unit.
        _game.Wait(1);
        Assert.Equal(Camera.Main!.Node.Position.X, panel.Position.X, 1f);
    }

    [Fact]
    public void Coins_are_collected_from_their_sign_which_counts_them_down_and_need_no_lesson_from_then_on()
    {
        var market = (RuntimeMetaPlacedMarketState)_game.Find("AlphaMarket").ObjectState!;
        market.OrderLogic.CheatAddStoredCoins(37);
        // Gives the sign time to take in the new coins. The amount is read only afterwards, since
        // customers may have paid in the meantime and it need not be 37.
        _game.Wait(2.1f);
        int coins = market.OrderLogic.StoredCoins, before = _game.State.BalanceController.Soft;
        _game.LookAt("AlphaMarket");
        _game.Game.Tap("AlphaMarket/Signs/Board/StoredCoins/Coins");
        // The balance has the whole sum right after the tap, while the label still counts down.
        Assert.Equal(before + coins, _game.State.BalanceController.Soft);
        Assert.True(_game.State.TutorialController.IsTutorialFinished(ManuallyStartedTutorialNames.MetaMarketReward));
        Label count = _game.Find("AlphaMarket").Node.Find("Count")!.Get<Label>()!;
        _game.Wait(1);
        // Halfway through, the label must show neither the full sum nor nothing: with 37 coins, 1
        // to 36 will do.
        Assert.InRange(int.Parse(count.Text), 1, coins - 1);
        _game.Wait(2);
        // Compared with what the market holds now and not with zero, because somebody may have
        // paid since the tap. The label is visible only if there is something to collect.
        Assert.Equal($"{market.OrderLogic.StoredCoins}", count.Text);
        Assert.Equal(market.OrderLogic.StoredCoins > 0, count.Node.ActiveInTree);
    }

    /// <summary>Somebody brings more than there is room for while the player has a finger on the coins, and takes it away again.</summary>
    [Fact]
    public void Coins_that_shake_under_a_finger_keep_their_size()
    {
        RuntimeMetaOrderLogic orders = ((RuntimeMetaPlacedMarketState)_game.Find("AlphaMarket").ObjectState!).OrderLogic;
        orders.CheatAddStoredCoins(1000);
        _game.Wait(3);
        _game.LookAt("AlphaMarket");
        Node count = _game.Find("AlphaMarket").Node.Find("Count")!;
        // Measured before the press, as the size to which the coins must return.
        float size = SizeAtRest();
        _game.Game.Press(Camera.Main!.ToScreen(count.Position));
        _game.Wait(.1f);
        orders.CheatAddStoredCoins(1);
        _game.Wait(.1f);
        // The finger slides off before it is lifted, so the press ends away from the coins.
        _game.Game.Move(Screen.Size / 4);
        _game.Wait(1);
        _game.Game.Release(Screen.Size / 4);
        Assert.Equal(size, SizeAtRest(), .001f);

        // Others may come at any moment, and the coins shake again.
        float SizeAtRest()
        {
            float last = 0;
            // C# reads the left side before the assignment on the right, so this compares the size
            // of the last check with the present one. Sizes of 1, 1.2 and 1.2 give false (0 and
            // 1), false (1 and 1.2), then true.
            _game.Until(() => last == (last = count.WorldScale.X), "coins at rest");
            return last;
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(37)]
    public void Whoever_taps_a_house_hears_its_people_also_while_coins_fly(int coins)
    {
        if (coins > 0)
        {
            ((RuntimeMetaPlacedMarketState)_game.Find("AlphaMarket").ObjectState!).OrderLogic.CheatAddStoredCoins(coins);
            _game.LookAt("AlphaMarket");
            // No wait follows, so the house is tapped while the coins are still on their way.
            _game.Game.Tap("AlphaMarket/Signs/Board/StoredCoins/Coins");
        }
        _game.TapOn("House_0_1");
        Assert.Contains(Scenes.FindAll<BaseMetaDialogView>(), static voice => voice.IsShowing);
    }

    [Fact]
    public void A_house_without_a_road_says_so_and_leads_to_one()
    {
        PlaceableMetaObject house = _game.Find("House_0_1");
        Node sign = house.Node.Find("Sign")!, wish = house.Node.Find("Wish")!;
        Assert.False(sign.Active);
        Assert.True(wish.Active);
        // Set on the state itself, without touching any road. LookAt then steps a frame, after
        // which the sign must have taken the place of the wish.
        house.ObjectState!.IsConnectedToMainRoad = false;
        _game.LookAt("House_0_1");
        Assert.True(sign.Active);
        Assert.False(wish.Active);
        _game.Game.Tap("House_0/Signs/Board/RoadSign/Sign");
        Assert.True(sign.Find("Why")!.Active);
        _game.Game.Tap("House_0/Signs/Board/RoadSign/Sign/Why");
        Assert.True(_game.Building.IsPlacingRoad);
        // Entrances are offsets from the house. For a house at (10, 4) and a road begun at (10,
        // 3), the difference (0, -1) must be among them.
        Assert.Contains(_game.Building.MetaRoadPlacer.SelectedPos - house.ObjectState.Coords, house.ObjectState.Entrances);
        _game.Building.TryFinishPlacing(saveChanges: false);
        // No frame passes before the check, so the sign has to follow the state at once.
        house.ObjectState.IsConnectedToMainRoad = true;
        Assert.False(sign.Active);
    }

    /// <summary>Whoever has a figure next must not go on with what the last one was saying or carrying.</summary>
    [Fact]
    public void Whoever_leaves_takes_their_words_and_goods_along()
    {
        // At ten times the speed somebody with goods turns up sooner. The speed goes back to 1
        // before the speech, so that it is still showing after half a second.
        MetaController.MetaGameplaySpeed = 10;
        MetaActiveCharacterView? courier = null;
        _game.Until(() =>
        {
            courier = Town.NpcParent.GetAllBelow<MetaActiveCharacterView>().Find(static view => view.CharacterState!.TransferResourceType.Length > 0);
            return courier != null;
        }, "somebody who carries goods");
        MetaController.MetaGameplaySpeed = 1;
        // Kept here because Return clears CharacterState, and the state is needed to take the same
        // figure out again at the end.
        RuntimeMetaActiveCharacterState state = courier!.CharacterState!;
        courier.DialogController!.ShowRandomDialog();
        _game.Wait(.5f);
        Assert.True(courier.DialogController.MetaDialogView.IsShowing);
        Assert.Single(courier.ResourceRoot.Children);

        Town.MetaCharacterPool.Return(courier);
        _game.Game.Step();
        Assert.False(courier.DialogController.MetaDialogView.IsShowing);
        Assert.False(courier.DialogController.MetaDialogView.Root.Active);
        Assert.Empty(courier.ResourceRoot.Children);
        Assert.Null(courier.CharacterState);
        // Gives the figure back to whom it belonged, or the town would miss it when they really leave.
        while (Town.MetaCharacterPool.Take(state, Town) != courier) { }
    }

    /// <summary>Everything that is stored can be seen: no shelf is too short, and none is missing.</summary>
    [Fact]
    public void There_is_a_place_for_each_crate()
    {
        // Collects every mismatch first, so that one failure names them all.
        var missing = new List<string>();
        foreach (PlaceableMetaObject thing in Town.BuildManager.IdToPlacedObject.Values)
        {
            // Markets give their storages by goods. Factories with exactly one production line
            // give their inputs and the one output, and anything else has nothing to check.
            IEnumerable<(string Goods, RuntimeMetaProductionInternalStorage Storage)> storages = thing.ObjectState switch
            {
                RuntimeMetaPlacedMarketState market => market.InternalStorages.Select(static item => (item.Key, item.Value)),
                RuntimeMetaPlacedFactoryState { ProductionLineStates.Count: 1 } factory => factory.InputInternalStorages
                    .Select(static item => (item.Key, item.Value)).Append((factory.ProducingResourceType, factory.ProductionLineStates[0].OutputInternalStorage)),
                _ => [],
            };
            foreach ((string goods, RuntimeMetaProductionInternalStorage storage) in storages)
            {
                // A shelf bears the name of its goods. If there is none, the count is 0 and is
                // reported unless the storage holds nothing either.
                int places = thing.Node.GetAllBelow<MetaSimpleStorageAnimationController>().Find(shelf => shelf.Node.Name == goods)
                    ?.Node.GetAllBelow<FigureView>().Count ?? 0;
                // Too many places fail as well as too few: 4 figures for a storage of 6 are
                // reported, and so are 8.
                if (places != storage.MaxAmount) missing.Add($"{thing.ObjectState!.Type} has {places} places for {storage.MaxAmount} {goods}");
            }
        }
        Assert.Empty(missing);
    }
}
