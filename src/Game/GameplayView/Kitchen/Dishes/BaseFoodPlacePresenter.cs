namespace Tillory.Behaviour.Gameplay;

/// <summary>Shows what lies at a place.</summary>
public abstract class BaseFoodPlacePresenter : BaseFarmComponent
{
    public required FoodPlace FoodPlace { get; init; }
    public required DishView DishView { get; init; }

    protected sealed override void InitInternal(FarmStarter starter)
    {
        DishView.Init(starter);
        InitSpecific(starter);
        Show(FoodPlace.CurFood);
        FoodPlace.OnDishPlaced.Subscribe(this, Show);
        FoodPlace.OnPlaceFreed.Subscribe(this, () => Show(null));
    }

    protected virtual void InitSpecific(FarmStarter starter) { }

    protected abstract void Show(Dish? dish);
}
