namespace Tillory.Behaviour.Gameplay;

/// <summary>Something is on, or is, the dish in the machine.</summary>
public sealed class AdditiveCookingPlaceDishContainsCondition : BaseFoodCookingSimpleAnimControllerCondition
{
    public required AdditiveCookingPlace AdditiveCookingPlace { get; init; }
    [FarmFoodName] public required string FoodName { get; init; }

    public override bool Check() => AdditiveCookingPlace.BaseDish is { } dish && (dish.BaseFoodName == FoodName || dish.Additives.Contains(FoodName));
}
