namespace Tillory.Tutorial;

/// <summary>What makes a lesson that was given count as learned.</summary>
public enum TutorialExitTriggerType
{
    Unknown = -1,

    /// <summary>A level is open. Its number in its farm, from 0 on.</summary>
    PreLevelStarted = 1,
}
