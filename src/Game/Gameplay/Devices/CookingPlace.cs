namespace Tillory.Behaviour.Gameplay;

/// <summary>Makes a food from another one: bread from millet.</summary>
public sealed class CookingPlace : BaseIngredientCookingPlace, IUpdate
{
    /// <summary>The foods that are made here. With the shield the machine makes the first one by itself.</summary>
    [FarmFoodName(FoodRole.Made)] public List<string> FilterFoods { get; init; } = [];

    public EventBus<CookingPlaceUsed> OnUsed { get; } = new();

    public override void CheckDescription()
    {
        if (FilterFoods is not [{ Length: > 0 }, ..]) Log.TraceError(FarmLogTag.Behaviour, this, "CookingPlace: wrong description");
    }

    public override bool CanUse(Dish dish) => FindDishToCook(dish) != null;

    public override Dish? PredictUseResult(Dish dish) => FindDishToCook(dish)?.At(FoodStage.Ready);

    public override bool TryUse(Dish dish, FarmerHandType hand)
    {
        bool success = TryCook(dish);
        OnUsed.Fire(new CookingPlaceUsed(success, dish, hand));
        return success;
    }

    public override bool Use(Farmer farmer)
    {
        if (farmer.HandsFree && !CanTakeDish) OnUsed.Fire(new CookingPlaceUsed(false, null, FarmerHandType.None));
        return base.Use(farmer);
    }

    void IUpdate.Update()
    {
        if (IsInit && WorksAlone && CanStartCooking && FilterFoods.Count > 0) TryCook(new Dish(FilterFoods[0], FoodStage.Raw));
    }

    protected override bool CanStartCookingDish(Dish dish) => IsAmong(FilterFoods, dish.BaseFoodName);

    protected override FarmerHand ChooseHand(Farmer farmer) => farmer.NextUseHand;

    protected override IEnumerable<FarmerHand> ChooseSwapHands(Farmer farmer) => [farmer.NextUseHand, farmer.NextUseHand.OppositeHand];

    private bool TryCook(Dish dish) => FindDishToCook(dish) is { } raw && TryStartCookingDish(raw);

    private Dish? FindDishToCook(Dish dish) => IsRightInput(dish) ? FindDishToCook(dish, FilterFoods) : null;
}
