namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// A level of a farm, played with the player's own machines as they are when it begins. Whoever wins is on the way to the next kitchen while this one is still seen.
/// </summary>
public sealed class RegularCurLevelInfoProvider(GameState state, LevelId levelId)
    : BaseCurLevelInfoProvider(state, levelId, state.FarmController.GetLevelInfoById(levelId) ?? new LevelInfo(),
        state.FarmController.GetFirstSpawn(levelId.FarmName))
{
    private readonly Dictionary<string, int> _upgradeLevels = (state.FarmController.GetUpgradeInfos(levelId.FarmName) ?? [])
        .Select(static upgrade => upgrade.Name).Distinct()
        .ToDictionary(static name => name, name => state.UpgradesController.GetCurUpgradeLevel(levelId.FarmName, name));

    public override int GetCurUpgradeLevel(string upgradeName) => _upgradeLevels.GetValueOrDefault(upgradeName, -1);
}
