using System.Numerics;

namespace Tillory.Tests;

/// <summary>The game, opened in its town by a player who has repaired all of it, has money and needs no lessons. Whoever plays has a mouse.</summary>
internal sealed class TownGame : PlayedGame
{
    public const int Soft = 100_000;

    private static readonly string[] Features = [FeatureNames.Meta, FeatureNames.MetaInteractive, FeatureNames.MetaHouseProductIndicators];

    /// <param name="repairs">How much of the town is repaired.</param>
    /// <param name="progress">Attributes of the saved progress.</param>
    public TownGame(int repairs = int.MaxValue, string progress = """farm="Sunny" level="39" """)
    {
        File.WriteAllText(Path.Combine(Data, "save.xml"),
            $"""
            <root client="35000017" version="25"><progress {progress}/><comics shown="true"/><balance soft="{Soft}"/>
            <tutorials><tutorial name="MetaMainHouseRestoration" value="true"/><tutorial name="MetaMarketBuilding" value="true"/></tutorials>
            <collectibles>{string.Concat("Wood Nails Bricks Glass Paint".Split(' ').Select(static name =>
                $"<collectible name=\"{name}\" amount=\"1000\" initial_given=\"true\"/>"))}</collectibles></root>
            """);
        OpenTown();
        for (int i = 0; i < repairs && Meta.GetNextRestorationObject() is { } step; i++) Meta.SetRestorationObjectStepUnlockShown(step.ObjectName, step.StepName);
        if (repairs > 0) OpenMenu();
    }

    public MetaCommonComponents Town => Scenes.Find<MetaCommonComponents>()!;
    public MetaBuildManager Building => Town.BuildManager;
    public MetaController Meta => State.MetaController;
    public RuntimeMetaGridState Grid => Meta.RuntimeMetaGridState!;

    /// <summary>All that stands in the town but roads: what, where, and whether it is turned.</summary>
    public string Things => string.Join('\n', Grid.PlacedStates.Values.OfType<BaseRuntimeMetaPlacedObjectState>()
        .Select(static state => $"{state.Type} {state.Coords}{(state.IsFlipped ? " turned" : "")}").Order());

    public string Roads => string.Join(' ', Grid.PlacedStates.Values.Where(static state => state.IsRoad).Select(static state => state.Coords).Order(
        Comparer<GridCoords>.Create(static (a, b) => (a.X, a.Y).CompareTo((b.X, b.Y)))));

    /// <summary>Starts the program anew, as after its end or its death.</summary>
    public void OpenTown()
    {
        Start();
        Until("PlayButton");
        foreach (string feature in Features) State.DefsController.SetFeatureOverride(feature, true);
        State.DefsController.SetFeatureOverride(FeatureNames.Tutorials, false);
        // Only readable saves are expected, and some players were on farms that are gone.
        Errors.Clear();
        OpenMenu();
    }

    /// <summary>Comes home, to a town that is made anew.</summary>
    public void OpenMenu()
    {
        Windows.HideAllWindows(force: true);
        MainThread.Post(static () => FarmContext.Instance.LoadingService.LoadMainMenu());
        Wait(.2f);
        Until("PlayButton");
        Wait(1);
        Windows.HideAllWindows(force: true);   // what the menu had to say first
        Wait(1);
    }

    /// <summary>Puts a new thing on the first free land along the main road.</summary>
    public static void PlaceBesideMainRoad(BaseRuntimeMetaPlacedObjectState thing)
    {
        MetaController town = GameState.Instance.MetaController;
        RuntimeMetaGridState grid = town.RuntimeMetaGridState!;
        thing.Coords = town.MainRoadInfo.Coords.Select(static road => road.Value + new GridCoords(0, 1)).First(cell =>
        {
            thing.Coords = cell;
            return !grid.CheckObjectOverlap(thing);
        });
        grid.OnPlacedObjectPlaced(thing);
        grid.FinishStateModifying();
    }

    /// <summary>Where the middle of a cell is in the window.</summary>
    public static Vector2 PointOf(int x, int y) =>
        Camera.Main!.ToScreen(new Vector3(IsoGrid.GridToCart(new GridCoords(x, y)) + IsoGrid.CartTopVertexOffset / 2, 0));

    /// <summary>Looks so that the cell is in the middle of the window.</summary>
    public void LookAt(int x, int y)
    {
        Town.MetaCameraAnimationController.CenterCameraImmediately(IsoGrid.GridToCart(new GridCoords(x, y)));
        Game.Step();
    }

    /// <summary>What one sees of a building.</summary>
    public PlaceableMetaObject Find(string id) => Building.IdToPlacedObject[id];

    /// <summary>Looks at a building from near by.</summary>
    public void LookAt(string id)
    {
        Town.Camera.Size = MetaCommonComponents.DefaultCameraSize;
        Vector3 wall = WallOf(id);
        Town.MetaCameraAnimationController.CenterCameraImmediately(new Vector2(wall.X, wall.Y));
        Game.Step();
    }

    /// <summary>Taps the wall of a building.</summary>
    public void TapOn(string id)
    {
        LookAt(id);
        Game.Tap(Town.Camera.ToScreen(WallOf(id)));
    }

    private Vector3 WallOf(string id) => Find(id).Node.Position + new Vector3(0, 120, 0);

    public void Hold(Vector2 point, float seconds = .5f)
    {
        Game.Press(point);
        Wait(seconds);
    }

    public void Release(Vector2 point)
    {
        Game.Release(point);
        Game.Step(2);
    }

    /// <summary>Presses at the first point, and moves through all others.</summary>
    public void Drag(params Vector2[] way)
    {
        Game.Press(way[0]);
        Game.Step();
        DragOn(way);
    }

    /// <summary>As <see cref="Drag"/>, by whoever holds the button down already.</summary>
    public void DragOn(params Vector2[] way)
    {
        for (int i = 1; i < way.Length; i++)
        {
            for (int part = 1; part <= 5; part++)
            {
                Game.Move(Vector2.Lerp(way[i - 1], way[i], part / 5f));
                Game.Step();
            }
        }
        Release(way[^1]);
    }

    /// <summary>What one sees of the town is what there is in it, no less and no more.</summary>
    public void CheckViews()
    {
        Dictionary<string, PlaceableMetaObject> views = Town.ObjectsParent.GetAllBelow<PlaceableMetaObject>().ToDictionary(static view => view.Id);
        foreach (BaseRuntimeMetaPlacedEntityState state in Grid.PlacedStates.Values)
        {
            if (state is not BaseRuntimeMetaPlacedObjectState thing)
            {
                Assert.True(Town.Roads.Covers(state.Coords.X, state.Coords.Y), $"There is no road to be seen at {state.Coords}.");
                continue;
            }
            Assert.True(views.Remove(thing.Id, out PlaceableMetaObject? view), $"One does not see {thing.Type} {thing.Coords}.");
            Vector2 place = new(view.Node.LocalPosition.X, view.Node.LocalPosition.Y);
            Assert.Equal((thing.Type, IsoGrid.GridToCart(thing.Coords), thing.IsFlipped), (thing.Type, place, view.Node.LocalScale.X < 0));
        }
        Assert.Empty(views);
        // Guests of the café sit on its chairs.
        Assert.Equal(Grid.ActiveCharacterStates.Keys.Order(),
            Scenes.FindAll<MetaActiveCharacterView>().Select(static view => view.CharacterState?.Id).OfType<string>().Order());
    }
}
