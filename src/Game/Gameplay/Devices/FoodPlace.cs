using System.Diagnostics.CodeAnalysis;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Where one dish can lie. A place that is switched off, because the machine is not that good yet, neither takes nor gives any.</summary>
public sealed class FoodPlace : GameComponent
{
    public EventBus<Dish> OnDishPlaced { get; } = new();
    public EventBus OnPlaceFreed { get; } = new();

    public Dish? CurFood { get; private set; }

    public bool IsFree => CurFood == null;
    public bool IsActive => Node.ActiveInTree;

    /// <summary>A dish can be put here.</summary>
    public bool IsOpen => IsActive && IsFree;

    /// <summary>A dish can be taken from here.</summary>
    [MemberNotNullWhen(true, nameof(CurFood))]
    public bool HasFood => IsActive && CurFood != null;

    public bool TryPlaceDish(Dish? dish)
    {
        if (dish == null || !IsOpen) return false;
        CurFood = dish;
        OnDishPlaced.Fire(dish);
        return true;
    }

    public Dish? TakeFood()
    {
        if (!HasFood) return null;
        Dish dish = CurFood;
        CurFood = null;
        OnPlaceFreed.Fire();
        return dish;
    }

    /// <summary>Puts a dish in the place of the one that lies here.</summary>
    public void ReplaceFood(Dish dish)
    {
        TakeFood();
        TryPlaceDish(dish);
    }
}
