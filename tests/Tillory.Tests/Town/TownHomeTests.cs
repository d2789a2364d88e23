namespace Tillory.Tests;

/// <summary>The town as the player comes home to it: what they repair, build and get there.</summary>
public sealed class TownHomeTests : IDisposable
{
    private PlayedGame _game = new();

    private static MetaController Meta => GameState.Instance.MetaController;
    private static MetaCommonComponents Town => Scenes.Find<MetaCommonComponents>()!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Whoever_comes_home_for_the_first_time_gives_the_house_walls_with_two_taps()
    {
        File.WriteAllText(Path.Combine(_game.Data, "save.xml"),
            """<root client="35000017" version="25"><progress farm="America" level="1"/><comics shown="true"/><balance soft="300"/></root>""");
        _game.Start();
        _game.Until("PlayButton");
        _game.Wait(6);
        // The finger was on the purse already when the lesson began.
        EventSystem.Click(Scenes.Find<SoftView>()!.BackgroundOpenShopButton.Node);
        _game.Wait(1);
        Assert.False(_game.Windows.HasWindows);
        int taps = 0;
        for (; Pupil.IsInLesson && taps < 10; taps++, _game.Wait(2)) Pupil.Tap(_game.Game);
        _game.Wait(4);
        Assert.Equal((2, true, 250), (taps, IsRepaired("MainHouse", "Walls"), _game.State.BalanceController.Soft));
        Assert.Equal("main_house_step_1", Find("MainHouse").Node.GetBelow<SpriteView>()!.Sprite!.Name);
        Assert.True(EventSystem.Enabled);
        Assert.Empty(_game.Errors);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)]
    [InlineData(1720, 720)]
    public void Whoever_comes_home_for_the_first_time_sees_the_town_and_then_all_of_the_old_house(int width, int height)
    {
        File.WriteAllText(Path.Combine(_game.Data, "save.xml"),
            """<root client="35000017" version="25"><progress farm="America" level="1"/><comics shown="true"/><balance soft="300"/></root>""");
        _game.Start();
        Screen.SetSize(width, height);
        for (int i = 0; !RunningLesson.Is("MetaMainHouseRestoration"); i++)
        {
            Assert.True(i < 200);
            _game.Windows.HideAllWindows(force: true);
            _game.Wait(.1f);
        }
        Node teacher = TutorialManager.Instance!.TutorialStepView.Bubble.Node;
        _game.Wait(1.5f);
        Assert.Equal((MetaCommonComponents.MaxCameraSize, false, false), (Town.Camera.Size, teacher.ActiveInTree, HoleScreen.Instance!.IsActive));
        Assert.All(["MainHouse", "Barn", "Bakery", "Mill", "House_0_0"], thing => CheckWholeInView(AreaOf(thing)));

        _game.Wait(4);
        Assert.True(teacher.ActiveInTree);
        Rect house = AreaOf("MainHouse");
        CheckWholeInView(house);
        Assert.False(AreaOfPage(teacher).Overlaps(house));
        Assert.True(house.Height > Town.Camera.View.Height * .35f);

        static void CheckWholeInView(Rect area)
        {
            Assert.Equal(area, area.Intersect(Town.Camera.View));
            Assert.All([Town.Frame!.TopBar, Town.Frame.BottomBar], bar => Assert.False(AreaOfPage(bar).Overlaps(area), bar.Name));
        }

        static Rect AreaOfPage(Node part) => part.Rect!.Local.Transform(part.World);
        static Rect AreaOf(string thing) => Find(thing).Node.GetAllBelow<SpriteView>().MaxBy(static view => view.Bounds.Height)!.Bounds;
    }

    /// <summary>Another building is on its way: only the market's builders hurry for free.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    [InlineData(false, true)]
    public void Whoever_has_nothing_but_coins_learns_to_build_a_market_unless_there_is_one(bool hasMarket, bool isSlow = false)
    {
        ComeHome(level: 9, Materials(0));
        string house = BeginToBuild("House_0").Id;
        if (hasMarket) BeginToBuild("AlphaMarket");
        ComeBack();
        Assert.Equal(hasMarket ? "" : "MetaMarketBuilding", RunningLesson.CurTutorialName);
        if (hasMarket) return;
        // The other building may stand in the light.
        Find(house).Node.GetBelow<MetaBuildingTimerView>()!.SkipButton.OnClicked(new Touch());
        Assert.False(Town.Windows.HasWindows);
        // Whoever closes the game in the middle of the lesson finds it again.
        Pupil.Tap(_game.Game);
        _game.Wait(2);
        Assert.Equal(1, RunningLesson.CurTutorialStepIndex);
        Reopen();
        Assert.Equal("MetaMarketBuilding", RunningLesson.CurTutorialName);
        for (int taps = 0; Pupil.IsInLesson && taps < 10; taps++, _game.Wait(2))
        {
            // The builders may be done before anybody hurries them.
            if (isSlow && RunningLesson.CurTutorialStepIndex == 3)
            {
                PlayedGame.GoTo(Time.Calendar.GetUtcNow().AddHours(1));
                continue;
            }
            if (!Town.BuildManager.IsPlacingBuilding)
            {
                Pupil.Tap(_game.Game);
                continue;
            }
            TryToMoveBehindBubble(Town.BuildManager.MetaObjectPlacer);
            TryToBuildAwayFromRoads(Town.BuildManager);
            // A good place has been found already.
            _game.Wait(.5f);
            _game.Press("Done/Button");
        }
        Assert.False(Pupil.IsInLesson);
        Assert.Equal([("AlphaMarket", true), ("House_0", isSlow)], Meta.RuntimeMetaGridState!.PlacedStates.Values.OfType<BaseRuntimeMetaProductionState>()
            .Where(static placed => !placed.IsRestorationObject).Select(static placed => (placed.Type, placed.IsBuildingComplete)).Order());
        Assert.True(Meta.RuntimeMetaGridState.PlacedStates["AlphaMarket"].IsConnectedToMainRoad);
        Assert.Equal(300 - Meta.GetObjectPriceInfo("AlphaMarket")!.Soft, _game.State.BalanceController.Soft);
        Assert.Empty(_game.Errors);
    }

    /// <summary>Whoever moves in wants bread, and nobody sells any yet.</summary>
    [Fact]
    public void With_the_first_neighbour_the_town_needs_a_market()
    {
        ComeHome(level: 9, Materials(9));
        while (Meta.GetNextRestorationObject() is { ObjectName: not "House_0_0" } next) Meta.SetRestorationObjectStepUnlockShown(next.ObjectName, next.StepName);
        ComeBack();
        Assert.Equal("MetaHouseRestoration", RunningLesson.CurTutorialName);
        for (int taps = 0; taps < 2; taps++, _game.Wait(2)) Pupil.Tap(_game.Game);
        _game.Wait(4);
        Assert.Equal((true, "MetaMarketBuilding"), (IsRepaired("House_0_0", "Repair"), RunningLesson.CurTutorialName));
        Assert.Empty(_game.Errors);
    }

    /// <summary>Whoever taps what grandma says does not lose sight of the market.</summary>
    private void TryToMoveBehindBubble(MetaObjectPlacer hand)
    {
        GridCoords seen = hand.SelectedCoords;
        _game.Game.Tap("StepView/Bubble");
        Assert.Equal(seen, hand.SelectedCoords);
    }

    /// <summary>Nobody could come to a market there. The button for it is hidden, but that is not what prevents it.</summary>
    private static void TryToBuildAwayFromRoads(MetaBuildManager building)
    {
        MetaObjectPlacer hand = building.MetaObjectPlacer;
        GridCoords good = hand.SelectedCoords;
        foreach (GridCoords far in from x in Enumerable.Range(-15, 31) from y in Enumerable.Range(-15, 31) select new GridCoords(x, y))
        {
            building.TryPlaceSelectedObject(good + far);
            if (!hand.SelectedOverlap && !building.CanFinishPlacing) break;
        }
        Assert.Equal((false, false), (hand.SelectedOverlap, building.CanFinishPlacing));
        building.TryFinishPlacingFromMenu(saveChanges: true);
        Assert.True(building.IsPlacingBuilding);
        building.TryPlaceSelectedObject(good);
    }

    [Fact]
    public void The_first_coins_are_shown_over_the_market_and_not_over_the_café()
    {
        ComeHome(level: 38, Materials(0));
        while (Meta.GetNextRestorationObject() is { } next && Meta.IsRestorationObjectStepUnlocked(next.ObjectName, next.StepName))
            Meta.SetRestorationObjectStepUnlockShown(next.ObjectName, next.StepName);
        RuntimeMetaOrderLogic[] earning = [.. ((string[])["BurgerShop", "AlphaMarket"])
            .Select(static id => ((IMetaOrderProvider)Meta.RuntimeMetaGridState!.PlacedStates[id]).OrderLogic!)];
        foreach (RuntimeMetaOrderLogic till in earning) till.OnOrderCompleted();
        ComeBack();
        Assert.Equal("MetaMarketReward", RunningLesson.CurTutorialName);
        Pupil.Tap(_game.Game);
        _game.Wait(1);
        Assert.Equal((true, false, false), (earning[0].StoredCoins > 0, earning[1].StoredCoins > 0, Pupil.IsInLesson));
        Assert.Empty(_game.Errors);
    }

    /// <summary>They came in while the game was closed, and cannot be taken yet.</summary>
    [Fact]
    public void Nobody_is_sent_for_the_coins_of_a_market_that_is_still_being_built()
    {
        ComeHome(level: 38, Materials(0));
        var market = (RuntimeMetaPlacedMarketState)Meta.RuntimeMetaGridState!.CreateNewPlacedObjectState("AlphaMarket", new GridCoords(0, 0))!;
        TownGame.PlaceBesideMainRoad(market);
        market.OrderLogic.OnOrderCompleted();
        Assert.Equal((true, false), (market.IsConnectedToMainRoad, market.IsReady));
        ComeBack();
        Assert.NotEqual("MetaMarketReward", RunningLesson.CurTutorialName);
    }

    /// <summary>The player has won five levels, and repaired the farmhouse and the barn.</summary>
    [Fact]
    public void The_barn_is_not_empty_when_it_opens()
    {
        ComeHome(level: 1, "");
        CollectiblesController materials = _game.State.CollectiblesController;
        for (int level = 0; level < 5; level++)
            foreach (RewardCollectibleInfo part in _game.State.FarmController.GetLevelInfoById(new LevelId("America", level))!.LevelRewardInfo.Collectibles)
                materials.AddCollectible(part.CollectibleType, part.Amount);
        foreach (MetaRestorationObjectStepInfo step in ((string[])["MainHouse", "Barn"]).SelectMany(static name => Meta.GetRestorationObjectInfo(name)!.StepInfos))
            foreach (MetaObjectCollectiblePriceInfo part in step.PriceInfo.CollectiblePriceInfos) materials.SubtractCollectible(part.Type, part.Amount);
        Assert.Equal(5, materials.AllCollectibleStates.Values.Count(static state => state.Amount > 0));
    }

    /// <summary>What the shop has taken may be missing for the last repairs, and endless levels bring none.</summary>
    [Fact]
    public void A_town_that_goes_on_growing_brings_every_material()
    {
        ComeHome(level: 1, "");
        MetaFarmEndlessLevelInfo endless = Meta.FarmEndlessLevelInfo;
        RewardInfo gifts = endless.IntermediateRewardInfos[0].RewardInfo + endless.CompleteRewardInfo;
        Assert.Equal(5, gifts.Collectibles.Count);
    }

    [Fact]
    public void Nothing_covers_what_a_lesson_has_just_opened_or_what_the_player_builds()
    {
        ComeHome(level: 5, Materials(9));
        foreach ((string name, string step) in (ReadOnlySpan<(string, string)>)[("MainHouse", "Walls"), ("MainHouse", "Roof"), ("Barn", "Walls")])
            Meta.SetRestorationObjectStepUnlockShown(name, step);
        ComeBack();
        Assert.Equal("MetaBarnRestoration", RunningLesson.CurTutorialName);
        _game.State.UpgradesDeliveryController.TryStartDelivery("America", "BreadOven", 1, 0);
        _game.State.UpgradesDeliveryController.SoftSkipDelivery("America", "BreadOven", isTutorial: true);
        for (int taps = 0; Pupil.IsInLesson && taps < 10; taps++, _game.Wait(2)) Pupil.Tap(_game.Game);
        Assert.Equal((false, true), (_game.Windows.HasWindows, Find("Barn").Node.GetBelow<MetaBarnView>()!.Root.Active));
        Assert.True(Town.BuildManager.StartPlacingRoad("DirtRoad"));
        _game.Wait(6);
        Assert.False(_game.Windows.HasWindows);
        Town.BuildManager.TryFinishPlacing(saveChanges: false);
        _game.Wait(6);
        Assert.True(_game.Windows.HasActiveWindow<UpgradesDeliveryWindow>());
        Assert.Empty(_game.Errors);
    }

    /// <summary>Elsewhere the first asks nothing, and the second takes the field into the hand.</summary>
    [Theory]
    [InlineData(.35f)]
    [InlineData(.7f)]
    public void Whoever_presses_slowly_learns_all_the_same_what_a_field_makes(float seconds)
    {
        ComeHome(level: 6, Materials(9));
        while (Meta.GetNextRestorationObject() is { ObjectName: not "WheatField_0" } next) Meta.SetRestorationObjectStepUnlockShown(next.ObjectName, next.StepName);
        ComeBack();
        for (int taps = 0; RunningLesson.Is("MetaWheatFieldRestoration") && taps < 5; taps++)
        {
            System.Numerics.Vector2 hand = Camera.Main!.ToScreen(TutorialManager.Instance!.TutorialStepView.Cursors[0].Node.Position);
            _game.Game.Press(hand);
            _game.Wait(seconds);
            _game.Game.Release(hand);
            _game.Wait(6);
        }
        Assert.Equal((true, true, false), (Town.BuildManager.IsIdle, _game.State.TutorialController.IsTutorialFinished("MetaWheatFieldRestoration"), RunningLesson.IsActive));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void One_ruin_after_the_other_becomes_a_house_and_then_the_land_opens()
    {
        Open(level: 14, """<balance soft="5000"/>""" + Materials(99));
        MetaRegionView[] closed = [.. Scenes.FindAll<MetaRegionView>()];
        Assert.Contains(closed, static land => land.RegionId == "Zone2");
        for (int repairs = 0; repairs < 10; repairs++)
        {
            MetaRestorationStep next = Meta.GetNextRestorationObject()!.Value;
            Town.Windows.TryShowMetaRestorationWindow(next.ObjectName);
            _game.Wait(2);
            _game.Press("Restore");
            Assert.True(IsRepaired(next.ObjectName, next.StepName));
            Assert.False(EventSystem.Enabled);
            _game.Wait(6);
            Assert.True(EventSystem.Enabled);
        }
        Assert.All(["Bakery", "Mill", "House_0_0", "House_1_0"], static name => Assert.True(IsSeenWhole(name)));
        _game.Wait(5);
        Assert.DoesNotContain(Scenes.FindAll<MetaRegionView>(), static land => land.RegionId == "Zone2");
        Assert.Equal(closed.Count(static land => land.RegionId != "Zone2"), Scenes.FindAll<MetaRegionView>().Count);
        Assert.Empty(_game.Errors);
    }

    /// <summary>Then his house is whole at once.</summary>
    [Fact]
    public void Grandpa_moves_in_also_while_all_dust_lies_elsewhere()
    {
        Open(level: 14, """<balance soft="5000"/>""" + Materials(99));
        MetaBuildingAnimationControllerPool dust = Town.MetaBuildingAnimationControllerPool;
        dust.GetMetaBuildingAnimationControllers(dust.Size);
        Town.Windows.TryShowMetaRestorationWindow("House_0_0");
        _game.Wait(2);
        _game.Press("Restore");
        Assert.True(Find("House_0_0").Node.GetBelow<MetaZuzudAnimationController>(inactiveToo: true)!.Root.Active);
    }

    [Fact]
    public void Buttons_are_away_while_a_repair_takes_their_taps_and_work_while_the_camera_still_returns()
    {
        Open(level: 14, """<balance soft="5000"/>""" + Materials(99));
        Node play = Scenes.Find<MainMenuPlayButton>()!.Button.Node;
        Town.Windows.TryShowMetaRestorationWindow("MainHouse");
        _game.Wait(2);
        Assert.False(IsInView());
        _game.Press("Restore");
        _game.Wait(.5f);
        Assert.Equal((false, false), (EventSystem.Enabled, IsInView()));
        _game.Until(static () => EventSystem.Enabled);
        _game.Wait(.4f);
        Assert.Equal((true, true), (Town.MetaCameraAnimationController.IsActive, IsInView()));
        TapOn(play);
        Assert.True(_game.Windows.HasActiveWindow<PlayWindow>());
        Assert.Empty(_game.Errors);

        bool IsInView() => Camera.Main!.Pixels.Contains(Camera.Main.ToScreen(play.Position));
    }

    [Fact]
    public void What_lies_in_storage_can_be_put_down_also_while_the_shop_does_not_sell_it_yet()
    {
        Open(level: 12, "");
        Meta.StoreObject("Lamp", 1);
        Assert.False(Meta.IsObjectUnlocked("Lamp"));
        _game.Press("Build");
        _game.Press("Inventory");
        TapOn(Scenes.Find<MetaShopWindow>()!.ObjectItems[0].Node);
        Assert.True(Town.BuildManager.IsPlacingBuilding);
    }

    [Fact]
    public void Whoever_lacks_only_materials_buys_them_in_the_shop_and_pays_for_the_market_when_it_stands()
    {
        Open(level: 22, """<balance soft="2000"/>""" + Materials(0), farm: "Sunny");
        _game.Press("Build");
        _game.Press("Social");
        MetaShopWindowObjectItem card = Scenes.Find<MetaShopWindow>()!.ObjectItems.First(static item => item.ObjectType == "BetaMarket");
        MetaObjectPriceInfo price = Meta.GetObjectPriceInfo("BetaMarket")!;
        int materials = price.CollectiblePriceInfos.Sum(static part => part.Amount * Meta.GetCollectiblePrice(part.Type));

        TapOn(card.Node);
        Assert.Equal($"{materials}", Scenes.Find<MetaShopWindowBuyCollectiblesModule>()!.PriceText.Text);
        _game.Press("Buy");
        _game.Wait(1);
        Assert.Equal(2000 - materials, _game.State.BalanceController.Soft);

        TapOn(card.Node);
        Assert.Equal((true, false), (Town.BuildManager.IsPlacingBuilding, _game.Windows.HasWindows));
        Assert.Equal(2000 - materials, _game.State.BalanceController.Soft);
        Assert.Empty(_game.Errors);
    }

    /// <summary>The gift waits in the saved game before it counts as taken.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_gift_of_the_town_comes_once_wherever_the_game_is_closed(bool isClosed)
    {
        Open(level: 12, """<balance soft="100"/>""" + Materials(0));
        foreach (string name in (string[])["Barn", "WheatField_0", "Mill", "Bakery"])
            foreach (MetaRestorationObjectStepInfo step in Meta.GetRestorationObjectInfo(name)!.StepInfos)
                Meta.SetRestorationObjectStepUnlockShown(name, step.Name);
        Assert.True(IsSeenWhole("Mill"));
        RewardInfo reward = Meta.GetUnclaimedProgressReward()!;
        Assert.True(Scenes.Find<TownGift>()!.Root.Node.Active);
        Town.Windows.TryShowMetaProgressRewardWindow();
        _game.Wait(1);
        _game.Press("Claim");
        Assert.Null(Meta.GetUnclaimedProgressReward());
        Assert.False(Scenes.Find<TownGift>()!.Root.Node.Active);
        if (isClosed)
        {
            _game.Start();
            _game.Until("PlayButton");
            _game.Wait(1);
        }
        else
        {
            _game.Wait(2);
            _game.Windows.HideAllWindows(force: true);
            _game.Wait(1);
        }
        Assert.Equal(100 + reward.Soft, _game.State.BalanceController.Soft);
        Assert.Equal(reward.Collectibles.Sum(static part => part.Amount),
            _game.State.CollectiblesController.AllCollectibleStates.Values.Sum(static state => state.Amount));
        Assert.Empty(_game.State.RewardController.PendingRewardIds);
    }

    [Fact]
    public void A_building_is_hurried_for_money_or_for_a_clip_also_when_the_window_has_closed_meanwhile()
    {
        Open(level: 12, """<balance soft="100"/>""");
        var clip = new TestAds();
        _game.State.AdvertisementController.ActiveProvider = clip;
        BaseRuntimeMetaPlacedObjectState house = BeginToBuild("House_0"), field = BeginToBuild("WheatField");
        Town.Windows.TryShowMetaBuildingsSkipConfirmationWindow(house.Id);
        _game.Wait(1);
        _game.Press("Watch");
        _game.Press("Close");
        Town.Windows.TryShowMetaBuildingsSkipConfirmationWindow(field.Id);
        _game.Wait(1);
        clip.End();
        _game.Wait(.2f);
        Assert.Equal((true, false), (house.IsBuildingComplete, field.IsBuildingComplete));

        int price = Meta.GetBuildingSkipPrice(TimeDelta.FromSec(field.BuildingTimeLeft));
        _game.Press("Confirm");
        Assert.Equal((true, 100 - price), (field.IsBuildingComplete, _game.State.BalanceController.Soft));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void The_price_of_hurrying_falls_while_the_player_thinks_about_it_until_there_is_nothing_to_hurry()
    {
        Open(level: 25, more: "");
        BaseRuntimeMetaPlacedObjectState shop = BeginToBuild("BurgerShop");
        Town.Windows.TryShowMetaBuildingsSkipConfirmationWindow(shop.Id);
        _game.Wait(1);
        Label price = Scenes.Find<MetaBuildingSkipConfirmationWindow>()!.PriceText;
        int first = int.Parse(price.Text);
        PlayedGame.GoTo(Time.Calendar.GetUtcNow().AddSeconds(shop.BuildingTimeLeft - 60));
        _game.Until(() => int.Parse(price.Text) < first);
        Assert.Equal($"{Meta.GetBuildingSkipPrice(TimeDelta.FromSec(50))}", price.Text);

        PlayedGame.GoTo(Time.Calendar.GetUtcNow().AddHours(1));
        _game.Wait(1);
        Assert.Equal((true, false), (shop.IsBuildingComplete, _game.Windows.HasActiveWindow<MetaBuildingSkipConfirmationWindow>()));
        Assert.Empty(_game.Errors);
    }

    private static bool IsRepaired(string name, string step) => Meta.IsRestorationObjectStepUnlockShown(name, step);

    private static bool IsSeenWhole(string name) => Find(name).Node.GetBelow<MetaRestorationProductionAnimationController>()!.RestoredRoot.Active;

    private static PlaceableMetaObject Find(string id) => Town.BuildManager.IdToPlacedObject[id];

    private static BaseRuntimeMetaPlacedObjectState BeginToBuild(string type)
    {
        BaseRuntimeMetaPlacedObjectState site = Meta.RuntimeMetaGridState!.CreateNewPlacedObjectState(type, GridCoords.Empty)!;
        TownGame.PlaceBesideMainRoad(site);
        return site;
    }

    private static string Materials(int each)
    {
        string[] names = ["Wood", "Nails", "Bricks", "Glass", "Paint"];
        return $"""<collectibles>{string.Concat(names.Select(name => $"<collectible name='{name}' amount='{each}' initial_given='true'/>"))}</collectibles>""";
    }

    private void Open(int level, string more, string farm = "America")
    {
        _game.Dispose();
        _game = new MenuGame($"""farm="{farm}" level="{level}" """, more);
    }

    /// <summary>Opens the game for somebody who knows what the kitchen is for, but not the town.</summary>
    private void ComeHome(int level, string more)
    {
        File.WriteAllText(Path.Combine(_game.Data, "save.xml"), $"""
            <root client="35000017" version="25"><progress farm="America" level="{level}"/><comics shown="true"/><balance soft="0"/>{MenuGame.Stories}{more}</root>
            """);
        Reopen();
    }

    private void Reopen()
    {
        _game.Start();
        Time.RealClock = static () => Time.UnscaledNow;   // the menu looks at it once a second
        _game.Until("PlayButton");
        _game.Wait(1);
    }

    /// <summary>Once more, with money: now there is something to learn.</summary>
    private void ComeBack()
    {
        _game.State.BalanceController.AddSoft(300, "test");
        _game.State.UpgradesController.SetNeedToShowUnlockedUpgradesShown();
        _game.Windows.HideAllWindows(force: true);
        MainThread.Post(static () => FarmContext.Instance.LoadingService.LoadMainMenu());
        _game.Wait(.2f);
        _game.Until("PlayButton");
        _game.Wait(2);
    }

    /// <summary>A player's tap on one of many things with the same name.</summary>
    private void TapOn(Node node)
    {
        _game.Game.Look();
        _game.Game.Tap(Camera.Main!.ToScreen(node.ToWorld(new System.Numerics.Vector3(node.Rect!.Local.Center, 0))));
        _game.Wait(1);
    }
}
