using QN.Utils;
using Tillory.Common.Dishes;
using Tillory.Starter;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Puts one more food on the dish in the farmer's hand.</summary>
public sealed class FoodCombiner : FoodEmitterProvider, IIngredientUsingMachine
{
    private DishHelper _dishes = null!;
    private Dish _additive = null!;

    [FarmFoodName] public required string CombineFoodName { get; init; }

    /// <summary>The farmer has nothing on which this goes.</summary>
    public EventBus OnRequiredItemFail { get; } = new();

    public bool CanUse(Dish dish) => _dishes.CanCombine(dish, _additive);

    public Dish? PredictUseResult(Dish dish) => _dishes.TryCombine(dish, _additive, out Dish? result) ? result : null;

    public override bool Use(Farmer farmer)
    {
        FarmerHand hand = farmer.GetPrioritizedMachineHand(this);
        if (hand.Dish is not { } dish || !CanUse(dish)) hand = hand.Opposite;
        if (farmer.Exchange(hand, (held, _) => PredictUseResult(held)))
        {
            TellSuccess();
            return true;
        }
        if (!farmer.HandsFree) OnRequiredItemFail.Fire();
        return farmer.FailTake();
    }

    protected override void InitSpecific(FarmStarter starter) => (_dishes, _additive) = (starter.DishHelper, new Dish(CombineFoodName, FoodStage.Ready));
}
