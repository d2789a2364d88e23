namespace Tillory.Behaviour.Gameplay;

/// <summary>Makes something else of what the farmer brings, while he waits.</summary>
public abstract class BaseFoodExchanger : FoodEmitterProvider, IIngredientUsingMachine
{
    public bool CanUse(Dish dish) => PredictUseResult(dish) != null;

    public abstract Dish? PredictUseResult(Dish dish);

    public override bool Use(Farmer farmer)
    {
        FarmerHand hand = farmer.GetPrioritizedMachineHand(this);
        if (!farmer.TryExchangeItemInHand(hand, Change) && !farmer.TryExchangeItemInHand(hand.OppositeHand, Change)) return farmer.FailTake();
        TellSuccess();
        return true;

        Dish? Change(Dish dish, FarmerHandType _) => PredictUseResult(dish);
    }
}
