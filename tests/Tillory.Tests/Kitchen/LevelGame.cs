using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text;

namespace Tillory.Tests;

/// <summary>The real kitchen with a level and prices of the test's own. Whoever plays it can only tap. Everything that happens is written down.</summary>
internal sealed class LevelGame : IDisposable
{
    public const float FrameTime = 1 / 30f;

    /// <summary>Milk costs 20, a tomato 10, a fried egg 30. Patience gives half of that on top, and is endless unless a level says otherwise.</summary>
    public const string Farm = """
        <root><farm name='America'>
          <common first_spawn='1s' spawn_block_time='3s' cat_appear_chance='0'><visitors><visitor value='guest'/></visitors></common>
          <finish_reward soft='30' unlimited_lives='90m'><boosters><booster type='Zen' amount='2'/></boosters></finish_reward>
          <upgrades>
            <upgrade name='Cow' tractor='true'><levels><level places='1' time='2s'/></levels></upgrade>
            <upgrade name='TomatoGardenBed' tractor='true'><levels><level places='1' time='1s' food_price='10'/></levels></upgrade>
            <upgrade name='Chicken' tractor='true'><levels><level places='1' time='1s' food_price='10'/></levels></upgrade>
            <upgrade name='Stove'><levels><level places='1' time='1s' overcook_time='4s'/></levels></upgrade>
            <upgrade name='milk'><levels><level food_price='20'/></levels></upgrade>
            <upgrade name='eggs'><levels><level food_price='20'/></levels></upgrade>
            <upgrade name='MilletGardenBed' unlock_level='9'/><upgrade name='BreadOven' unlock_level='9'/><upgrade name='CheeseFactory' unlock_level='9'/>
            <upgrade name='SandwichBoard' unlock_level='9'/><upgrade name='TrayTable' unlock_level='9'/><upgrade name='bread' unlock_level='9'/><upgrade name='cheese' unlock_level='9'/>
          </upgrades>
          <foods>
            <food name='tomato' upgrade='TomatoGardenBed'/><food name='milk'/><food name='egg' upgrade='Chicken'/>
            <food name='fried_egg' cooking_item='egg' base_food='egg' upgrade='eggs'/>
          </foods>
        </farm></root>
        """;

    /// <summary>Plain pictures with no ways of their own. However the game's guests change, levels go the same.</summary>
    private const string Guest = """
        <Object name="guest">
          <Visitor visitorId="guest"/>
          <VisitorStaticView visitor="#guest" visitorSprite="#Face" normal="ui/panel" angry="ui/panel" happy="ui/panel"/>
          <Object name="Face"><SpriteView/></Object>
        </Object>
        """;

    private const string Defs = """
        <root>
          <common serve_add='0' farmer_moving_speed='1500' max_farmer_orders='5' tips_timer_low_value='0.5' tips_max_size='0.5'
            dish_soft_value='2' like_soft_value='5' instant_cooking_machine_time='0.1s' zen_speed_coefficient='0.5'/>
          <lives max_lives='5' add_live_time='30m' add_live_amount='1' level_start_cost='1'/>
          <boosters><booster type='Shield'/><booster type='Zen'/><booster type='PanicButton' unlock_level='America,0'/></boosters>
          <lose_boosters>
            <add_customers customers='2'><step price_soft='10'/></add_customers><add_time time='7s'><step price_soft='10'/></add_time><second_chance><step price_soft='10'/></second_chance>
          </lose_boosters>
        </root>
        """;

    /// <summary>There is no town, unless somebody opens one.</summary>
    private const string Features = """
        <root><features>
          <feature name='PaidUpgrades' value='true'/><feature name='MetaCaching' value='true'/><feature name='MetaMirror' value='true'/>
        </features></root>
        """;

    private const string Other = "<level spawn='5s' wait='9s'><target type='Points' count='1'/></level>";

    private readonly string _data = Directory.CreateTempSubdirectory("tillory").FullName;
    private readonly Headless _game;
    private readonly List<string> _log = [];

    /// <param name="level">Its element in the farm's list of levels.</param>
    /// <param name="boosters">Taken into the level from the player's three of each.</param>
    /// <param name="farm">The farm's config.</param>
    /// <param name="isLast">The farm has no further level.</param>
    public LevelGame(string level, BoosterType[]? boosters = null, string farm = Farm, bool isLast = false)
    {
        string content = CopyContent(Path.Combine(_data, "content"), new Dictionary<string, string>
        {
            ["Configs/Balance/FarmConfig_America"] = farm,
            ["Configs/Balance/FarmLevelsConfig_America"] = $"<root><levels>{(isLast ? Other + level : level + Other)}</levels></root>",
            ["Configs/Main/DefsConfig"] = Defs,
            ["Configs/Features/FeaturesConfig"] = Features,
            ["Configs/Main/BundleConfig"] = Bundles.Replace("</root>", "<bundle name='visitor_guest' tag='level'/></root>"),
        });
        BundleFile.Write(Path.Combine(content, "visitor_guest.bundle"), "visitor_guest", [], [(AssetKind.Template, "guest", Encoding.UTF8.GetBytes(Guest))]);
        File.WriteAllText(Path.Combine(_data, "save.xml"),
            """<root client="35000017" version="25"><progress farm="America" level="1"/><comics shown="true"/><balance soft="500"/></root>""");

        AppPaths.Data = _data;
        AppPaths.Content = content;
        ProjectContextResolver.Register<FarmContext>();
        _game = new Headless(content) { IsBlind = true, WaitsForDisk = true };
        Report.ErrorFound += Errors.Add;
        Report.ExceptionThrown += (exception, source) => Errors.Add($"{source}: {exception}");
        Scenes.Load("EntryPoint");
        Until(static () => IsIn("MainMenu_NoMeta"));
        MainThread.Post(() =>
        {
            foreach (BoosterType type in (BoosterType[])[BoosterType.Shield, BoosterType.Zen, BoosterType.PanicButton])
                State.BoostersController.AddBooster(type, 3, "test");
            State.BoostersController.CheckUnlockBoosters();
            Chance.Game = new Chance(7);
            State.LevelController.StartLevel(new LevelId("America", isLast ? 1 : 0),
                (boosters ?? []).Select(static type => new ActiveLevelBooster(LevelBoosterContextType.Regular, type)), false);
            FarmContext.Instance.LoadingService.LoadFarm("America");
        });
        Until(static () => IsIn("Farm_America") && Scenes.FindAll("HideButton").Count > 0);
        Level = Scenes.Find<FarmStarter>()!.Level;
        WriteDown();
        Until(() =>
        {
            if (!Windows.HasWindows) return true;
            Tap("HideButton");
            TapsToBegin++;
            return false;
        }, "the end of the goals");
        Until(() => Level.FarmManager.IsLevelActive);
    }

    /// <inheritdoc cref="Headless.WaitsForDisk"/>
    public bool WaitsForDisk
    {
        set => _game.WaitsForDisk = value;
    }

    /// <inheritdoc cref="Headless.IsBlind"/>
    public bool IsBlind
    {
        set => _game.IsBlind = value;
    }

    public List<string> Errors { get; } = [];

    /// <summary>What has happened since the level began, and when in the level's own time.</summary>
    public string Log => string.Join('\n', _log);

    /// <summary>Null until the level has its result.</summary>
    public LevelFinished? Result { get; private set; }

    /// <summary>How often an impatient player taps the goals away.</summary>
    public int TapsToBegin { get; private set; }

    /// <summary>Seconds for which the level has run.</summary>
    public double LevelTime { get; private set; }

    /// <summary>Everything that the level works with.</summary>
    public Level Level { get; }

    private static string Built => Path.Combine(AppContext.BaseDirectory, "../../../content");

    /// <summary>The game's own list of bundles.</summary>
    private static string Bundles
    {
        get
        {
            using BundleFile file = BundleFile.Open(Path.Combine(Built, "resources.bundle"));
            return Encoding.UTF8.GetString(file.Read(file.Entries.First(static entry => entry.Name == "Configs/Main/BundleConfig")));
        }
    }

    private static GameState State => GameState.Instance;
    private static WindowManager Windows => FarmContext.Instance.WindowManager;

    /// <summary>Lets the level go on.</summary>
    public void Wait(float seconds)
    {
        for (int frames = (int)Math.Round(seconds / FrameTime); frames > 0; frames--) Step();
    }

    public void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        // Bundles come from the disk, which has a time of its own.
        for (long end = Environment.TickCount64 + 120_000; !condition(); Step())
            if (Environment.TickCount64 > end) throw new TimeoutException($"It never came in {Scenes.Active.Name}: {what}. {Log} {string.Join('\n', Errors)}");
    }

    public bool IsShown<T>() where T : BaseWindow => Windows.HasActiveWindow<T>();

    /// <summary>Taps a button once its window is there and takes taps.</summary>
    public void Press<T>(string button) where T : BaseWindow
    {
        Until(static () => Windows.CurrentWindow is { IsVisible: true, Window: T });
        Wait(1);
        Tap(button);
    }

    /// <summary>Waits until the level is lost, and takes the offer to go on.</summary>
    public void GoOnAfterLoss()
    {
        Press<PreLoseWindow>("GoOn");
        Until(() => Level.FarmManager.IsLevelActive && !Windows.HasWindows);
    }

    /// <summary>Taps a station in its middle, and lets go on the way to the next one, as quick hands do.</summary>
    public void Tap(BaseFarmerPOI station)
    {
        BoxCollider area = station.Node.Get<BoxCollider>()!;
        Vector2 point = Camera.Main!.ToScreen(station.Node.ToWorld(new Vector3(area.Offset, 0)));
        Tap(point, letGo: point + new Vector2(300, 0));
    }

    /// <summary>Taps something on a window. Windows take taps only where they are seen.</summary>
    public void Tap(string name)
    {
        _game.Draw();
        Tap(Headless.PointOn(name));
    }

    /// <summary>Taps where something stands, whoever gets the tap.</summary>
    public void TapAt(Node node) => Tap(Camera.Main!.ToScreen(node.Position));

    public void PressBack()
    {
        Keys.Add(new KeyEvent(KeyAction.Press, Key.Escape));
        Keys.Add(new KeyEvent(KeyAction.Release, Key.Escape));
        Step();
    }

    private void Tap(Vector2 point) => Tap(point, letGo: point);

    private void Tap(Vector2 point, Vector2 letGo)
    {
        _game.Press(point);
        Step();
        _game.Release(letGo);
        Step();
    }

    private void Step()
    {
        _game.Step(1, FrameTime);
        if (Level is { FarmManager.IsLevelActive: true }) LevelTime += Level.PauseManager.CurDeltaTime;
    }

    private void WriteDown()
    {
        Note<LevelStarted>();
        Note<VisitorSpawned>();
        Note<VisitorLeaving>();
        Note<VisitorLeft>();
        Note<LastVisitorLeft>();
        Note<FoodApplied>();
        Note<FoodCookingCookingStageChanged>();
        Note<FarmerFoodTaken>();
        Note<FarmerHandFreed>();
        Note<FoodTrashed>();
        Note<BoosterActiveChanged>();
        Note<LoseBoosterUsed>();
        Note<CoinsLanded>();
        Note<LevelFinished>();
        EventManager.Subscribe<LevelFinished>(this, finished => Result = finished);
    }

    private void Note<T>() => EventManager.Subscribe<T>(this, what => _log.Add($"{LevelTime:0.00} {what}"));

    public void Dispose()
    {
        _game.Dispose();
        Directory.Delete(_data, true);
    }

    private static bool IsIn(string scene) => Scenes.Active.Name == scene && !FarmContext.Instance.LoadingService.IsActive;

    /// <summary>The built content, with some configs of one's own.</summary>
    internal static string CopyContent(string folder, Dictionary<string, string> configs)
    {
        Directory.CreateDirectory(folder);
        foreach (string file in Directory.GetFiles(Built))
            File.CreateSymbolicLink(Path.Combine(folder, Path.GetFileName(file)), file);
        Replace(Path.Combine(folder, "resources.bundle"), configs);
        return folder;
    }

    private static void Replace(string bundle, Dictionary<string, string> texts)
    {
        using BundleFile file = BundleFile.Open(bundle);
        (AssetKind, string, byte[])[] assets =
            [.. file.Entries.Select(entry => (entry.Kind, entry.Name,
                texts.Remove(entry.Name, out string? text) ? Encoding.UTF8.GetBytes(text) : file.Read(entry)))];
        if (texts.Count > 0) throw new ArgumentException("The game has no " + string.Join(", ", texts.Keys));
        File.Delete(bundle); // only the link
        BundleFile.Write(bundle, file.Name, file.Dependencies, assets);
    }
}
