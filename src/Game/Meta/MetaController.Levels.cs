namespace Tillory.Core.Controller;

/// <content>How far the town has grown, and what the player gets for it.</content>
public sealed partial class MetaController
{
    /// <summary>The landmark that counts before it is repaired.</summary>
    public const string MainHouse = "MainHouse";

    private readonly HashSet<string> _progressBuildingTypes = [];
    private int _progressBuildingsCount;

    public EventBus<int> OnProgressBuildingsCountChanged { get; } = new();
    public EventBus<int> OnLastRewardClaimedProgressBuildingsCountChanged { get; } = new();
    public EventBus<int> OnCurFarmLevelChanged { get; } = new();

    /// <summary>Added to <see cref="ProgressBuildingsCount"/>, by the makers' tools.</summary>
    internal static int ProgressBuildingsHandicap { get; set; }

    /// <summary>The buildings that let the town grow. Roads and decoration do not.</summary>
    public int ProgressBuildingsCount
    {
        get => _progressBuildingsCount;
        private set
        {
            if (value == _progressBuildingsCount) return;
            _progressBuildingsCount = value;
            OnProgressBuildingsCountChanged.Fire(value);
        }
    }

    /// <summary>Counted from 0. Rises when the player takes the gifts.</summary>
    public int CurFarmLevel
    {
        get => Saved.LevelState.CurFarmLevel;
        private set
        {
            if (value == CurFarmLevel) return;
            Saved.LevelState.CurFarmLevel = value;
            using UnsaveGroup change = Owner.BeginUnsaveGroup(saveAnyways: true);
            OnCurFarmLevelChanged.Fire(value);
        }
    }

    /// <summary>The player has had the gifts of a town with so many buildings.</summary>
    public int LastRewardClaimedProgressBuildingsCount
    {
        get => Saved.LevelState.LastRewardClaimedProgressBuildingsCount;
        private set
        {
            if (value == LastRewardClaimedProgressBuildingsCount) return;
            Saved.LevelState.LastRewardClaimedProgressBuildingsCount = value;
            OnLastRewardClaimedProgressBuildingsCountChanged.Fire(value);
            Owner.Save();
        }
    }

    public int MaxLinearFarmLevel => FarmLevelInfos.Count - 1;

    /// <summary>To be called whenever something was built, repaired, put away or brought back.</summary>
    public void UpdateProgressBuildingsCount()
    {
        if (RuntimeMetaGridState is not { } grid) return;
        int count = ProgressBuildingsHandicap;
        foreach ((_, BaseRuntimeMetaPlacedEntityState placed) in grid.PlacedStates)
            if (_progressBuildingTypes.Contains(placed.Type) && IsWhole(placed)) count++;
        // What is in storage counts whatever it is, also decoration.
        foreach (MetaStoredObjectState stored in Saved.StoredObjectStates) count += stored.Amount;
        ProgressBuildingsCount = count;
        TryUnlockRegions();
    }

    /// <summary>One of this type stands in the town, finished, and repaired if it was old.</summary>
    public bool HasReady(string type)
    {
        if (RuntimeMetaGridState is not { } grid) return false;
        foreach ((_, BaseRuntimeMetaPlacedEntityState placed) in grid.PlacedStates)
            if (placed.Type == type && placed is BaseRuntimeMetaProductionState { IsReady: true }) return true;
        return false;
    }

    public int GetFarmLevelForBuildings(int buildings) => _metaFarmLevelsConfig.GetLevel(buildings);

    public MetaFarmLevelInfo? GetLinearFarmLevelInfo(int level)
    {
        if (level >= 0 && level <= MaxLinearFarmLevel) return FarmLevelInfos[level];
        Log.TraceErrorFormat(FarmLogTag.Meta, "Invalid farm level '{0}'", level);
        return null;
    }

    /// <summary>All gifts that wait for the player in one. Null when there are none.</summary>
    public RewardInfo? GetUnclaimedProgressReward()
    {
        int last = GetFarmLevelForBuildings(ProgressBuildingsCount);
        RewardInfo? reward = null;
        for (int level = 0; level <= last; level++)
        {
            foreach (MetaFarmLevelIntermediateRewardInfo gift in GetFarmLevelInfo(level).IntermediateRewardInfos)
                if (IsWaiting(gift, level)) Add(gift.RewardInfo);
            // By the level that the player has had, not by the buildings: new configs may let it end with more of them, or fewer.
            if (level >= CurFarmLevel && level < last) Add(GetFarmLevelInfo(level).CompleteRewardInfo);
        }
        return reward;

        void Add(RewardInfo more) => reward = reward == null ? more.Clone() : reward + more;
    }

    public MetaProgressRewardType GetNextMetaProgressRewardType() =>
        CurFarmLevel < GetFarmLevelForBuildings(ProgressBuildingsCount) ? MetaProgressRewardType.Complete
        : GetUnclaimedProgressReward() != null ? MetaProgressRewardType.Intermediate
        : MetaProgressRewardType.None;

    /// <summary>The player has got <see cref="GetUnclaimedProgressReward"/>.</summary>
    public void UpdateLastRewardClaimedProgressBuildingsCount()
    {
        using UnsaveGroup claim = Owner.BeginUnsaveGroup(saveAnyways: false);
        LastRewardClaimedProgressBuildingsCount = ProgressBuildingsCount;
        TryUpdateCurFarmLevel();
    }

    public void TryUpdateCurFarmLevel() => CurFarmLevel = Math.Max(CurFarmLevel, GetFarmLevelForBuildings(LastRewardClaimedProgressBuildingsCount));

    /// <summary>The last one whose level the player has passed, and before that the first. Null when nobody ever wants anything.</summary>
    public MetaQuestLevelInfo? GetCurQuestLevelInfo()
    {
        List<MetaQuestLevelInfo> levels = _metaQuestsConfig.LevelInfos;
        int next = levels.FindIndex(level => (level.UnlockLevelId?.GlobalIndex ?? 0) >= progress.NextRegularLevelId.GlobalIndex);
        return next < 0 ? levels.LastOrDefault() : levels[Math.Max(0, next - 1)];
    }

    /// <summary>What the people of the town may want by now.</summary>
    public IReadOnlyList<MetaQuestLevelResourceInfo> GetUnlockedResourceInfos() => GetCurQuestLevelInfo()?.ResourceInfos ?? [];

    private MetaFarmLevelInfo GetFarmLevelInfo(int level) => level <= MaxLinearFarmLevel ? FarmLevelInfos[level] : FarmEndlessLevelInfo;

    private bool IsWaiting(MetaFarmLevelIntermediateRewardInfo gift, int level)
    {
        int repeated = level - FarmLevelInfos.Count;
        int buildings = repeated < 0 ? gift.Buildings
            : FarmEndlessLevelInfo.Buildings + gift.Buildings + FarmEndlessLevelInfo.BuildingsInterval * repeated;
        // Of a level that the town has not had yet, nothing was claimed, however many buildings it takes today.
        return (level > CurFarmLevel || LastRewardClaimedProgressBuildingsCount < buildings) && buildings <= ProgressBuildingsCount;
    }

    private bool IsWhole(BaseRuntimeMetaPlacedEntityState placed) => placed switch
    {
        BaseRuntimeMetaProductionState production => production.IsRestorationComplete,
        RuntimeMetaPlacedRestorationObjectState { Type: not MainHouse } => IsRestorationObjectAllUnlocksShown(placed.Type),
        _ => true,
    };

    private void UpdateProgressBuildingTypes()
    {
        _progressBuildingTypes.Clear();
        _progressBuildingTypes.UnionWith([.. HouseInfos.Select(Type), .. FactoryInfos.Select(Type), .. MarketInfos.Select(Type)]);
        _progressBuildingTypes.UnionWith(RestorationObjectInfos.Select(static info => info.Name));

        static string Type(PurchasableMetaObjectInfo info) => info.Type;
    }
}
