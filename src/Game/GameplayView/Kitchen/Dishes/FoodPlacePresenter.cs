namespace Tillory.Behaviour.Gameplay;

/// <summary>Shows a dish as it looks everywhere, or as it looks only here.</summary>
public sealed class FoodPlacePresenter : BaseFoodPlacePresenter
{
    private DishHelper _dishes = null!;

    /// <summary>The looks that dishes have only here.</summary>
    public List<FarmDishSprites> Exceptions { get; init; } = [];

    /// <summary>Seen while nothing lies here.</summary>
    public Node? EmptyRoot { get; init; }

    protected override void InitSpecific(Level level) => _dishes = level.DishHelper;

    protected override void Show(Dish? dish)
    {
        if (EmptyRoot != null) EmptyRoot.Active = dish == null;
        if (dish != null
            && Exceptions.Find(sprites => _dishes.DishMatches(sprites.BaseFoodPair, sprites.AdditivesPairs, dish, ignoreFoodLock: false)) is { } own)
        {
            DishView.SetDishSprites(dish, own, dish.BaseFoodStage);
        }
        else DishView.SetDish(dish);
    }
}
