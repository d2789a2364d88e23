namespace Tillory.Tutorial;

/// <summary>What makes a lesson that was given count as learned.</summary>
public sealed class TutorialExitTrigger
{
    public TutorialExitTriggerType Type { get; init; } = TutorialExitTriggerType.Unknown;
    [FarmName] public string FarmName { get; init; } = "";

    /// <summary>Empty: it may be about anything.</summary>
    public string Param { get; init; } = "";
}
