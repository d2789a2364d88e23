namespace Tillory.Starter;

/// <summary>Begins a level: makes everything that it works with, and gives that to the components of the kitchen.</summary>
public class FarmStarter : CommonStarter<FarmStarter>
{
    public required Farmer Farmer { get; init; }

    /// <summary>Where the farmer stands when the level begins.</summary>
    public required FarmAStarCell FarmerStartStop { get; init; }

    public required VisitorPlacesController VisitorPlacesController { get; init; }
    public required VisitorsPoolProvider VisitorsPoolProvider { get; init; }
    public required FarmFoodChainsInfo FarmFoodChainsInfo { get; init; }
    [NotNull(checkTemplate: false)] public required FarmDishesInfo FarmDishesInfo { get; init; }
    [NotNull(checkTemplate: false)] public required FarmSpriteSetup SpriteSetup { get; init; }
    public required FarmCameraController CameraController { get; init; }

    /// <summary>None in a kitchen that is only for trying machines.</summary>
    public FarmUi? FarmUi { get; init; }

    /// <summary>Shows what has lost a level with a limit.</summary>
    public ILimitLossAnim? LimitLossAnim { get; init; }

    public TopDownGraphicsOrderer? FarmerGraphicsOrderer { get; init; }
    public TopDownGraphicsOrderer? MachinesGraphicsOrderer { get; init; }
    public TopDownGraphicsOrderer? VisitorsGraphicsOrderer { get; init; }

    public BaseCurLevelInfoProvider CurLevelInfoProvider { get; private set; } = null!;
    public FarmPauseManager PauseManager { get; private set; } = null!;
    public DishHelper DishHelper { get; private set; } = null!;
    public VisitorsManager VisitorsManager { get; private set; } = null!;
    public FarmManager FarmManager { get; private set; } = null!;
    public FarmWindowsHelper WindowsHelper { get; private set; } = null!;

    /// <summary>What the level opens by itself.</summary>
    protected virtual IFarmWindows LevelWindows => WindowsHelper;

    public VisitorsController VisitorsController => GameState.Instance.VisitorsController;

    protected override void Init()
    {
        FarmContext context = FarmContext.Instance;
        GameState state = GameState.Instance;
        if (!Configs.IsProd) _ = new FarmCheatManager();
        PauseManager = FarmPauseManager.Instance;
        CurLevelInfoProvider = StartLevel(state);
        DishHelper = new DishHelper(FarmDishesInfo, CurLevelInfoProvider);
        VisitorsManager = new VisitorsManager(VisitorPlacesController, CurLevelInfoProvider, PauseManager, context.EngineContext);
        var exitWindows = new FarmLevelExitWindowsManager(state, CurLevelInfoProvider, context.LoadingService);
        WindowsHelper = new FarmWindowsHelper(context.WindowManager, PauseManager, CurLevelInfoProvider, exitWindows);
        FarmManager = new FarmManager(state, CurLevelInfoProvider, VisitorsManager, PauseManager, context.EngineContext)
        {
            Windows = LevelWindows,
            LimitLossAnim = LimitLossAnim,
        };
        exitWindows.Windows = WindowsHelper;
        WindowsHelper.FarmManager = FarmManager;
        InitComponents();
        MachinesGraphicsOrderer?.ReorderSprites();
        FarmerGraphicsOrderer?.ReorderSprites();
        if (Camera.Main is { } camera) CameraController.Init(camera);
        TutorialManager.Instance?.InitFarm(this);
        FarmManager.StartLevel().Forget(this);
    }

    protected override void OnDestroyed()
    {
        TutorialManager.Instance?.DeinitFarm(this);
        if (FarmManager != null)
        {
            WindowsHelper.Deinit();
            VisitorsManager.FinishLevel();
            FarmManager.Deinit();
        }
        FarmCheatManager.Instance?.Deinit();
        base.OnDestroyed();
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
}
