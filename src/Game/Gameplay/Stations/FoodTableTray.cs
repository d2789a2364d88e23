namespace Tillory.Behaviour.Gameplay;

/// <summary>A plate on which the farmer puts a dish down for later.</summary>
public sealed class FoodTableTray : BaseFarmerPOI
{
    private static readonly List<FoodTableTray> Trays = [];

    public required FoodPlace FoodPlace { get; init; }

    /// <summary>How many the level has.</summary>
    public static int Count => Trays.Count;

    /// <summary>No tray of the level is free.</summary>
    public static bool AreAllFull => Trays.TrueForAll(static tray => !tray.FoodPlace.IsFree);

    public override bool Use(Farmer farmer) => FoodPlace.IsFree ? PutDown(farmer) : PickUp(farmer);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Trays.Add(this);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Trays.Remove(this);
    }

    private bool TryPlaceFood(Dish? dish)
    {
        if (!FoodPlace.TryPlaceDish(dish)) return false;
        EventManager.Fire(new FoodTableTrayFoodPut(dish!.BaseFoodName));
        return true;
    }

    private bool PutDown(Farmer farmer)
    {
        FarmerHand hand = farmer.GetPrioritizedTrashHand();
        if (hand.Dish == null) hand = hand.OppositeHand;
        if (!TryPlaceFood(hand.Dish)) return false;
        farmer.FarmerPoiClickSound.Fire();
        hand.Free();
        return true;
    }

    /// <summary>With a full hand the dish is put together with what is in it, or takes its place.</summary>
    private bool PickUp(Farmer farmer)
    {
        FarmerHand hand = farmer.HandsFull ? farmer.GetPrioritizedTrashHand() : farmer.FreeHand;
        if (FoodPlace.TakeFood() is not { } dish) return false;
        Dish? held = hand.Dish;
        if (farmer.TryCombineWithDishInHand(dish, hand)) return true;
        if (held != null) TryPlaceFood(held);
        hand.Take(dish);
        return true;
    }
}
