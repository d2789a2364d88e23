namespace Tillory.Behaviour.Gameplay;

/// <summary>Shows what has lost a level that must not burn, lose or waste anything.</summary>
public interface ILimitLossAnim
{
    /// <summary>Done when the player has seen it.</summary>
    Task PlayAnim(LevelLimitType limitType, FarmPauseManager pauseManager);
}
