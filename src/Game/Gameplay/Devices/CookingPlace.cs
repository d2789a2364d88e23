using QN.Utils;
using QN.Utils.Logger;
using Tillory.Common.Dishes;
using Tillory.Context;
using Tillory.Engine;
using Tillory.Events;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Makes a food from another one: bread from millet.</summary>
public sealed class CookingPlace : BaseIngredientCookingPlace, IUpdate
{
    /// <summary>The foods that are made here. With the shield the machine makes the first one by itself.</summary>
    [FarmFoodName] public List<string> FilterFoods { get; init; } = [];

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

    protected override bool CanStartCookingDish(Dish dish) => IsMadeHere(dish.BaseFoodName);

    protected override FarmerHand ChooseHand(Farmer farmer) => farmer.NextUseHand;

    protected override IEnumerable<FarmerHand> ChooseSwapHands(Farmer farmer) => [farmer.NextUseHand, farmer.NextUseHand.Opposite];

    private bool TryCook(Dish dish) => FindDishToCook(dish) is { } raw && TryStartCookingDish(raw);

    private bool IsMadeHere(string foodName) => FilterFoods.Count == 0 || FilterFoods.Contains(foodName);

    /// <summary>A raw food is cooked as what it is. Anything else is an ingredient, as long as nothing lies on it.</summary>
    private Dish? FindDishToCook(Dish dish)
    {
        if (dish.BaseFoodStage == FoodStage.Overcooked || !IsRightInput(dish)) return null;
        if (dish.BaseFoodStage == FoodStage.Raw && Level.GetFoodInfo(dish.BaseFoodName) != null && IsMadeHere(dish.BaseFoodName)) return dish;
        return dish.Additives.Count == 0 && Level.GetFoodInfosByCookingItem(dish.BaseFoodName).FirstOrDefault(food => IsMadeHere(food.Name)) is { } made
            ? new Dish(made.Name, FoodStage.Raw)
            : null;
    }
}
