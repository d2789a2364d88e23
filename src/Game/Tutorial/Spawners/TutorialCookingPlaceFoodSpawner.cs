namespace Tillory.Tutorial;

/// <summary>Lets a dish of a lesson lie finished in a machine.</summary>
public sealed class TutorialCookingPlaceFoodSpawner : BaseTutorialFoodSpawner
{
    public required BaseCookingPlace CookingPlace { get; init; }

    /// <summary>What it may be.</summary>
    [FarmFoodName] public List<string> FilterFoodNames { get; init; } = [];

    protected override bool TryBring(TutorialDish dish) =>
        dish.Additives.Count == 0 && FilterFoodNames.Contains(dish.BaseFoodName) && CookingPlace.TryPlaceDishForTutorial(dish.ToDish());
}
