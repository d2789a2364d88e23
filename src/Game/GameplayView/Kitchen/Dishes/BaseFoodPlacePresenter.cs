namespace Tillory.Behaviour.Gameplay;

/// <summary>Shows what lies at a place.</summary>
public abstract class BaseFoodPlacePresenter : BaseFarmComponent
{
    public required FoodPlace FoodPlace { get; init; }
    public DishView? DishView { get; init; }

    protected sealed override void InitInternal(Level level)
    {
        DishView?.Init(level);
        InitSpecific(level);
        Show(FoodPlace.CurFood);
        Listen(FoodPlace.OnDishPlaced, Show);
        Listen(FoodPlace.OnPlaceFreed, () => Show(null));
    }

    protected virtual void InitSpecific(Level level) { }

    protected abstract void Show(Dish? dish);
}
