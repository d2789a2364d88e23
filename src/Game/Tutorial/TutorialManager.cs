namespace Tillory.Tutorial;

/// <summary>Runs the lesson that the player is in.</summary>
public sealed class TutorialManager : ImmortalSingleton<TutorialManager>
{
    public bool IsTutorialActive => false;
    public string CurTutorialName => "";

    /// <summary>Counted from 0.</summary>
    public int CurStepIndex => 0;

    public bool IsGamePaused => false;
    public bool IsLevelTimerPaused => false;
    public bool IsVisitorSpawnPaused => false;
    public bool IsVisitorWaitTimerPaused => false;
    public bool IsOvercookPaused => false;
    public bool IsTrashingProhibited => false;

    /// <summary>How much faster machines work.</summary>
    public float CookingSpeedMult => 1;

    /// <summary>The player is in this lesson, and not beyond so many of its steps.</summary>
    public static bool IsActive(string name, int firstSteps = int.MaxValue) =>
        Instance is { IsTutorialActive: true } manager && manager.CurTutorialName == name && manager.CurStepIndex < firstSteps;
}
