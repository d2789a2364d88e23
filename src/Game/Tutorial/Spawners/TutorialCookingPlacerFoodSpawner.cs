namespace Tillory.Tutorial;

/// <summary>Lets a machine that works by itself be done at once.</summary>
public sealed class TutorialCookingPlacerFoodSpawner : BaseTutorialFoodSpawner
{
    public required CookingPlacer CookingPlacer { get; init; }

    protected override bool TryBring(TutorialDish dish)
    {
        if (dish.Additives.Count > 0 || dish.BaseFoodName != CookingPlacer.FoodName || dish.BaseFoodStage != CookingPlacer.FoodStage) return false;
        CookingPlacer.ForceCook();
        return true;
    }
}
