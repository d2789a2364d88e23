namespace Tillory.Behaviour.Gameplay;

/// <summary>A level after the last farm. All machines are as good as they get.</summary>
public sealed class EndlessCurLevelInfoProvider(GameState state, LevelId levelId)
    : BaseCurLevelInfoProvider(state, levelId, state.ProgressController.GetNextEndlessLevelInfo() ?? new LevelInfo(), TimeDelta.Zero)
{
    public override int GetCurUpgradeLevel(string upgradeName) => State.UpgradesController.GetMaxUpgradeLevel(FarmName, upgradeName);
}
