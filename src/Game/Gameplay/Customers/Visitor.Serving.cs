namespace Tillory.Behaviour.Gameplay;

public sealed partial class Visitor
{
    /// <summary>Offers a dish to the customer. Whoever gets one of several gets some patience back.</summary>
    public bool TryApply(Dish? dish, FarmerHandType hand, DishHelper dishes)
    {
        if (dish is not { BaseFoodStage: FoodStage.Ready } || !IsActive) return false;
        foreach (VisitorOrderSlot slot in Slots)
        {
            if (!slot.IsActive || slot.IsLocked) continue;
            if (slot.IsAnyFood)
            {
                // A mixture that has no name is nothing that anybody eats.
                if (dish.Additives.Count > 0 && dishes.GetAliasNameFromDish(dish).Length == 0) return false;
            }
            else if (!IsOrdered(slot.FoodName, dish)) continue;
            Apply(slot, dish, hand);
            return true;
        }
        return false;
    }

    /// <summary>Ends the visit of a customer who has got everything.</summary>
    public bool TryFinish()
    {
        if (HaveActiveSlots || HaveActivePendingOrders || IsLeaving) return false;
        CurState = State.Happy;
        Leave(satisfied: true);
        IsActive = false;
        return true;
    }

    /// <summary>For the makers' tools: the customer has got everything, and quickly.</summary>
    public void ForceFinish()
    {
        foreach (VisitorOrderSlot slot in Slots) slot.Disable();
        _pendingOrders.Clear();
        _timer.Timer = .1f;
        TryFinish();
    }

    private bool IsOrdered(string name, Dish dish) =>
        _level.TryGetAliasInfo(name, out AliasInfo? alias)
            ? alias.BaseFood == dish.BaseFoodName && alias.Additives.SequenceEqual(dish.Additives)
            : name == dish.BaseFoodName && dish.Additives.Count == 0;

    private void Apply(VisitorOrderSlot slot, Dish dish, FarmerHandType hand)
    {
        string foodName = slot.FoodName;
        if (_pendingOrders.TryDequeue(out (int Index, LevelOrderFood Food) next)) slot.ReplaceOrder(next.Index, next.Food.FoodName, dish, hand);
        else slot.Apply(dish, hand);
        ApplyFood(foodName);
        if (HaveActiveSlots) _timer.Timer = Math.Max(0, _timer.Timer - _timer.Interval * _level.VisitorServeAdd);
    }

    internal void ApplyFood(string foodName)
    {
        int price = _level.GetFoodPrice(foodName);
        int tips = HaveActiveSlots || HaveActivePendingOrders ? 0 : GetTips();
        if (!IsSpawnedByStrikeTutorial) _farmManager.OnFoodApplied(price, tips);
        EventManager.Fire(new FoodApplied(this, foodName, price, tips));
    }

    /// <summary>The sooner everything is there, the more the customer gives on top: at least 1, and nothing once patience is low.</summary>
    private int GetTips()
    {
        float low = _level.TipsTimerLowValue, patience = WaitTimer;
        if (patience < low) return 0;
        float share = (patience - low) / (1 - low);
        return Math.Max(1, (int)Math.Round((double)(_level.TipsMaxSize * (share * _totalOrderPrice)), MidpointRounding.ToEven));
    }
}
