namespace Tillory.Core.Controller.State;

/// <summary>How far the town has grown.</summary>
public sealed class MetaFarmLevelState : XmlNodeSerializable<MetaFarmLevelState>
{
    /// <summary>Counted from 0.</summary>
    [Saved("level")] public int CurFarmLevel { get; set; }

    /// <summary>The player has had the gifts of a town with so many buildings.</summary>
    [Saved("reward_buildings")] public int LastRewardClaimedProgressBuildingsCount { get; set; }
}
