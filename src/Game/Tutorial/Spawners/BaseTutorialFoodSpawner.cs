namespace Tillory.Tutorial;

/// <summary>Can bring a dish that a lesson needs into the kitchen. The first that takes a dish gets it.</summary>
public abstract class BaseTutorialFoodSpawner : GameComponent
{
    private static readonly List<BaseTutorialFoodSpawner> Working = [];

    public static IReadOnlyList<BaseTutorialFoodSpawner> Instances => Working;

    /// <summary>Is asked before all that were there already.</summary>
    protected virtual bool HighPriority => false;

    public abstract bool TrySpawnDish(TutorialDish dish);

    protected override void OnEnabled() => Working.Insert(HighPriority ? 0 : Working.Count, this);

    protected override void OnDisabled() => Working.Remove(this);

    protected static bool IsForCurrentTutorial(List<string> whitelist) => whitelist.Count == 0 || whitelist.Contains(TutorialManager.Instance?.CurTutorialName ?? "");
}
