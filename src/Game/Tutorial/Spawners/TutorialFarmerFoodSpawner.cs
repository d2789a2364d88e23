namespace Tillory.Tutorial;

/// <summary>Puts a dish of a lesson into the farmer's hand.</summary>
public sealed class TutorialFarmerFoodSpawner : BaseTutorialFoodSpawner
{
    public required Farmer Farmer { get; init; }

    /// <summary>What it may be, whatever lies on it.</summary>
    [FarmFoodName] public List<string> FilterFoods { get; init; } = [];

    protected override bool HighPriority => true;

    protected override bool TryBring(TutorialDish dish) => FilterFoods.Contains(dish.BaseFoodName) && Farmer.TryTakeDish(dish.ToDish());
}
