namespace Tillory.Behaviour.Gameplay;

/// <summary>A level of the event of levels to be won in a row. It brings its own customers and machines.</summary>
public sealed class StrikeEventCurLevelInfoProvider(GameState state, LevelId levelId, StrikeEventLevelInfo level)
    : BaseCurLevelInfoProvider(state, levelId, level.LevelInfo, state.FarmController.GetFirstSpawn(levelId.FarmName))
{
    public override int GetCurUpgradeLevel(string upgradeName) => level.UpgradeInfos.Find(info => info.UpgradeName == upgradeName)?.UpgradeLevel ?? -1;

    public override IReadOnlyList<string> GetVisitorIds() => State.StrikeEventController.GetActiveEventVisitors();
}
