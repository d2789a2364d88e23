namespace Tillory.Tutorial;

/// <summary>Can bring a dish that a lesson needs into the kitchen. The first that takes a dish gets it.</summary>
public abstract class BaseTutorialFoodSpawner : GameComponent
{
    private static readonly List<BaseTutorialFoodSpawner> Working = [];

    public static IReadOnlyList<BaseTutorialFoodSpawner> Instances => Working;

    /// <summary>Only for these lessons; empty for all.</summary>
    [TutorialName] public List<string> TutorialsWhitelist { get; init; } = [];

    /// <summary>Is asked before all that were there already.</summary>
    protected virtual bool HighPriority => false;

    private bool IsForCurrentTutorial => TutorialsWhitelist.Count == 0 || TutorialsWhitelist.Contains(RunningLesson.CurTutorialName);

    public bool TrySpawnDish(TutorialDish dish) => IsForCurrentTutorial && TryBring(dish);

    protected abstract bool TryBring(TutorialDish dish);

    protected override void OnEnabled() => Working.Insert(HighPriority ? 0 : Working.Count, this);

    protected override void OnDisabled() => Working.Remove(this);
}
