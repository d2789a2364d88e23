namespace Tillory.Behaviour.Gameplay;

/// <summary>Hands out what a machine has put onto its places.</summary>
public sealed class FoodPlaceGroupEmitter : BaseFarmerPOI
{
    [NotNullOrEmptyCollection] public List<FoodPlace> FoodPlaces { get; init; } = [];

    /// <summary>A farmer with full hands gives the machine what he has for it. None when he only takes.</summary>
    public MultipleCookingPlace? MultipleCookingPlace { get; init; }

    public override bool Use(Farmer farmer)
    {
        if (!FoodPlaces.HasFood()) return false;
        if (farmer.HandsFull)
        {
            if (MultipleCookingPlace == null) return farmer.FailTake();
            MultipleCookingPlace.Use(farmer);
        }
        if (farmer.HandsFull || FoodPlaces.TakeFood() is not { } dish) return false;
        farmer.TryTakeDish(dish);
        EventManager.Fire(new FoodPlaceGroupEmitterFoodTaken(dish.BaseFoodName));
        return true;
    }
}
