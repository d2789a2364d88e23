namespace Tillory.Behaviour.Gameplay;

/// <summary>A machine for one dish that the farmer has to bring something to.</summary>
public abstract class BaseIngredientCookingPlace : BaseSingleCookingPlace, IIngredientUsingMachine
{
    /// <summary>Only foods at this stage are taken. <see cref="FoodStage.Unknown"/> for any.</summary>
    public FoodStage InputStage { get; init; } = FoodStage.Unknown;

    /// <summary>Foods with others on them are taken too.</summary>
    public bool AllowAdditives { get; init; }

    /// <summary>Says which of them, and whether plain ones. None for all.</summary>
    public AdditiveChecker? AdditiveChecker { get; init; }

    /// <summary>Whether the machine would start with this, if it is free.</summary>
    public abstract bool CanUse(Dish dish);

    /// <summary>What would come of it.</summary>
    public abstract Dish? PredictUseResult(Dish dish);

    public abstract bool TryUse(Dish dish, FarmerHandType hand);

    public override bool Use(Farmer farmer)
    {
        if (Peek() is not { } ready) return farmer.ApplyEitherHand(ChooseHand(farmer), TryUse) || FailWithFullHands(farmer);
        return ChooseSwapHands(farmer).Any(hand => farmer.TryExchangeItemInHand(hand, Swap))
            || (farmer.CanTakeItem && farmer.TryTakeDish(TakeDish())) || FailWithFullHands(farmer);

        Dish? Swap(Dish dish, FarmerHandType hand)
        {
            if (!CanUse(dish)) return null;
            Dish? taken = TakeDish();
            return TryUse(dish, hand) ? taken : null;
        }
    }

    /// <summary>The hand whose dish the farmer offers first.</summary>
    protected abstract FarmerHand ChooseHand(Farmer farmer);

    /// <summary>The hands whose dish the farmer may give for the finished one, the better first.</summary>
    protected abstract IEnumerable<FarmerHand> ChooseSwapHands(Farmer farmer);

    protected bool IsRightInput(Dish dish) =>
        (InputStage == FoodStage.Unknown || dish.BaseFoodStage == InputStage)
        && (AllowAdditives ? AdditiveChecker == null || AdditiveChecker.CanCook(dish) : dish.Additives.Count == 0);
}
