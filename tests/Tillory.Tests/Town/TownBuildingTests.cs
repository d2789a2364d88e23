using System.Numerics;

namespace Tillory.Tests;

/// <summary>The player rebuilds the town as it comes with the game, with the mouse.</summary>
public sealed class TownBuildingTests : IDisposable
{
    private readonly TownGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_new_house_is_paid_for_when_it_is_put_down()
    {
        string before = _game.Things;
        int price = _game.Meta.GetObjectPriceInfo("House_0")!.Soft;
        _game.LookAt(8, -5);
        _game.Building.StartPlacingBuilding("House_0", isPlacingStoredBuilding: false);
        // There stands the café, so it begins on the nearest free land beside a road, and the camera goes there.
        BaseRuntimeMetaPlacedObjectState house = _game.Building.MetaObjectPlacer.SelectedState!;
        _game.Wait(1);
        Assert.NotEmpty(Scenes.FindAll("Done"));
        Assert.Contains(house.Entrances, entrance => _game.Grid.IsConnectedRoad(house.Coords + entrance));
        Assert.Equal(house.Coords, _game.Town.GetCurCameraGridCoords());
        _game.Building.TryPlaceSelectedObject(new GridCoords(8, -5));
        _game.Wait(.1f);
        Assert.Empty(Scenes.FindAll("Done"));
        Assert.Equal(TownGame.Soft, _game.State.BalanceController.Soft);

        string placed = $"House_0 ({TapFreeCell()})";
        _game.Press("Done/Button");
        _game.Wait(1);
        Assert.True(_game.Building.IsIdle);
        Assert.Equal(TownGame.Soft - price, _game.State.BalanceController.Soft);
        Assert.Contains(placed, _game.Things, StringComparison.Ordinal);
        Assert.Equal(before.Length + placed.Length + 1, _game.Things.Length);

        string things = _game.Things;
        _game.OpenTown();
        Assert.Equal(things, _game.Things);
        Assert.Equal(TownGame.Soft - price, _game.State.BalanceController.Soft);
        Assert.Empty(_game.Errors);
    }

    [Theory]
    [InlineData("Done/Button", "House_0 (4,3) turned")]
    [InlineData("Cancel/Button", "House_0 (2,-2)")]
    [InlineData(nameof(Key.Escape), "House_0 (2,-2)")]
    public void A_house_is_taken_into_the_hand_moved_and_turned(string button, string expected)
    {
        _game.LookAt(4, 0);
        Vector2 house = TownGame.PointOf(2, -2);
        _game.Hold(house, .3f);
        Assert.True(_game.Building.IsIdle);
        _game.Hold(house, .2f);
        Assert.True(_game.Building.IsModifyingBuilding);
        _game.DragOn(house, TownGame.PointOf(4, 3));
        _game.Press("Flip/Button");
        _game.Wait(.5f);
        if (button == nameof(Key.Escape)) _game.PressKey(Key.Escape);
        else _game.Press(button);
        _game.Wait(1);
        Assert.False(_game.Windows.HasWindows);
        Assert.Contains(expected, _game.Things, StringComparison.Ordinal);
        Assert.Empty(Scenes.FindAll("Menu"));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Nothing_is_taken_into_the_hand_behind_a_window()
    {
        _game.LookAt(4, 0);
        _game.Hold(TownGame.PointOf(2, -2), .2f);
        _game.PressKey(Key.Escape);
        _game.Wait(1);
        Assert.True(_game.Windows.HasActiveWindow<QuitGameWindow>() && _game.Building.IsIdle);
    }

    /// <summary>The arrows that fill under a press promise that.</summary>
    [Fact]
    public void No_house_seems_to_come_into_a_hand_that_clears_roads()
    {
        _game.Building.StartRemovingRoads();
        _game.LookAt("Bakery");
        _game.Hold(Screen.Size / 2, .3f);
        Assert.False(Scenes.Find<PlaceableMetaObjectBuildingArrowsController>()!.LeftArrow.Node.Active);
    }

    /// <summary>The player holds it by the roof, and does not want to move it: the town glides until the ground below the house is where the pointer is.</summary>
    [Theory]
    [InlineData(.5f)]
    [InlineData(1)]
    public void Whoever_lets_go_of_a_house_finds_it_under_the_pointer_and_where_it_was(float seconds)
    {
        _game.LookAt(4, 0);
        Vector2 roof = TownGame.PointOf(3, -1);
        _game.Hold(roof, seconds);
        _game.Release(roof);
        Assert.Equal(new GridCoords(2, -2), _game.Building.MetaObjectPlacer.SelectedObject!.GridCoords);
        _game.Wait(.5f);
        Vector3 pointer = Camera.Main!.ToWorld(roof);
        Assert.Equal(new GridCoords(2, -2), IsoGrid.CartToGrid(new Vector2(pointer.X, pointer.Y)));
    }

    /// <summary>There the town cannot glide.</summary>
    [Fact]
    public void A_house_that_is_held_by_the_roof_stays_where_it_was_at_the_edge_of_the_town_too()
    {
        PlaceableMetaObject house = _game.Find("Butchery");
        GridCoords before = house.GridCoords;
        _game.Town.Camera.Node.Position = house.Node.Position with { Y = -10000, Z = _game.Town.Camera.Node.Position.Z };
        _game.Wait(.1f);
        Vector2 roof = Camera.Main!.ToScreen(house.Node.Position + new Vector3(0, 220, 0));
        _game.Hold(roof, 1);
        Assert.Equal(house, _game.Building.MetaObjectPlacer.SelectedObject);
        _game.Release(roof);
        Assert.Equal(before, house.GridCoords);
    }

    /// <summary>Only whoever looks for a way through the town needs memory for it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Most_frames_of_a_town_at_work_allocate_nothing(bool isBuilding)
    {
        if (isBuilding) Assert.True(_game.Building.StartModifyingBuilding(_game.Find("House_0_1").ObjectState!));
        _game.Wait(10);
        int allocating = 0;
        for (int frame = 0; frame < 600; frame++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            _game.Game.Step();
            if (GC.GetAllocatedBytesForCurrentThread() > before) allocating++;
        }
        Assert.InRange(allocating, 0, 300);
    }

    [Fact]
    public void While_a_house_is_in_the_hand_one_sees_where_it_could_stand()
    {
        TileMap free = Scenes.Find<MetaHelperTilemapManager>()!.FreeTilemap;
        Assert.False(free.Covers(2, -2));
        PlaceableMetaObject house = _game.Building.IdToPlacedObject.Values.First(static thing => thing is { GridCoords: (2, -2) });
        _game.Building.StartModifyingBuilding(house.ObjectState!);
        Assert.All(house.ObjectState!.Area.GridCells, cell => Assert.True(free.Covers(2 + cell.X, -2 + cell.Y)));
        foreach (BaseRuntimeMetaPlacedEntityState other in _game.Grid.PlacedStates.Values)
            if (other != house.ObjectState) Assert.False(free.Covers(other.Coords.X, other.Coords.Y), $"{other.Type} {other.Coords}");
        _game.Building.TryFinishPlacing(saveChanges: false);
        Assert.False(free.Covers(2, -2));
    }

    [Fact]
    public void In_a_town_that_is_only_looked_at_a_drag_moves_the_view()
    {
        _game.State.DefsController.SetFeatureOverride(FeatureNames.MetaInteractive, false);
        _game.LookAt(4, 0);
        _game.Building.StartModifyingBuilding(_game.Grid.PlacedStates.Values.OfType<RuntimeMetaPlacedHouseState>().First(static house => house.Coords == new GridCoords(2, -2)));
        _game.Wait(1);
        float view = Camera.Main!.Node.Position.X;
        _game.Drag(TownGame.PointOf(2, -2), TownGame.PointOf(4, 3));
        Assert.Equal(new GridCoords(2, -2), _game.Building.MetaObjectPlacer.SelectedObject!.GridCoords);
        Assert.NotEqual(view, Camera.Main!.Node.Position.X);
    }

    /// <param name="resting">The finger that stays on a house.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Two_fingers_look_nearer_and_tap_nothing(int resting)
    {
        _game.LookAt(MetaController.MainHouse);
        Vector2 house = Camera.Main!.ToScreen(_game.Find(MetaController.MainHouse).Node.Position + new Vector3(0, 120, 0)), way = new(100, 0);
        float seen = Camera.Main.Size;
        for (int finger = 1; finger <= 2; finger++) Touch(PointerAction.Press, finger, finger == resting ? house : house + way);
        Touch(PointerAction.Move, 3 - resting, house + 2 * way);
        for (int finger = 1; finger <= 2; finger++) Touch(PointerAction.Release, finger, finger == resting ? house : house + 2 * way);
        _game.Wait(1);
        Assert.Equal((true, false), (Camera.Main.Size < seen, _game.Windows.HasWindows));

        Touch(PointerAction.Press, 3, house);
        Touch(PointerAction.Release, 3, house);
        Assert.True(_game.Windows.HasWindows);

        void Touch(PointerAction action, int finger, Vector2 point)
        {
            Pointer.AddFinger(action, finger, point);
            _game.Game.Step();
        }
    }

    [Fact]
    public void A_road_is_drawn_to_and_fro_and_cleared()
    {
        string before = _game.Roads;
        _game.LookAt(13, 3);
        _game.Building.StartPlacingRoad("DirtRoad");
        _game.Wait(1);
        GridCoords start = _game.Building.MetaRoadPlacer.SelectedPos;
        Assert.Equal(new GridCoords(12, 4), start);
        // One cell too far, and back.
        _game.Drag(TownGame.PointOf(12, 4), TownGame.PointOf(12, 1), TownGame.PointOf(11, 1), TownGame.PointOf(12, 1));
        Assert.Equal("(12,4) (12,3) (12,2) (12,1)", string.Join(' ', _game.Building.MetaRoadPlacer.BuildingRoad));
        _game.Press("Done/Button");
        _game.Wait(1);
        Assert.Equal(before.Split(' ').Length + 4, _game.Roads.Split(' ').Length);

        _game.Building.StartRemovingRoads();
        _game.Wait(1);
        // The main road stays, also where a hand goes over it.
        _game.Drag(TownGame.PointOf(12, 4), TownGame.PointOf(12, 0));
        _game.Press("Done/Button");
        _game.Wait(1);
        Assert.Equal(before, _game.Roads);
        Assert.Empty(_game.Errors);
    }

    /// <param name="x">From the road's end to where the hand takes hold of it.</param>
    [Theory]
    [InlineData(1, 1, "(12,4) (12,3) (12,2)")] // the flag
    [InlineData(0, -1, "(12,4) (12,3) (12,2) (12,1)")] // an arrow
    public void A_road_is_drawn_by_its_flag_and_by_its_arrows(int x, int y, string road)
    {
        _game.LookAt(13, 3);
        _game.Building.StartPlacingRoad("DirtRoad");
        _game.Wait(1);
        _game.Drag(TownGame.PointOf(12 + x, 4 + y), TownGame.PointOf(12 + x, 2 + y));
        Assert.Equal(road, string.Join(' ', _game.Building.MetaRoadPlacer.BuildingRoad));
    }

    [Fact]
    public void The_shop_counts_no_places_once_there_is_no_limit()
    {
        Assert.Contains(true, OpenHouses());
        while (_game.Meta.GetObjectBuildLimit("House_0", _game.State.ProgressController.NextLevelId) != MetaController.NoLimitAnyMore)
            _game.Meta.UpdateLastRewardClaimedProgressBuildingsCount();
        Assert.DoesNotContain(true, OpenHouses());

        IEnumerable<bool> OpenHouses()
        {
            _game.Windows.HideAllWindows(force: true);
            _game.Town.Windows.TryShowMetaShopWindow();
            _game.Wait(1);
            _game.Press("House");
            return [.. Scenes.Find<MetaShopWindow>()!.ObjectItems.Select(static card => card.AmountLimitRoot.ActiveInTree)];
        }
    }

    [Fact]
    public void A_bench_is_put_away_and_comes_back_for_nothing()
    {
        _game.Meta.StoreObject("Bench", 1);
        string before = _game.Things;
        _game.LookAt(12, 3);
        _game.Building.StartPlacingBuilding("Bench", isPlacingStoredBuilding: true);
        _game.Wait(1);
        _game.Press("Done/Button");
        _game.Wait(1);
        Assert.Equal((0, TownGame.Soft), (_game.Meta.GetStoredObjectAmount("Bench"), _game.State.BalanceController.Soft));
        Assert.Contains("Bench (12,3)", _game.Things, StringComparison.Ordinal);

        Vector2 bench = TownGame.PointOf(12, 3);
        _game.Hold(bench);
        _game.Release(bench);
        _game.Wait(1);
        _game.Press("Store/Button");
        _game.Wait(1);
        Assert.Equal((1, before), (_game.Meta.GetStoredObjectAmount("Bench"), _game.Things));
        _game.OpenTown();
        Assert.Equal((1, before), (_game.Meta.GetStoredObjectAmount("Bench"), _game.Things));
        Assert.Empty(_game.Errors);
    }

    /// <summary>Hidden by a house, it can be seen and taken hold of all the same.</summary>
    [Fact]
    public void What_stands_before_a_building_in_the_hand_turns_faint()
    {
        SpriteView front = _game.Find("House_0_1").Node.Find("Picture")!.Get<SpriteView>()!;
        _game.LookAt(4, -5);
        _game.Building.StartPlacingBuilding("House_0", isPlacingStoredBuilding: false);
        _game.LookAt(9, 0);
        _game.Game.Step(3);
        Assert.Equal(1, front.Alpha);
        _game.Building.TryPlaceSelectedObject(new GridCoords(8, -1));
        _game.Game.Step(3);
        Assert.InRange(front.Alpha, .1f, .5f);

        Vector3 held = _game.Building.MetaObjectPlacer.SelectedObject!.Node.Position;
        Vector2 wall = _game.Town.Camera.ToScreen(held + new Vector3(0, 60, 0));
        Assert.True(front.Covers(new Vector2(held.X, held.Y + 60)));
        _game.Drag(wall, wall + TownGame.PointOf(12, -1) - TownGame.PointOf(8, -1));
        Assert.Equal(new GridCoords(12, -1), _game.Building.MetaObjectPlacer.SelectedCoords);
        _game.Game.Step(3);
        Assert.Equal(1, front.Alpha);
    }

    /// <summary>Whoever leaves the town with a house in the hand finds it where it stood.</summary>
    [Fact]
    public void What_was_in_the_hand_stands_again_when_the_town_is_left()
    {
        string before = _game.Things;
        _game.Building.StartModifyingBuilding(_game.Grid.PlacedStates.Values.OfType<RuntimeMetaPlacedHouseState>().First());
        _game.Building.TryPlaceSelectedObject(new GridCoords(4, 2));
        _game.OpenMenu();
        Assert.False(_game.Grid.IsUnstable);
        Assert.Equal(before, _game.Things);
        Assert.Empty(_game.Errors);
    }

    /// <summary>The town grows with each farm, so nobody can say beforehand where there is room.</summary>
    private string TapFreeCell()
    {
        foreach ((int x, int y) in from x in Enumerable.Range(0, 10) from y in Enumerable.Range(-6, 10) select (x, y))
        {
            _game.Game.Tap(TownGame.PointOf(x, y));
            _game.Wait(.2f);
            if (Scenes.FindAll("Done").Count > 0) return $"{x},{y}";
        }
        throw new InvalidOperationException("There is no room for a house.");
    }
}
