namespace Tillory.Core.State;

/// <remarks>The order below is the order of every step and of the elements in the saved documents. Each controller may use those above it.</remarks>
public sealed partial class GameState
{
    public AfCampaignController AfCampaignController { get; }
    public TimeController TimeController { get; }
    public ABTestController ABTestController { get; }
    public BundleController BundleController { get; }
    public SceneController SceneController { get; }
    public DefsController DefsController { get; }
    public GeoInformationController GeoInformationController { get; }
    public CloudController CloudController { get; }
    public PlayerStateController StateController { get; }
    public VersionController VersionController { get; }
    public LocaleController LocaleController { get; }
    public FarmController FarmController { get; }
    public DialogController DialogController { get; }
    public LivesController LivesController { get; }
    public BalanceController BalanceController { get; }
    public ProgressController ProgressController { get; }
    public FarmCatController FarmCatController { get; }
    public SoundController SoundController { get; }
    public UpgradesController UpgradesController { get; }
    public BoostersController BoostersController { get; }
    public BoosterSuggestionController BoosterSuggestionController { get; }
    public TutorialController TutorialController { get; }
    public ShopController ShopController { get; }
    public PayerStatusController PayerStatusController { get; }
    public SpriteSetupController SpriteSetupController { get; }
    public MetaController MetaController { get; }
    public CollectiblesController CollectiblesController { get; }
    public EndlessGameplayController EndlessGameplayController { get; }
    public RewardController RewardController { get; }
    public NotificationsController NotificationsController { get; }
    public AdvertisementController AdvertisementController { get; }
    public UpdateController UpdateController { get; }
    public TimeInGameController TimeInGameController { get; }
    public InterviewController InterviewController { get; }
    public RateMeController RateMeController { get; }
    public CompensationController CompensationController { get; }
    public HelpshiftController HelpshiftController { get; }
    public ComicsController ComicsController { get; }
    public StoryController StoryController { get; }
    public LevelController LevelController { get; }
    public StrikeEventController StrikeEventController { get; }
    public VisitorsController VisitorsController { get; }
    public AnalyticsController AnalyticsController { get; }
    public UpgradesDeliveryController UpgradesDeliveryController { get; }
    public SegmentationController SegmentationController { get; }
    public SalesController SalesController { get; }
    public StarterPackController StarterPackController { get; }
    public CrossPromoController CrossPromoController { get; }
    public AchievementsController AchievementsController { get; }
    public NoAdsOfferController NoAdsOfferController { get; }

    private GameState(IConfigsLoader configs, WebRequestManager requests, IAdSystem adSystem)
    {
        EngineContext engine = EngineContext.Instance;
        GamePauseWatcher pauseWatcher = GamePauseWatcher.Instance;
        engine.AddUpdateCallback(Update);
        engine.OnFocus.Subscribe(this, static focus => EventManager.Fire(new AppFocusChanged(focus)));
        pauseWatcher.OnPause.Subscribe(this, OnAppPause);
        pauseWatcher.OnQuit.Subscribe(this, OnAppQuit);

        var rewards = new CommonRewardProcessor(this);

        AfCampaignController = Add(new AfCampaignController(this));
        TimeController = Add(new TimeController(this));
        ABTestController = Add(new ABTestController(this, configs, AfCampaignController, TimeController));
        BundleController = Add(new BundleController(this, configs));
        SceneController = Add(new SceneController(this, configs));
        DefsController = Add(new DefsController(this, configs));
        GeoInformationController = Add(new GeoInformationController(this));
        CloudController = Add(new CloudController(this, DefsController));
        StateController = Add(new PlayerStateController(this, CloudController, configs));
        VersionController = Add(new VersionController(this, configs));
        LocaleController = Add(new LocaleController(this, configs, PlatformAccounts.FindTextSuffix));
        FarmController = Add(new FarmController(this, configs, DefsController));
        DialogController = Add(new DialogController(this, configs));
        LivesController = Add(new LivesController(this, DefsController, TimeController));
        BalanceController = Add(new BalanceController(this, DefsController));
        ProgressController = Add(new ProgressController(this, configs, FarmController));
        FarmCatController = Add(new FarmCatController(this, FarmController, ProgressController));
        SoundController = Add(new SoundController(this, configs));
        UpgradesController = Add(new UpgradesController(this, FarmController, ProgressController, DefsController));
        BoostersController = Add(new BoostersController(this, TimeController, DefsController, FarmController, ProgressController, UpgradesController));
        BoosterSuggestionController = Add(new BoosterSuggestionController(this, DefsController));
        TutorialController = Add(new TutorialController(this, DefsController, BoostersController, UpgradesController));
        ShopController = Add(new ShopController(this, configs, LocaleController, TimeController, rewards, adSystem.RegisterIAP));
        PayerStatusController = Add(new PayerStatusController(this, ProgressController, ShopController));
        ABTestController.Watch(ProgressController, PayerStatusController, FarmController);
        SpriteSetupController = Add(new SpriteSetupController(this, DefsController, FarmController, ProgressController, DialogController));
        MetaController = Add(new MetaController(this, configs, DefsController, ProgressController, BalanceController, SpriteSetupController, TimeController));
        CollectiblesController = Add(new CollectiblesController(this, MetaController));
        EndlessGameplayController = Add(new EndlessGameplayController(this, TimeController, DefsController, ProgressController, FarmController, rewards));
        RewardController = Add(new RewardController(this));
        NotificationsController = Add(new NotificationsController(this, LocaleController, DefsController, LivesController, TimeController, pauseWatcher));
        AdvertisementController = Add(new AdvertisementController(this, configs, DefsController, TimeController, ProgressController,
            PayerStatusController, BoostersController, adSystem));
        UpdateController = Add(new UpdateController(this, DefsController));
        TimeInGameController = Add(new TimeInGameController(this));
        InterviewController = Add(new InterviewController(this, DefsController, GeoInformationController));
        RateMeController = Add(new RateMeController(this, DefsController, FarmController, ProgressController, AdvertisementController));
        CompensationController = Add(new CompensationController(this));
        HelpshiftController = Add(new HelpshiftController(this, requests, DefsController, GeoInformationController, ShopController,
            CloudController, ABTestController, VersionController));
        ComicsController = Add(new ComicsController(this, DefsController));
        StoryController = Add(new StoryController(this, configs, DefsController, ProgressController, DialogController, SpriteSetupController));
        LevelController = Add(new LevelController(this, BoostersController, ProgressController, AdvertisementController));
        StrikeEventController = Add(new StrikeEventController(this, configs, TimeController, ProgressController, NotificationsController,
            TutorialController, SceneController));
        VisitorsController = Add(new VisitorsController(this, FarmController, LevelController, StrikeEventController));
        AnalyticsController = Add(new AnalyticsController(this, configs, BalanceController, CollectiblesController, DefsController,
            BoostersController, LivesController, ProgressController, EndlessGameplayController, UpgradesController, VersionController,
            ABTestController, AdvertisementController, StateController, ShopController, GeoInformationController, StrikeEventController,
            MetaController));
        UpgradesDeliveryController = Add(new UpgradesDeliveryController(this, DefsController, ProgressController, UpgradesController, TimeController,
            AnalyticsController));
        SegmentationController = Add(new SegmentationController(this, configs, BalanceController, ProgressController, ShopController,
            GeoInformationController, LocaleController, TimeController, TimeInGameController, AnalyticsController));
        SalesController = Add(new SalesController(this, configs, TimeController, ShopController, SegmentationController));
        StarterPackController = Add(new StarterPackController(this, configs, ProgressController, ShopController, SegmentationController, TimeController));
        CrossPromoController = Add(new CrossPromoController(this, DefsController, TimeController, ProgressController));
        AchievementsController = Add(new AchievementsController(this, configs, DefsController, FarmController, LevelController, ProgressController,
            UpgradesDeliveryController, BalanceController, MetaController, StrikeEventController));
        NoAdsOfferController = Add(new NoAdsOfferController(this, TimeController, DefsController, ShopController, AdvertisementController));
        TimeController.Watch(() => CloudController.IsLoginInProgress);
        CloudController.Watch(StateController);
        StateController.Watch(new StateComparator(ProgressController, ShopController, TimeInGameController, EndlessGameplayController, FarmController),
            ShopController, RewardController);
    }
}
