using QN.Utils;
using Tillory.Common.Dishes;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Takes one food and gives another for it at once.</summary>
public sealed class FoodExchanger : FoodEmitterProvider, IIngredientUsingMachine
{
    /// <summary>What is given.</summary>
    [FarmFoodName] public required string FoodName { get; init; }

    public FoodStage FoodStage { get; init; } = FoodStage.Ready;

    /// <summary>What is taken.</summary>
    [FarmFoodName] public required string RequiredFood { get; init; }

    /// <summary><see cref="FoodStage.Unknown"/> for any.</summary>
    public FoodStage RequiredFoodStage { get; init; } = FoodStage.Unknown;

    /// <summary>The farmer has not brought what is needed.</summary>
    public EventBus OnRequiredItemFail { get; } = new();

    public bool CanUse(Dish dish) =>
        dish.BaseFoodName == RequiredFood && dish.Additives.Count == 0 && (RequiredFoodStage == FoodStage.Unknown || dish.BaseFoodStage == RequiredFoodStage);

    public Dish? PredictUseResult(Dish dish) => CanUse(dish) ? new Dish(FoodName, FoodStage) : null;

    public override bool Use(Farmer farmer)
    {
        FarmerHand hand = farmer.GetPrioritizedMachineHand(this);
        if (farmer.Exchange(hand, (dish, _) => PredictUseResult(dish)) || farmer.Exchange(hand.Opposite, (dish, _) => PredictUseResult(dish)))
        {
            TellSuccess();
            return true;
        }
        if (!farmer.HandsFree) OnRequiredItemFail.Fire();
        return farmer.FailTake();
    }
}
