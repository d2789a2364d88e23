namespace Tillory.Starter;

/// <summary>Begins a level: makes everything that it works with, and gives that to the components of the kitchen.</summary>
public class FarmStarter : CommonStarter
{
    private FarmAnalyticsManager? _analytics;

    public required Farmer Farmer { get; init; }

    /// <summary>Where the farmer stands when the level begins.</summary>
    public required FarmAStarCell FarmerStartStop { get; init; }

    public required VisitorPlacesController VisitorPlacesController { get; init; }
    public required VisitorsPoolProvider VisitorsPoolProvider { get; init; }
    public required FarmFoodChainsInfo FarmFoodChainsInfo { get; init; }
    [NotNull(checkTemplate: false)] public required FarmDishesInfo FarmDishesInfo { get; init; }
    [NotNull(checkTemplate: false)] public required FarmSpriteSetup SpriteSetup { get; init; }
    public required FarmCameraController CameraController { get; init; }

    /// <summary>Shows what has lost a level with a limit.</summary>
    public ILimitLossAnim? LimitLossAnim { get; init; }

    public TopDownGraphicsOrderer? FarmerGraphicsOrderer { get; init; }
    public TopDownGraphicsOrderer? MachinesGraphicsOrderer { get; init; }
    public TopDownGraphicsOrderer? VisitorsGraphicsOrderer { get; init; }

    /// <summary>Is there from the scene's first frame on.</summary>
    public Level Level { get; private set; } = null!;

    public FarmWindowsHelper WindowsHelper { get; private set; } = null!;

    /// <summary>What the level opens by itself.</summary>
    protected virtual IFarmWindows LevelWindows => WindowsHelper;

    protected override void Init()
    {
        FarmContext context = FarmContext.Instance;
        GameState state = GameState.Instance;
        FarmPauseManager pause = FarmPauseManager.Instance;
        BaseCurLevelInfoProvider info = StartLevel(state);
        LevelPace pace = CreatePace(info);
        var visitors = new VisitorsManager(VisitorPlacesController, info, pause, pace, context.EngineContext);
        var exitWindows = new FarmLevelExitWindowsManager(state, info, context.LoadingService);
        WindowsHelper = new FarmWindowsHelper(context.WindowManager);
        var manager = new FarmManager(state, info, visitors, pause, pace, context.EngineContext) { Windows = LevelWindows, LimitLossAnim = LimitLossAnim };
        _analytics = new FarmAnalyticsManager(state, info, manager);
        exitWindows.Windows = WindowsHelper;
        Level = new Level
        {
            Farmer = Farmer,
            FarmerStartStop = FarmerStartStop,
            VisitorPlacesController = VisitorPlacesController,
            VisitorsPoolProvider = VisitorsPoolProvider,
            FarmFoodChainsInfo = FarmFoodChainsInfo,
            CurFarmSpriteSetup = SpriteSetup,
            FarmerGraphicsOrderer = FarmerGraphicsOrderer,
            VisitorsGraphicsOrderer = VisitorsGraphicsOrderer,
            CurLevelInfoProvider = info,
            PauseManager = pause,
            Pace = pace,
            DishHelper = new DishHelper(FarmDishesInfo, info),
            VisitorsManager = visitors,
            FarmManager = manager,
            VisitorsController = state.VisitorsController,
            Chance = state.LevelController.LevelChance,
        };
        WindowsHelper.Init(Level, exitWindows);
        InitComponents(Level);
        MachinesGraphicsOrderer?.ReorderSprites();
        FarmerGraphicsOrderer?.ReorderSprites();
        if (Camera.Main is { } camera) CameraController.Init(camera);
        TutorialManager.Instance?.InitFarm(Level);
        Level.FarmManager.StartLevel().Forget(this);
    }

    protected override void OnDestroyed()
    {
        if (Level != null) TutorialManager.Instance?.DeinitFarm(Level);
        // The level's windows still need what made them.
        base.OnDestroyed();
        if (Level == null) return;
        WindowsHelper.Deinit();
        Level.FarmManager.Deinit();
        Level.VisitorsManager.FinishLevel();
        _analytics?.Dispose();
    }

    /// <summary>Takes up the level that is to be played.</summary>
    protected virtual BaseCurLevelInfoProvider StartLevel(GameState state)
    {
        LevelId levelId = state.LevelController.CurLevelId ?? throw new InvalidOperationException("A kitchen was opened without a level to play in it.");
        state.ProgressController.StartLevel(levelId);
        return levelId switch
        {
            { IsEndless: true } => new EndlessCurLevelInfoProvider(state, levelId),
            { IsStrikeEvent: true } => new StrikeEventCurLevelInfoProvider(state, levelId,
                state.StrikeEventController.ActiveEventCurLevelInfo ?? new StrikeEventLevelInfo()),
            _ => new RegularCurLevelInfoProvider(state, levelId),
        };
    }

    /// <summary>The level goes as the player's boosters want it.</summary>
    private LevelPace CreatePace(BaseCurLevelInfoProvider info)
    {
        var pace = new LevelPace();
        IDisposable boosters = pace.Hold(info.BoosterPace);
        Listen<BoosterActiveChanged>(_ =>
        {
            boosters.Dispose();
            boosters = pace.Hold(info.BoosterPace);
        });
        return pace;
    }
}
