namespace Tillory.Tutorial;

/// <summary>What starts a lesson.</summary>
public sealed class TutorialTrigger
{
    public TutorialTriggerType Type { get; init; } = TutorialTriggerType.Unknown;

    /// <summary>Empty: any farm.</summary>
    [FarmName] public string FarmName { get; init; } = "";

    /// <summary>Empty: it may be about anything.</summary>
    [LessonSubject] public string Param { get; init; } = "";

    public bool Matches(TutorialTriggerType type, string farmName, string param) =>
        Type == type && (FarmName.Length == 0 || FarmName == farmName) && (Param.Length == 0 || Param == param);
}
