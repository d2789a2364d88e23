/*
 * Gives the view its starter, then the dish already at the place, and from then on passes each
 * placed dish to it and null once the place is freed.
 */
using Tillory.Starter;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Shows the dish that lies at a place.</summary>
public sealed class FoodPlacePresenter : BaseFarmComponent
{
    public required FoodPlace FoodPlace { get; init; }
    public required DishView DishView { get; init; }

    protected override void InitInternal(FarmStarter starter)
    {
        DishView.Init(starter);
        DishView.SetDish(FoodPlace.CurFood);
        FoodPlace.OnDishPlaced.Subscribe(this, DishView.SetDish);
        FoodPlace.OnPlaceFreed.Subscribe(this, OnPlaceFreed);
    }

    private void OnPlaceFreed() => DishView.SetDish(null);
}
