namespace Tillory.Tutorial;

/// <content>Which lesson can begin.</content>
public sealed partial class TutorialManager
{
    private readonly List<TutorialDesc> _pendingTutorials = [];

    /// <summary>Lessons that were given and count as learned only when something else has happened.</summary>
    public List<string> WaitingTutorials { get; } = [];

    private TutorialPrerequisites Prerequisites => field ??= new TutorialPrerequisites(this);

    /// <summary>The scene that was loaded last.</summary>
    public SceneName CurrentSceneName { get; private set; }

    /// <summary>Begins a lesson now, if the player has not learned it and nothing is missing. Some wait for what is missing.</summary>
    public bool TryStartTutorial(string name)
    {
        if (!CanStartTutorial(name, checkPrerequisites: false)) return false;
        TutorialDesc lesson = Controller.GetTutorialDescFromCache(name)!;
        if (CheckPrerequisites(lesson))
        {
            StartTutorial(lesson);
            return true;
        }
        if (lesson.CanWait && !_pendingTutorials.Contains(lesson)) _pendingTutorials.Add(lesson);
        return false;
    }

    public bool CanStartTutorial(string name, bool checkPrerequisites) =>
        !RunningLesson.IsActive && Controller.CanStartTutorial(name) && !WaitingTutorials.Contains(name)
        && Controller.GetTutorialDescFromCache(name) is { Steps.Count: > 0 } lesson && (!checkPrerequisites || CheckPrerequisites(lesson));

    /// <summary>Begins a lesson that was waiting and misses nothing any more, the latest one first.</summary>
    public bool TryStartPendingTutorial()
    {
        if (_pendingTutorials.FindLast(lesson => CanStartTutorial(lesson.TutorialName, checkPrerequisites: true)) is not { } found) return false;
        StartTutorial(found);
        return true;
    }

    /// <summary>Something has happened after which lessons that were given count as learned.</summary>
    public void TriggerExitEvent(TutorialExitTriggerType type, string param)
    {
        foreach (TutorialDesc lesson in Controller.GetReadyToStartTutorials().Where(lesson => WaitingTutorials.Contains(lesson.TutorialName)).ToArray())
        {
            if (!lesson.ExitTriggers.Exists(exit => exit.Type == type && (exit.Param.Length == 0 || exit.Param == param))) continue;
            Controller.FinishTutorial(lesson.TutorialName);
            WaitingTutorials.Remove(lesson.TutorialName);
        }
    }

    /// <summary>A lesson of which nothing is left to do does not begin either.</summary>
    private bool CheckPrerequisites(TutorialDesc lesson) => Prerequisites.AreMet(lesson) && Prerequisites.FindStep(lesson, 0) >= 0;

    private void OnHandFreed(FarmerHandFreed _) => TryStartPendingTutorial();

    private void OnCookingStageChanged(FoodCookingCookingStageChanged change)
    {
        if (change.CookingStage == CookingStage.Perished) TryStartPendingTutorial();
    }
}
