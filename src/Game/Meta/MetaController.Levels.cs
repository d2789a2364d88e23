namespace Tillory.Core.Controller;

/// <content>How far the town has grown, and what the player gets for it.</content>
public sealed partial class MetaController
{
    private int _progressBuildingsCount;

    public EventBus<int> OnProgressBuildingsCountChanged { get; } = new();
    public EventBus<int> OnLastRewardClaimedProgressBuildingsCountChanged { get; } = new();
    public EventBus<int> OnCurFarmLevelChanged { get; } = new();

    /// <summary>For testers: added to <see cref="ProgressBuildingsCount"/>.</summary>
    public static int MetaCheatProgressBuildingsCountAdditive { get; set; }

    public int ProgressBuildingsCount => _progressBuildingsCount;

    /// <summary>Counted from 0. Rises when the player takes the gifts.</summary>
    public int CurFarmLevel => Saved.LevelState.CurFarmLevel;

    public int LastRewardClaimedProgressBuildingsCount => Saved.LevelState.LastRewardClaimedProgressBuildingsCount;
    public int MaxLinearFarmLevel => FarmLevelInfos.Count - 1;

    /// <summary>To be called whenever something was built, repaired, put away or brought back.</summary>
    public void UpdateProgressBuildingsCount() => throw new NotImplementedException();

    public int GetFarmLevelForBuildings(int buildings) => _metaFarmLevelsConfig.GetLevel(buildings);

    public MetaFarmLevelInfo? GetLinearFarmLevelInfo(int level) => throw new NotImplementedException();

    /// <summary>All gifts that wait for the player in one. Null when there are none.</summary>
    public RewardInfo? GetUnclaimedProgressReward() => throw new NotImplementedException();

    public MetaProgressRewardType GetNextMetaProgressRewardType() => throw new NotImplementedException();

    /// <summary>The player has got <see cref="GetUnclaimedProgressReward"/>.</summary>
    public void UpdateLastRewardClaimedProgressBuildingsCount() => throw new NotImplementedException();

    /// <summary>What the people of the town may want by now.</summary>
    public IReadOnlyList<MetaQuestLevelResourceInfo> GetUnlockedResourceInfos() => throw new NotImplementedException();

    private void UpdateProgressBuildingTypes() { }
}
