namespace Tillory.Behaviour.Gameplay;

/// <summary>Puts one more food on the dish in the farmer's hand.</summary>
public sealed class FoodCombiner : BaseFoodExchanger
{
    private DishHelper _dishes = null!;

    [FarmFoodName(FoodRole.Added)] public required string CombineFoodName { get; init; }

    public override Dish? PredictUseResult(Dish dish) => _dishes.TryCombine(dish, new Dish(CombineFoodName, FoodStage.Ready), out Dish? result) ? result : null;

    protected override void InitSpecific(Level level) => _dishes = level.DishHelper;
}
