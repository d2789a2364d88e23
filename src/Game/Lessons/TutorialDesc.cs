namespace Tillory.Tutorial;

/// <summary>A lesson: when it is given, what holds meanwhile, and its steps. Its texts are "Tutorials.NAME.Step_0" and so on.</summary>
public sealed class TutorialDesc : Record
{
    private const int Seats = 4;

    [TutorialName] public required string TutorialName { get; init; }

    /// <summary>The lesson that comes next, also when this one was skipped.</summary>
    [TutorialName] public string FollowUpTutorialName { get; init; } = "";

    /// <summary>Of several lessons that could begin the highest does.</summary>
    public int Priority { get; init; }

    public bool CanSkip { get; init; } = true;

    /// <summary>Whoever skips it has learned it, too.</summary>
    public bool FinishOnSkip { get; init; }

    /// <summary>It never begins a second time, even if the player leaves the game in the middle. Only lessons of the town then come again.</summary>
    public bool SingleStartTutorial { get; init; }

    public TutorialTrigger Trigger { get; init; } = new();

    /// <summary>With any of these the lesson counts as learned only when one of them has happened, and can be given once until then.</summary>
    public List<TutorialExitTrigger> ExitTriggers { get; init; } = [];

    /// <summary>When a prerequisite is missing the lesson waits for it, as long as the scene lasts.</summary>
    public bool CanWait { get; init; }

    public List<TutorialPrerequisite> Prerequisites { get; init; } = [];
    public List<TutorialStepDesc> Steps { get; init; } = [];
    public List<ForceSpawnVisitorInfo> ForceSpawnVisitors { get; init; } = [];
    public List<ForceSpawnFoodInfo> ForceSpawnFoodInfos { get; init; } = [];

    /// <summary>How much faster machines work.</summary>
    public float CookingSpeedMult { get; init; } = 1;

    /// <summary>The whole level stands still.</summary>
    public bool PauseGameplay { get; init; }

    public bool PauseLevelTimer { get; init; }
    public bool PauseVisitorsWaitTimer { get; init; }
    public bool PauseVisitorsSpawnTimer { get; init; }
    public bool PauseOvercooking { get; init; }
    public bool ProhibitTrashing { get; init; }

    public bool HaveExitTrigger => ExitTriggers.Count > 0;

    /// <summary>It begins before its level does.</summary>
    public bool WaitLevelStart => Trigger.Type is TutorialTriggerType.PreRegularLevelStarted or TutorialTriggerType.PreRegularOrEndlessLevelStarted
        or TutorialTriggerType.UpgradeUnlocked or TutorialTriggerType.BoosterUnlocked;

    public override void CheckDescription()
    {
        // Of two lessons with one name only one would ever be given.
        if (TutorialName != Name) Log.TraceErrorFormat(FarmLogTag.Tutorial, "A lesson is called like its file: '{0}', not '{1}'", Name, TutorialName);
        if (Steps.Count == 0) Log.TraceErrorFormat(FarmLogTag.Tutorial, "Tutorial '{0}' has no steps", TutorialName);
        CheckTriggers();
        IEnumerable<string>? texts = new TextIdAttribute().NamesFor(this);
        for (int i = 0; i < Steps.Count; i++)
        {
            Steps[i].Check();
            string template = Steps[i].VariableText ? TutorialController.TutorialStepVariableTextIdTemplate : TutorialController.TutorialStepTextIdTemplate;
            string text = string.Format(null, template, TutorialName, i, 0);
            if (Steps[i].HasText && texts?.Contains(text) == false) Log.TraceErrorFormat(FarmLogTag.Tutorial, "There is no text '{0}'", text);
        }
        foreach (TutorialPrerequisite prerequisite in Prerequisites) prerequisite.Check();
        if (CanWait && !Prerequisites.Exists(static needed => needed.Type
            is TutorialPrerequisiteType.FarmerCanTakeItem or TutorialPrerequisiteType.HasBurnedFood or TutorialPrerequisiteType.CanTrashBurnedFood))
        {
            Log.TraceErrorFormat(FarmLogTag.Tutorial, "Tutorial '{0}' can wait only for a free hand or for burnt food", TutorialName);
        }
        CheckVisitors();
    }

    private void CheckTriggers()
    {
        if (Trigger.Type == TutorialTriggerType.Unknown)
            Log.TraceErrorFormat(FarmLogTag.Behaviour, "TutorialTrigger.CheckDescription unsupported TutorialTriggerType '{0}'", Trigger.Type);
        if (Trigger.Type is TutorialTriggerType.PreRegularLevelStarted or TutorialTriggerType.PreRegularOrEndlessLevelStarted
            && !IsLevel(Trigger.FarmName, Trigger.Param))
        {
            Log.TraceError(FarmLogTag.Behaviour, "TutorialTrigger: wrong description");
        }
        foreach (TutorialExitTrigger exit in ExitTriggers)
            if (exit.Type == TutorialExitTriggerType.Unknown || !IsLevel(exit.FarmName, exit.Param))
                Log.TraceError(FarmLogTag.Behaviour, "TutorialTrigger: wrong description");
    }

    private static bool IsLevel(string farmName, string index) => index.Length == 0 || LevelId.FromString($"{farmName},{index}") is { IsValid: true };

    private void CheckVisitors()
    {
        foreach (ForceSpawnVisitorInfo visitor in ForceSpawnVisitors)
        {
            if (visitor is { OverrideVisitorPlace: true, VisitorPlaceIndex: < 0 or >= Seats })
                Log.TraceError(FarmLogTag.Tutorial, "VisitorPlace index is invalid");
            if (visitor is { OverrideVisitorTimer: true, VisitorTimerMultiplier: < 0 or > 1 })
                Log.TraceError(FarmLogTag.Tutorial, "VisitorTimerMultiplier value is invalid");
        }
        foreach (IGrouping<int, ForceSpawnVisitorInfo> seat in ForceSpawnVisitors.Where(static visitor => visitor.OverrideVisitorPlace)
            .GroupBy(static visitor => visitor.VisitorPlaceIndex))
        {
            if (seat.Count() > 1) Log.TraceErrorFormat(FarmLogTag.Tutorial, "Visitor spawn index {0} duplicate", seat.Key);
        }
    }
}
