namespace Tillory.Behaviour.Gameplay;

/// <summary>Makes several dishes of one food that the farmer brings.</summary>
public sealed class MultipleCookingPlace : BaseMultipleCookingPlace, IIngredientUsingMachine
{
    /// <summary>The foods that are made here. Empty for any.</summary>
    [FarmFoodName(FoodRole.Made)] public List<string> FilterFoods { get; init; } = [];

    /// <summary>Starts anew whatever lies on its places.</summary>
    public bool ContinuousCooking { get; init; }

    public override bool CanStartCooking => ContinuousCooking ? !FoodCooking.IsWorking : base.CanStartCooking && HasFreePlaces;

    public bool CanUse(Dish dish) => FindDishToCook(dish) != null;

    public Dish? PredictUseResult(Dish dish) => FindDishToCook(dish)?.At(FoodStage.Ready);

    public bool TryUse(Dish dish, FarmerHandType hand) => TryStartCookingDish(dish);

    public override bool Use(Farmer farmer)
    {
        if (!HandleTakeDish || !CanTakeDish) return farmer.ApplyEitherHand(farmer.GetPrioritizedMachineHand(this), TryUse) || FailWithFullHands(farmer);
        return (farmer.HandsFull ? farmer.GetSwapHands(this).Any(hand => farmer.TryExchangeItemInHand(hand, Swap)) : farmer.TryTakeDish(TakeDish()))
            || FailWithFullHands(farmer);
    }

    protected override bool CanStartCookingDish(Dish dish) => CanUse(dish);

    protected override void StartCookingDish(Dish dish)
    {
        if (!FoodCooking.CanStartCooking) FoodCooking.ResetState();
        base.StartCookingDish(FindDishToCook(dish)!);
    }

    protected override void OnDishTaken() => FoodCooking.ResetState();

    /// <summary>Gives a dish for one that the machine starts with. Tested before anything is taken, so that nothing gets lost.</summary>
    private Dish? Swap(Dish dish, FarmerHandType hand)
    {
        if (!CanUse(dish) || !CanStartCooking) return null;
        Dish? taken = TakeDish();
        return TryUse(dish, hand) ? taken : null;
    }

    private Dish? FindDishToCook(Dish dish) => dish.Additives.Count == 0 ? FindDishToCook(dish, FilterFoods) : null;
}
