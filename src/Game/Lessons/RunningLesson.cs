namespace Tillory.Tutorial;

/// <summary>The lesson that the player is in, for all who behave differently meanwhile. Between lessons everything is as usual.</summary>
public static class RunningLesson
{
    static RunningLesson() => World.Cleared += End;

    /// <summary>Null between lessons.</summary>
    public static TutorialDesc? CurTutorialDesc { get; private set; }

    public static TutorialStepDesc? Step { get; private set; }

    /// <summary>Counted from 0; -1 between lessons.</summary>
    public static int CurTutorialStepIndex { get; private set; } = -1;

    public static bool IsActive => CurTutorialDesc != null;
    public static string CurTutorialName => CurTutorialDesc?.TutorialName ?? "";

    /// <summary>How much faster machines work.</summary>
    public static float CookingSpeedMult => Setting(1, static lesson => lesson.CookingSpeedMult, static step => step.OverrideCookingSpeedMult);

    public static bool IsGamePaused => Setting(false, static lesson => lesson.PauseGameplay, static step => step.OverridePauseGameplay);
    public static bool IsLevelTimerPaused => Setting(false, static lesson => lesson.PauseLevelTimer, static step => step.OverridePauseLevelTimer);

    public static bool IsVisitorWaitTimerPaused =>
        Setting(false, static lesson => lesson.PauseVisitorsWaitTimer, static step => step.OverridePauseVisitorsWaitTimer);

    public static bool IsVisitorSpawnPaused =>
        Setting(false, static lesson => lesson.PauseVisitorsSpawnTimer, static step => step.OverridePauseVisitorsSpawnTimer);

    public static bool IsOvercookPaused => Setting(false, static lesson => lesson.PauseOvercooking, static step => step.OverridePauseOvercooking);
    public static bool IsTrashingProhibited => Setting(false, static lesson => lesson.ProhibitTrashing, static step => step.OverrideProhibitTrashing);

    /// <summary>The player is in this lesson, and not beyond so many of its steps.</summary>
    public static bool Is(string name, int firstSteps = int.MaxValue) => IsActive && CurTutorialName == name && CurTutorialStepIndex < firstSteps;

    /// <summary>To be followed by its first step.</summary>
    public static void Begin(TutorialDesc lesson) => CurTutorialDesc = lesson;

    public static void GoTo(int step)
    {
        CurTutorialStepIndex = step;
        Step = CurTutorialDesc!.Steps[step];
    }

    public static void End()
    {
        CurTutorialDesc = null;
        Step = null;
        CurTutorialStepIndex = -1;
    }

    /// <summary>What the step says holds over what the lesson says.</summary>
    private static T Setting<T>(T usual, Func<TutorialDesc, T> ofLesson, Func<TutorialStepDesc, T> ofStep)
    {
        if (CurTutorialDesc is not { } lesson) return usual;
        return Step is { UseOverrideSettings: true } step ? ofStep(step) : ofLesson(lesson);
    }
}
