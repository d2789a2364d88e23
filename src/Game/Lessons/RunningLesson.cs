namespace Tillory.Tutorial;

/// <summary>The lesson that the player is in, for all who behave differently meanwhile. Between lessons everything is as usual.</summary>
public static class RunningLesson
{
    static RunningLesson() => World.Cleared += End;

    /// <summary>Null between lessons.</summary>
    public static TutorialDesc? Desc { get; private set; }

    public static TutorialStepDesc? Step { get; private set; }

    /// <summary>Counted from 0; -1 between lessons.</summary>
    public static int StepIndex { get; private set; } = -1;

    public static bool IsActive => Desc != null;
    public static string Name => Desc?.TutorialName ?? "";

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
    public static bool Is(string name, int firstSteps = int.MaxValue) => IsActive && Name == name && StepIndex < firstSteps;

    /// <summary>To be followed by its first step.</summary>
    public static void Begin(TutorialDesc lesson) => Desc = lesson;

    public static void GoTo(int step)
    {
        StepIndex = step;
        Step = Desc!.Steps[step];
    }

    public static void End()
    {
        Desc = null;
        Step = null;
        StepIndex = -1;
    }

    /// <summary>What the step says holds over what the lesson says.</summary>
    private static T Setting<T>(T usual, Func<TutorialDesc, T> ofLesson, Func<TutorialStepDesc, T> ofStep)
    {
        if (Desc is not { } lesson) return usual;
        return Step is { UseOverrideSettings: true } step ? ofStep(step) : ofLesson(lesson);
    }
}
