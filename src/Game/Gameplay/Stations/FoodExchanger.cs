namespace Tillory.Behaviour.Gameplay;

/// <summary>Takes one food and gives another for it.</summary>
public sealed class FoodExchanger : BaseFoodExchanger
{
    /// <summary>What is given.</summary>
    [FarmFoodName(FoodRole.Made)] public required string FoodName { get; init; }

    public FoodStage FoodStage { get; init; } = FoodStage.Ready;

    /// <summary>What is taken.</summary>
    [FarmFoodName] public required string RequiredFood { get; init; }

    /// <summary><see cref="FoodStage.Unknown"/> for any.</summary>
    public FoodStage RequiredFoodStage { get; init; } = FoodStage.Unknown;

    public override Dish? PredictUseResult(Dish dish) =>
        dish.BaseFoodName == RequiredFood && dish.Additives.Count == 0 && (RequiredFoodStage == FoodStage.Unknown || dish.BaseFoodStage == RequiredFoodStage)
            ? new Dish(FoodName, FoodStage)
            : null;
}
