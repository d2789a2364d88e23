/*
 * Holds the tuning values, the farm list and the feature switches from the configs, and lets
 * features be overridden while the game runs. TryRefreshConfig swaps in new config objects and
 * then fires OnFeaturesUpdated; Reset goes back to the unloaded state and drops the overrides.
 * Reading Farms or Features loads the configs on first use, while the other values come straight
 * from what is held now. FarmController builds its farms from the Farms list.
 */
namespace Tillory.Core.Controller;

/// <summary>Gives the game its tuning values and says which features are on.</summary>
public sealed class DefsController(ISavedGame owner, IConfigsLoader configs) : BaseStateController(owner)
{
    /// <summary>
    /// A name that is missing here leaves the decision to the config, so an entry of false is not
    /// the same as no entry.
    /// </summary>
    private readonly Dictionary<string, bool> _featureOverrides = [];
    private DefsConfig _defs = new();
    private FarmsConfig _farms = new();
    private FeaturesConfig _features = new();
    /// <summary>
    /// Becomes true even when no config was found, so a failed load is not repeated on each read,
    /// only after Reset or by a direct call of TryRefreshConfig.
    /// </summary>
    private bool _isLoaded;

    public override string Name => "defs";

    /// <summary>Fired when features may have been switched.</summary>
    public EventBus OnFeaturesUpdated { get; } = new();

    /// <summary>As the configs have them.</summary>
    public IReadOnlyDictionary<string, bool> Features
    {
        get
        {
            LoadOnce();
            return _features.Features;
        }
    }

    /// <summary>Features that were switched while the game runs.</summary>
    public IReadOnlyDictionary<string, bool> FeatureOverrides => _featureOverrides;

    public IReadOnlyList<MetaFarmInfo> Farms
    {
        get
        {
            LoadOnce();
            return _farms.Farms;
        }
    }

    /// <summary>Null when the game has no endless mode.</summary>
    public EndlessConfig? EndlessConfig { get; private set; }

    /// <summary>
    /// These look into the current _defs on each read and do not load it: before the first refresh
    /// they give the defaults of an empty config.
    /// </summary>
    public int InitialSoft => Common.InitialSoft;
    public float CommonServeAdd => Common.ServeAdd;
    public float FarmerMovingSpeed => Common.FarmerMovingSpeed;
    public TimeDelta InstantCookingMachineTime => Common.InstantCookingMachineTime;
    public float TipsTimerLowValue => Common.TipsTimerLowValue;
    public float TipsMaxSize => Common.TipsMaxSize;
    public int DishSoftValue => Common.DishSoftValue;
    public int LikeSoftValue => Common.LikeSoftValue;
    public int MaxFarmerOrders => Common.MaxFarmerOrders;
    public string StoreLinkGoogle => Common.StoreLinkGoogle;
    public string StoreLinkApple => Common.StoreLinkApple;
    public string StoreLinkMicrosoft => Common.StoreLinkMicrosoft;
    public string StoreLinkAmazon => Common.StoreLinkAmazon;
    public int FacebookLoginRewardSoft => Common.FacebookLoginRewardSoft;
    public int BoostersRecomUpgradeDeficit => Common.BoostersRecomUpgradeDeficit;
    public float ZenSpeedCoefficient => Common.ZenSpeedCoefficient;
    public int HardLevelWinSoftReward => Common.HardLevelWinSoftReward;
    public int SuperHardLevelWinSoftReward => Common.SuperHardLevelWinSoftReward;
    public int BoosterSuggestionOnLoseInterval => Common.BoosterSuggestionOnLoseInterval;
    public float Migrate0280PanicButtonMultiplier => Common.Migrate0280PanicButtonMultiplier;

    public TimeDelta ComboCooldown => _defs.ComboInfo.Cooldown;
    public IReadOnlyList<ComboStepInfo> ComboSteps => _defs.ComboInfo.Steps;
    public LivesInfo LivesInfo => _defs.LivesInfo;
    public AddCustomersBoosterInfo AddCustomersBoosterInfo => _defs.LoseBoostersInfo.AddCustomersBoosterInfo;
    public AddTimeBoosterInfo AddTimeBoosterInfo => _defs.LoseBoostersInfo.AddTimeBoosterInfo;
    public SecondChanceBoosterInfo SecondChanceBoosterInfo => _defs.LoseBoostersInfo.SecondChanceBoosterInfo;
    public IReadOnlyList<TutorialInfo> Tutorials => _defs.Tutorials;
    public NotificationsInfo NotificationsInfo => _defs.NotificationsInfo;
    public UpdateInfo UpdateInfo => _defs.UpdateInfo;
    public InterviewsInfo InterviewsInfo => _defs.InterviewsInfo;
    public RateMeInfo RateMeInfo => _defs.RateMeInfo;
    public AdvertisementInfo AdvertisementInfo => _defs.AdvertisementInfo;
    public UpgradesDeliveryInfo UpgradesDeliveryInfo => _defs.UpgradesDeliveryInfo;
    public BoosterRecommendationsInfo PreLevelBoosterRecommendations => _defs.PreLevelBoosterRecommendations;

    /// <summary>The page where this machine gets the newest version of the game. Empty when there is none.</summary>
    public string StoreUrl => PlatformDetector.GetPlatform() switch
    {
        RuntimePlatform.WindowsPlayer => StoreLinkMicrosoft,
        RuntimePlatform.OSXPlayer => StoreLinkApple,
        RuntimePlatform.LinuxPlayer => Common.StoreLinkLinux,
        _ => "",
    };

    /// <summary>
    /// Computed on each read, because a stored reference would go on pointing into the old _defs
    /// after Reset or a refresh.
    /// </summary>
    private CommonDefsInfo Common => _defs.CommonDefsInfo;

    public override void Reset()
    {
        _defs = new DefsConfig();
        _farms = new FarmsConfig();
        _features = new FeaturesConfig();
        EndlessConfig = null;
        _isLoaded = false;
        _featureOverrides.Clear();
    }

    /// <summary>A config that cannot be had is an empty one.</summary>
    public override void TryRefreshConfig()
    {
        // Set before the event below fires, so that a listener that reads Features does not start
        // another refresh from within this one.
        _isLoaded = true;
        _defs = configs.GetLatest<DefsConfig>() ?? new DefsConfig();
        _farms = configs.GetLatest<FarmsConfig>(static config => config.Farms.Count > 0) ?? new FarmsConfig();
        _features = configs.GetLatest<FeaturesConfig>() ?? new FeaturesConfig();
        // No empty object takes the place of null here, since null tells callers that there is no
        // endless mode.
        EndlessConfig = configs.GetLatest<EndlessConfig>();
        // Comes last so that listeners already see the new values. Overrides outlive a refresh and
        // still win.
        OnFeaturesUpdated.Fire();
    }

    /// <summary>May be asked at any time, also before the game state has its configs.</summary>
    /// <param name="name">One of <see cref="FeatureNames"/>. One that nobody has switched on is off.</param>
    public bool GetFeature(string name)
    {
        // Stands before the overrides, so even an override of true does not switch Facebook on
        // when running on desktop.
        if (name == FeatureNames.Facebook && PlatformDetector.IsDesktopRuntimePlatform()) return false;
        // With true in the config and an override of false, the answer is false. Features, which
        // may start a load, is read only when there is no override.
        return _featureOverrides.TryGetValue(name, out bool isOn) ? isOn : Features.GetOrDefault(name);
    }

    public void SetFeatureOverride(string name, bool isOn)
    {
        _featureOverrides[name] = isOn;
        OnFeaturesUpdated.Fire();
    }

    /// <summary>
    /// False when there was no override. Afterwards GetFeature answers from the config again.
    /// </summary>
    public bool TryRemoveFeatureOverride(string name) => _featureOverrides.Remove(name);

    /// <summary>
    /// Asks the config list, not what FarmController managed to load, so a farm that was left out
    /// there for lack of its own configs still counts here.
    /// </summary>
    public bool HasFarm(string farmName) => farmName.Length > 0 && Farms.Any(farm => farm.Name == farmName);

    public IReadOnlyList<BoosterInfo> GetBoosterInfos() => _defs.Boosters;

    public BoosterInfo? GetBoosterInfo(BoosterType type)
    {
        // The first entry of this type counts. A missing one is logged, and the caller still has
        // to deal with null.
        BoosterInfo? found = _defs.Boosters.Find(booster => booster.BoosterType == type);
        if (found == null) Log.TraceErrorFormat(FarmLogTag.State, "No booster info for booster type '{0}'", type.ConvertToString());
        return found;
    }

    /// <summary>For who asks before the game state has its configs.</summary>
    private void LoadOnce()
    {
        if (!_isLoaded) TryRefreshConfig();
    }
}
