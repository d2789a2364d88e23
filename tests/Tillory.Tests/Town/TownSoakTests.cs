/*
 * Plays the town at random and checks that it survives. One test mixes input of all sorts, brings
 * the town to rest after each round and checks views, errors and that the camera can still be
 * dragged. The other edits and repairs, and at each new save file adds up money and belongings,
 * whose sum must stay what it was when the player began. Both draw from one source of chance and
 * send button clicks through Do, which runs them inside a frame. A test must set the game before
 * any helper is called.
 */
using System.Numerics;
using System.Text;
using System.Xml.Linq;

namespace Tillory.Tests;

/// <summary>A town that must stand whatever is done to it.</summary>
public sealed class TownSoakTests : IDisposable
{
    /// <summary>
    /// Paths of the buttons that may be up while something is in the hand. One is picked blindly,
    /// and if it is not there the click is left out.
    /// </summary>
    private static readonly string[] Buttons = ["Done/Button", "Cancel/Button", "Flip/Button", "Store/Button"];
    private static readonly Key[] KnownKeys = Enum.GetValues<Key>();

    /// <summary>That one player makes, at the most. By then little is left to repair.</summary>
    private const int Edits = 200;

    /// <summary>
    /// Starts from a fixed number, and all picks draw from it in turn, so one more or one less draw
    /// changes everything that comes after.
    /// </summary>
    private readonly Chance _chance = new(17);
    /// <summary>
    /// The first thing to repair for the present player, kept to show at the end that repairs got
    /// somewhere.
    /// </summary>
    private MetaRestorationStep? _firstRepair;
    private TownGame _game = null!;

    public void Dispose() => _game.Dispose();

    /// <summary>The player presses, drags, turns the wheel and hits keys without looking, also in lessons, during repairs and while the camera flies.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(int.MaxValue)]
    public void Whatever_the_player_does_the_town_comes_to_rest(int repairs)
    {
        _game = new TownGame(repairs);
        _game.State.DefsController.SetFeatureOverride(FeatureNames.Tutorials, true);
        _game.OpenMenu();
        // Six rounds of 25 actions make 150 for each unit of Soak.Times.
        for (int round = 0; round < 6 * Soak.Times; round++)
        {
            for (int i = 0; i < 25; i++)
            {
                DoAnything();
                // Varying pauses let the next action fall into the middle of whatever the last one
                // began.
                _game.Game.Step(_chance.Next(1, 30));
            }
            // The checks need a quiet town: windows, lessons or a building in the hand would get
            // in their way.
            ComeToRest();
            _game.CheckViews();
            Assert.Empty(_game.Errors);
            CheckThatTheTownHears();
        }
    }

    /// <summary>
    /// The program is killed while the player buys, moves, stores and repairs. Whatever frame it was, the money and all that it bought add up to what the player
    /// had in the beginning.
    /// </summary>
    [Fact]
    public void Whoever_is_killed_loses_nothing_and_has_nothing_twice()
    {
        int worth = 0, saves = 0;
        // Earlier than any file, so the save already there is checked in the first frame.
        DateTime lastSave = default;
        for (int i = 0; i < 20 * Soak.Times; i++)
        {
            // A new player begins at edits 0, 200, 400 and so on, each with a worth of their own.
            if (i % Edits == 0) worth = BeginWithRuins();
            _game.LookAt(_chance.Next(0, 26), _chance.Next(-8, 5));
            // Of ten edits the last is a repair. Of the others about a third begin something new,
            // and the rest pick up what is there.
            if (i % 10 == 9) RepairNext();
            else if (_chance.Next(3) == 0) StartAnything();
            else TakeAnything();
            // The thing in the hand is pressed somewhere in frame 5, let go in frame 6, and a
            // button may be clicked in frames 8 and 9.
            for (int frame = 0; frame < 10; frame++)
            {
                if (frame == 5) _game.Game.Press(AnyPoint());
                if (frame == 6) _game.Game.Release(Pointer.Position);
                if (frame > 7 && Scenes.FindAll(Buttons[_chance.Next(Buttons.Length)]) is [var button, ..]) Do(() => EventSystem.Click(button));
                _game.Game.Step();
                // A changed write time tells that the game has saved. Frames without a new save
                // have nothing to compare.
                if (File.GetLastWriteTimeUtc(SaveFile) == lastSave) continue;
                lastSave = File.GetLastWriteTimeUtc(SaveFile);
                saves++;
                Assert.Equal(worth, SavedWorth(SaveFile));
                // The save before lies there too: somebody may be killed between two of one frame.
                Assert.Equal(worth, SavedWorth(SaveFile + FileUtils.BackupSuffix));
            }
            // Whatever is still in the hand is given up, so that the next edit can begin.
            _game.Building.TryFinishPlacingFromMenu(saveChanges: false);
            // After edits 19, 39 and so on the town is opened again and must have the same things
            // and roads as before.
            if (i % 20 != 19) continue;
            string things = _game.Things, roads = _game.Roads;
            OpenAgain();
            Assert.Equal(things, _game.Things);
            Assert.Equal(roads, _game.Roads);
            _game.CheckViews();
        }
        // Without a lower limit the test would also pass if nothing had ever been saved.
        Assert.InRange(saves, 10 * Soak.Times, int.MaxValue);
        Assert.NotEqual(_firstRepair, _game.Meta.GetNextRestorationObject());
        Assert.Empty(_game.Errors);
    }

    /// <summary>Somebody new, who still has much to repair.</summary>
    /// <returns>What they have.</returns>
    private int BeginWithRuins()
    {
        _game?.Dispose();
        _game = new TownGame(repairs: 12);
        OpenAgain();
        // Saving has to be finished before the file is read, or the worth would be taken from an
        // older one.
        _game.State.Save();
        _game.State.FinishSaving();
        _firstRepair = _game.Meta.GetNextRestorationObject();
        return SavedWorth(SaveFile);
    }

    private void OpenAgain()
    {
        _game.OpenTown();
        // Clips pay, too.
        _game.State.DefsController.SetFeatureOverride(FeatureNames.MetaAd, false);
    }

    /// <summary>
    /// Worked out at each use, because each new player has another game and with it another folder.
    /// </summary>
    private string SaveFile => Path.Combine(_game.Data, "save.xml");

    /// <summary>
    /// What a player who was killed now would have: money, but for what the markets have earned meanwhile, and the prices of everything in the town, ruins
    /// as well, and in storage.
    /// </summary>
    private int SavedWorth(string file)
    {
        string text = File.ReadAllText(file);
        // A save is either plain XML or the same in Base64. The first character tells which, since
        // '<' does not occur in Base64.
        XElement root = XElement.Parse(text.StartsWith('<') ? text : Encoding.UTF8.GetString(Convert.FromBase64String(text)));
        XElement meta = root.Element("meta")!;
        // Takes the type of each thing in the lists named placed_, except for roads, which do not
        // count towards the worth.
        IEnumerable<string> placed = meta.Elements().Where(static list => list.Name.LocalName.StartsWith("placed_", StringComparison.Ordinal) && list.Name != "placed_roads")
            .SelectMany(static list => list.Elements()).Select(static thing => thing.Attribute("type")!.Value);
        // A type stored three times is repeated three times, so its price is added as often.
        // Without the list nothing is stored.
        IEnumerable<string> stored = meta.Element("stored_objects")?.Elements()
            .SelectMany(static stored => Enumerable.Repeat(stored.Attribute("type")!.Value, (int)stored.Attribute("amount")!)) ?? [];
        // Market earnings come in on their own and would upset the sum: a balance of 500 with 40
        // earned counts as 460.
        int money = (int)root.Element("balance")!.Attribute("soft")! - ((int?)meta.Attribute("total_order_soft") ?? 0);
        // Steps count as repaired once unlock_shown is set. The lookup gives an empty list for
        // objects without any, so it can be asked for every name below.
        ILookup<string, string> repaired = meta.Descendants("step").Where(static step => (bool)step.Attribute("unlock_shown")!)
            .ToLookup(static step => step.Parent!.Attribute("name")!.Value, static step => step.Attribute("name")!.Value);
        // An object counts as a ruin until its first step is repaired, and only if it has a
        // SubType, whose price stands for it.
        IEnumerable<string> ruins = _game.Meta.RestorationObjectInfos.Where(info => info.SubType.Length > 0 && !repaired.Contains(info.Name)).Select(static info => info.SubType);
        // Buying for 100 takes 100 from the money and adds a thing priced at 100, so the sum
        // stays. Paid repair steps balance in the same way.
        return money + placed.Concat(stored).Concat(ruins).Sum(type => _game.Meta.GetObjectPriceInfo(type)!.Soft)
            + _game.Meta.RestorationObjectInfos.Sum(info => info.StepInfos.Where(step => repaired[info.Name].Contains(step.Name)).Sum(static step => step.PriceInfo.Soft));
    }

    private void RepairNext()
    {
        // If no button is up, the first call only opens the window. A second later the next call
        // can click the button in it.
        Repair();
        _game.Wait(1);
        Repair();
    }

    /// <summary>Into the hand.</summary>
    private void TakeAnything()
    {
        // Decor can always be taken, but production only once its restoration is complete, so
        // ruins are left alone.
        BaseRuntimeMetaPlacedObjectState[] things = [.. _game.Grid.PlacedStates.Values.OfType<BaseRuntimeMetaPlacedObjectState>()
            .Where(static state => state is RuntimeMetaPlacedDecorState or IMetaProduction { IsRestorationComplete: true })];
        if (things.Length > 0) _game.Building.StartModifyingBuilding(things[_chance.Next(things.Length)]);
    }

    private void DoAnything()
    {
        // One number in thirteen for each kind of action, with more for taps (0 to 2), holds (3
        // and 4) and drags (5 and 6), as the first case that fits wins.
        switch (_chance.Next(13))
        {
            case < 3:
                _game.Game.Tap(AnyPoint());
                break;
            case < 5:
                _game.Hold(AnyPoint(), _chance.Next(10) / 10f);
                _game.DragOn([.. AnyWay()]);
                break;
            case < 7:
                _game.Drag([.. AnyWay()]);
                break;
            case 7:
                Pointer.Add(new PointerEvent(PointerAction.Wheel, AnyPoint(), Wheel: _chance.Next(-5, 6)));
                break;
            case 8:
                _game.PressKey(KnownKeys[_chance.Next(KnownKeys.Length)]);
                break;
            case 9:
                StartAnything();
                break;
            case 10:
                Repair();
                break;
            case 11:
                if (Scenes.FindAll(Buttons[_chance.Next(Buttons.Length)]) is [var button, ..]) Do(() => EventSystem.Click(button));
                break;
            default:
                Fly(new Vector2(_chance.Next(600, 3200), _chance.Next(-400, 900)));
                break;
        }
    }

    private void Fly(Vector2 place)
    {
        // A flight begins only if none is under way. Nobody waits for it, so later actions meet a
        // moving camera.
        if (Scenes.Find<MetaCameraAnimationController>() is { IsActive: false } camera) Do(() => camera.CenterCameraAsync(place, .5f).Forget());
    }

    private void Repair()
    {
        // A visible button goes first. Otherwise the window of the next repair is opened, and when
        // nothing is left to repair, nothing happens.
        if (Scenes.FindAll("Restore") is [var button, ..]) Do(() => EventSystem.Click(button));
        else if (_game.Meta.GetNextRestorationObject() is { } next) Do(() => Scenes.Find<MetaCommonComponents>()?.Windows.TryShowMetaRestorationWindow(next.ObjectName));
    }

    /// <summary>As a part of a frame, where whatever is awaited goes on.</summary>
    private void Do(Action action)
    {
        // The step directly after makes sure that the action has run before the caller goes on.
        MainThread.Post(action);
        _game.Game.Step();
    }

    private void StartAnything()
    {
        // Does nothing outside the town or while something else is being placed.
        if (Scenes.Find<MetaCommonComponents>() is not { BuildManager: { IsIdle: true } building }) return;
        IReadOnlyList<PurchasableMetaObjectInfo> infos = _game.Meta.GetAllObjectInfos();
        PurchasableMetaObjectInfo info = infos[_chance.Next(infos.Count)];
        if (_chance.Next(5) == 0) building.StartRemovingRoads();
        else if (_game.Meta.IsObjectRoad(info.Type)) building.StartPlacingRoad(info.Type);
        else building.StartPlacingBuilding(info.Type, isPlacingStoredBuilding: _game.Meta.GetStoredObjectAmount(info.Type) > 0);
    }

    private Vector2 AnyPoint() => new(_chance.Next((int)Screen.Width), _chance.Next((int)Screen.Height));

    /// <summary>
    /// The points are drawn only as the sequence is read, and anew at each reading. Callers
    /// therefore copy it into a list at once.
    /// </summary>
    private IEnumerable<Vector2> AnyWay() => Enumerable.Range(0, _chance.Next(2, 5)).Select(_ => AnyPoint());

    private void ComeToRest()
    {
        // The order matters: first the finger goes up, then loading and clips end, and only then
        // can the town be opened if the player has left it.
        _game.Release(AnyPoint());
        _game.Until(static () => !FarmContext.Instance.LoadingService.IsActive);
        _game.Until(() => !_game.State.AdvertisementController.IsShowingAd);
        if (Scenes.Find<MetaCommonComponents>() == null) _game.OpenMenu();
        _game.Windows.HideAllWindows(force: true);
        EndLessons();
        // Input may be blocked for a while by something that is still running. It gets up to 20
        // seconds before this counts as a failure.
        for (int i = 0; i < 20 && !EventSystem.Enabled; i++) _game.Wait(1);
        Assert.True(EventSystem.Enabled, "The player's input stays blocked.");
        _game.Building.TryFinishPlacingFromMenu(saveChanges: false);
        _game.Wait(1);
        // Closes once more what may have come up during the second after the placing ended.
        _game.Windows.HideAllWindows(force: true);
        EndLessons();
        _game.Wait(1);
        Assert.True(_game.Building.IsIdle);
    }

    private void EndLessons()
    {
        // The limit turns a lesson that keeps coming back into a failure with its name, instead of
        // a test that hangs.
        for (int lesson = 0; RunningLesson.IsActive; lesson++)
        {
            Assert.True(lesson < 100, $"The lesson {RunningLesson.CurTutorialName} does not end.");
            Do(static () => TutorialManager.Instance!.FinishTutorial(forceSkip: true));
        }
    }

    private void CheckThatTheTownHears()
    {
        _game.LookAt(12, 3);
        Vector3 before = _game.Town.Camera.Node.Position;
        Vector2 middle = Screen.Size / 2;
        // Looked up before the drag, so that the message can name what lay under the finger.
        Node? covers = EventSystem.ObjectAt(middle);
        _game.Drag(middle, middle + new Vector2(-200, 0));
        Assert.True(before != _game.Town.Camera.Node.Position, $"The town does not hear what is done to {covers} in {covers?.Parent}, {RunningLesson.CurTutorialName}.");
    }
}
