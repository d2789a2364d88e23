using System.Xml;

namespace Tillory.Core.Controller;

/// <summary>Puts the player into groups of tests, which play with other configs than the rest.</summary>
public sealed partial class ABTestController : RecordController<ABTestControllerState>
{
    /// <summary>Under this name the device keeps the id that a tester has taken.</summary>
    internal const string TestIdKey = "test_id";

    private const float UpdateInterval = 10;

    private readonly IConfigsLoader _configs;
    private readonly AfCampaignController _afCampaign;
    private readonly TimeController _time;
    private ProgressController _progress = null!;
    private PayerStatusController _payer = null!;
    private FarmController _farms = null!;
    private readonly Dictionary<(string ConfigName, string Variant), string> _activeVariants = [];
    private ABTestConfigSelectorConfig _selector = new();
    private ABTestConfig _config = new();
    private float _timeToUpdate;
    private int _edition;

    public ABTestController(ISavedGame owner, IConfigsLoader configs, AfCampaignController afCampaign, TimeController time) : base(owner)
    {
        _configs = configs;
        _afCampaign = afCampaign;
        _time = time;
        configs.SetConfigPreprocessor(new ConfigPreprocessor(this).PreprocessConfig);
    }

    public override string Name => "ab_tests";

    public EventBus<ABTestRemoved> OnTestRemoved { get; } = new();

    public EventBus<ABTestStarted> OnTestStarted { get; } = new();

    /// <summary>Decides on the player's groups. A tester may take another one.</summary>
    public string Id =>
        !Configs.IsProd && ProjectContextResolver.DeviceStorage.GetString(TestIdKey) is { Length: > 0 } testId
            ? testId
            : ABTestCohorts.MakeId(SystemInfo.DeviceId);

    /// <summary>The variant of the tests themselves; empty for the plain ones.</summary>
    public string TestConfigVariant
    {
        get => Saved.TestConfigVariant;
        private set
        {
            if (value == Saved.TestConfigVariant) return;
            Saved.TestConfigVariant = value;
            EventManager.Fire<IAnalyticsEvent>(new AbTestConfigVariantChanged(value));
            UserProperty.Tell("ua_ab_test_config", value);
        }
    }

    public int MaxLevelIndex => Saved.MaxLevelIndex;

    /// <summary>The player's group in each test.</summary>
    public IReadOnlyDictionary<string, string> ActiveTests => Saved.ActiveTests;

    public IReadOnlyList<string> ActiveTestNames => [.. Saved.ActiveTests.Keys];

    public string ActiveTestGroups => string.Join(", ", Saved.ActiveTests.Values);

    /// <summary>Also those whose test is over but whose effects stay.</summary>
    public string AllGroupNames => string.Join(", ", Saved.Groups);

    public IReadOnlyList<ABTestDeviceOverrideInfo> DeviceOverrides => _config.DeviceOverrides;

    /// <summary>What each group changes.</summary>
    public IReadOnlyDictionary<string, ABTestOverrideGroupInfo> Groups => _config.Overrides.Groups;

    public bool HasActiveTest => Saved.ActiveTests.Keys.Any(HasTest);

    /// <summary>For testers: the other variants that the player gets.</summary>
    public string ConfigVariants => string.Concat(EffectiveGroups.SelectMany(static group => group.ConfigReplacements)
        .Select(static replaced => $"\n'{replaced.ConfigName}': old '{replaced.OldVariant}', new '{replaced.NewVariant}'"));

    private IEnumerable<ABTestOverrideGroupInfo> EffectiveGroups => Saved.Groups.Select(FindEffectiveGroup).OfType<ABTestOverrideGroupInfo>();

    /// <summary>
    /// Tells what decides on the player's tests. These controllers are made after this one: what they know may come from the configs of a group.
    /// </summary>
    public void Watch(ProgressController progress, PayerStatusController payer, FarmController farms)
    {
        _progress = progress;
        _payer = payer;
        _farms = farms;
    }

    /// <summary>What the others load already comes from the configs of the player's groups. Who the player is now shows only when all are loaded.</summary>
    public override void Load(XmlNode node)
    {
        base.Load(node);
        _config = GetTestConfig(TestConfigVariant) ?? GetTestConfig("") ?? _config;
    }

    public override void PostLoad()
    {
        Listen(_progress.OnNextLevelChanged, OnNextLevelChanged);
        CheckCurrentActiveTests();
    }

    public override void Update()
    {
        if (_timeToUpdate > 0)
        {
            _timeToUpdate -= Time.Delta;
            return;
        }
        // To join or leave a test reads all configs again, and new ones count from the next menu on, together with their bundles.
        if (!_time.IsAvailable || _edition != _configs.Edition) return;
        _timeToUpdate = UpdateInterval;
        CheckCurrentActiveTests();
    }

    public override void TryRefreshConfig()
    {
        _edition = _configs.Edition;
        _selector = _configs.GetLatest<ABTestConfigSelectorConfig>() ?? new ABTestConfigSelectorConfig();
        TryUpdateActiveTests();
    }

    /// <summary>The variant of a config that the player gets in place of the one that was asked for.</summary>
    public string? TryReplaceConfigVariant<T>(string? variant) where T : class, IConfig, new()
    {
        (string ConfigName, string Variant) asked = (typeof(T).Name, variant ?? "");
        // Most players are in no group, and configs are asked for all the time.
        ABTestConfigReplacementInfo? replacement = Saved.Groups.Count == 0 ? null : FindReplacement(asked);
        _activeVariants[asked] = replacement?.NewVariant ?? asked.Variant;
        return replacement == null ? variant : replacement.NewVariant;
    }

    /// <summary>What the player got when this config was last asked for; empty when it never was.</summary>
    public string GetActiveConfigVariantOverride(string configName, string? variant) => _activeVariants.GetOrElse((configName, variant ?? ""), "");

    /// <summary>The player's groups change values of this config.</summary>
    public bool CheckNeedUnload<T>(string? variant) where T : class, IConfig, new() => Saved.Groups.Count > 0 && GetPatches(typeof(T).Name, variant).Any();

    /// <summary>Puts the values of the player's groups into a config's document. Where two groups want the same value, the later one has it.</summary>
    public void TryOverrideConfig(XmlNode root, string configName, string? variant)
    {
        foreach (ABTestOverrideGroupOverrideInfo patch in GetPatches(configName, variant)) ConfigPatcher.Apply(patch, root);
    }

    public bool HasTest(string testName) => FindTest(testName) != null;

    public bool IsTestEnabled(string testName) => FindTest(testName) is { Enabled: true };

    public bool IsAllowedTimeForTest(string testName) => FindTest(testName)?.IsRunningAt(_time.InterpolatedTime) ?? false;

    /// <summary>The group's effects outlive its test.</summary>
    public bool IsGroupPersist(string groupName) => FindEffectiveGroup(groupName) is { Persist: true };

    /// <summary>Null for a test that nobody knows.</summary>
    public IReadOnlyList<string>? GetTestGroups(string testName)
    {
        if (FindTest(testName) is { } test) return [.. test.Groups.Select(static group => group.Name)];
        Log.TraceErrorFormat(FarmLogTag.ABTest, "ABTestController.GetTestGroups: can't find test info for test '{0}'", testName);
        return null;
    }

    private ABTestInfo? FindTest(string testName) => _config.TestInfos.Find(test => test.Name == testName);

    /// <summary>Null for a group that is switched off and for one that changes nothing.</summary>
    private ABTestOverrideGroupInfo? FindEffectiveGroup(string groupName) => Groups.GetOrDefault(groupName) is { Enabled: true } group ? group : null;

    private ABTestConfigReplacementInfo? FindReplacement((string ConfigName, string Variant) asked) =>
        EffectiveGroups.SelectMany(static group => group.ConfigReplacements)
            .FirstOrDefault(replacement => (replacement.ConfigName, replacement.OldVariant) == asked);

    private IEnumerable<ABTestOverrideGroupOverrideInfo> GetPatches(string configName, string? variant) =>
        EffectiveGroups.SelectMany(static group => group.Overrides).Where(patch => patch.ConfigName == configName && patch.ConfigVariant == (variant ?? ""));

    private ABTestConfig? GetTestConfig(string variant) => _configs.GetLatest<ABTestConfig>(variant);

    /// <summary>False when there are no tests to be had, not even the plain ones.</summary>
    private bool TryUpdateTestConfig()
    {
        string variant = GetTestConfigVariant();
        ABTestConfig? config = GetTestConfig(variant);
        if (config == null && variant.Length > 0)
        {
            Log.TraceError(FarmLogTag.ABTest, $"TryUpdateTestConfig: ABTestConfig variant '{variant}' not found, using default");
            config = GetTestConfig(variant = "");
        }
        TestConfigVariant = variant;
        _config = config ?? _config;
        return config != null;
    }

    private string GetTestConfigVariant()
    {
        if (_payer.PayerSetFarmName.Length > 0)
            return _payer.PayerMovedFromStartFarm ? _selector.PayersInfo.NextFarmConfigVariant : _selector.PayersInfo.CurrentConfigVariant;
        return _afCampaign.AfCampaign is { Length: > 0 } campaign ? GetTestConfigVariant(campaign) : "";
    }

    private string GetTestConfigVariant(string campaign)
    {
        LevelId next = _progress.NextRegularLevelId;
        // While the game loads, the farms come last. Older saves do not know the index.
        int nextLevel = _farms.GetFarmOrder(next.FarmName) < 0 ? MaxLevelIndex : next.GlobalIndex;
        return _selector.AfCampaignInfos.Find(info => info.MaxLevelProgress >= nextLevel && info.ValuesRaw.Split(';').Contains(campaign))?.ConfigVariant ?? "";
    }

    private void OnNextLevelChanged(LevelId next)
    {
        if (_progress.IsLastRegularLevelWon || next.GlobalIndex == MaxLevelIndex) return;
        Saved.MaxLevelIndex = next.GlobalIndex;
        Owner.Save();
    }
}
