namespace Tillory.Behaviour.Gameplay;

/// <summary>A level of a farm, played with the player's own machines.</summary>
public sealed class RegularCurLevelInfoProvider(GameState state, LevelId levelId)
    : BaseCurLevelInfoProvider(state, levelId, state.FarmController.GetLevelInfoById(levelId) ?? new LevelInfo(),
        state.FarmController.GetFirstSpawn(levelId.FarmName))
{
    public override int GetCurUpgradeLevel(string upgradeName) => State.UpgradesController.GetCurUpgradeLevel(FarmName, upgradeName);
}
