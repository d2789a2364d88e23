namespace Tillory.Tutorial;

/// <summary>A dish that is there when a step of a lesson begins.</summary>
public sealed class ForceSpawnFoodInfo
{
    public int SpawnStepIndex { get; init; }
    public required TutorialDish Dish { get; init; }
}
