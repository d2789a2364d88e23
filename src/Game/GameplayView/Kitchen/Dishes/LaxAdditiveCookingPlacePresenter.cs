namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// Shows what lies at a place of an <see cref="AdditiveCookingPlace"/> in a way that depends on
/// the dish in the machine: cream looks different on a cake and on a cone.
/// </summary>
public sealed class LaxAdditiveCookingPlacePresenter : BaseFoodPlacePresenter
{
    private ICurLevelInfoProvider _level = null!;

    public required AdditiveCookingPlace AdditiveCookingPlace { get; init; }

    /// <summary>The first that fits counts. It need not name everything that is on the dish.</summary>
    public List<FarmDishSprites> DishSprites { get; init; } = [];

    /// <summary><see cref="FoodStage.Unknown"/> for the dish's own.</summary>
    public FoodStage OverrideFoodStage { get; init; } = FoodStage.Unknown;

    public bool IgnoreBaseFoodLevel { get; init; }
    public bool IgnoreAdditiveLevels { get; init; }

    protected override void InitSpecific(Level level) => _level = level.CurLevelInfoProvider;

    protected override void Show(Dish? dish)
    {
        if (DishView == null) return;
        DishView.ResetView();
        if (dish != null && AdditiveCookingPlace.BaseDish is { } baseDish && DishSprites.Find(sprites => Fits(sprites, baseDish)) is { } found)
            DishView.SetDishSprites(dish, found, OverrideFoodStage == FoodStage.Unknown ? dish.BaseFoodStage : OverrideFoodStage);
    }

    private bool Fits(FarmDishSprites sprites, Dish dish) =>
        sprites.BaseFoodPair.FoodName == dish.BaseFoodName && (IgnoreBaseFoodLevel || HasLevel(sprites.BaseFoodPair))
        && sprites.AdditivesPairs.TrueForAll(additive => dish.Additives.Contains(additive.FoodName) && (IgnoreAdditiveLevels || HasLevel(additive)));

    private bool HasLevel(FoodLevelPair food) => food.Level == _level.GetCurFoodLevel(food.FoodName);
}
