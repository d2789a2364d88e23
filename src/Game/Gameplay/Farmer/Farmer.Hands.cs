namespace Tillory.Behaviour.Gameplay;

public sealed partial class Farmer
{
    private FarmerHand? _nextUseHand;

    public Farmer()
    {
        LeftHand = new FarmerHand(this, FarmerHandType.Left);
        RightHand = new FarmerHand(this, FarmerHandType.Right);
    }

    public EventBus<FarmerFoodTaken> OnFoodTaken { get; } = new();
    public EventBus<FarmerHandType> OnHandFreed { get; } = new();

    public FarmerHand LeftHand { get; }
    public FarmerHand RightHand { get; }

    /// <summary>The hand that holds the older of two dishes, or the only one. The left one when he holds nothing.</summary>
    public FarmerHand NextUseHand => _nextUseHand ?? LeftHand;

    /// <summary>A hand without a dish, the left one if both are free. Only to be asked for while there is one.</summary>
    public FarmerHand FreeHand => LeftHand.IsEmpty ? LeftHand : RightHand;

    public bool HandsFull => !LeftHand.IsEmpty && !RightHand.IsEmpty;
    public bool HandsFree => LeftHand.IsEmpty && RightHand.IsEmpty;
    public bool CanTakeItem => !HandsFull;
    public bool HoldsBurnedFood => IsBurned(LeftHand) || IsBurned(RightHand);

    public bool TryTakeDish(Dish? dish)
    {
        if (dish == null || HandsFull) return false;
        FreeHand.Take(dish);
        return true;
    }

    /// <summary>Offers the dish of one hand and, if that is not wanted, the other's.</summary>
    public bool ApplyEitherHand(FarmerHand first, Func<Dish, FarmerHandType, bool> use) =>
        TryApplyItemInHand(first, use) || TryApplyItemInHand(first.OppositeHand, use);

    /// <summary>Offers the dishes of both hands.</summary>
    public bool ApplyBothHands(Func<Dish, FarmerHandType, bool> use)
    {
        FarmerHand first = NextUseHand;
        return TryApplyItemInHand(first, use) | TryApplyItemInHand(first.OppositeHand, use);
    }

    /// <summary>Gives the dish of a hand for another one, if there is one for it.</summary>
    public bool TryExchangeItemInHand(FarmerHand hand, Func<Dish, FarmerHandType, Dish?> exchange)
    {
        if (hand.Dish is not { } dish || exchange(dish, hand.Type) is not { } result) return false;
        hand.Take(result);
        return true;
    }

    /// <summary>Puts a dish together with the one in a hand.</summary>
    public bool TryCombineWithDishInHand(Dish additive, FarmerHand hand) =>
        TryExchangeItemInHand(hand, (dish, _) => _level.DishHelper.TryCombine(dish, additive, out Dish? combined) ? combined : null);

    /// <summary>Tells that he has no hand for this, or not the right thing in it. Answers false, for whoever wants to end with that.</summary>
    public bool FailTake()
    {
        OnFailTakeItem.Fire();
        return false;
    }

    internal void OnHandTaken(FarmerHand hand, Dish dish)
    {
        _nextUseHand = hand.OppositeHand.IsEmpty ? hand : hand.OppositeHand;
        var taken = new FarmerFoodTaken(hand.Type, dish.BaseFoodName, dish.BaseFoodStage);
        EventManager.Fire(taken);
        OnFoodTaken.Fire(taken);
        if (HandsFull && FoodTableTray.AreAllFull) EventManager.Fire(new FarmerHandsAndTraysFull(FoodTableTray.Count));
    }

    internal void OnHandEmptied(FarmerHand hand)
    {
        _nextUseHand = hand.OppositeHand.IsEmpty ? null : hand.OppositeHand;
        EventManager.Fire(new FarmerHandFreed());
        OnHandFreed.Fire(hand.Type);
    }

    private static bool IsBurned(FarmerHand hand) => hand.Dish is { BaseFoodStage: FoodStage.Overcooked };

    private static bool TryApplyItemInHand(FarmerHand hand, Func<Dish, FarmerHandType, bool> use)
    {
        if (hand.Dish is not { } dish || !use(dish, hand.Type)) return false;
        hand.Free();
        return true;
    }
}
