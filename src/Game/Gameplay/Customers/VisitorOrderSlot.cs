namespace Tillory.Behaviour.Gameplay;

/// <summary>One of the dishes that a customer shows to want.</summary>
public sealed class VisitorOrderSlot
{
    public enum ActiveChangeReason
    {
        DishApplied = 0,
        Init = 1,

        /// <summary>The customer does not want anything any more.</summary>
        DisabledExternally = 2,
    }

    /// <summary>Told also when it changes nothing.</summary>
    public EventBus<IsActiveChanged> OnActiveChanged { get; } = new();

    /// <summary>The dish was served, and nothing else is wanted here.</summary>
    public EventBus<SlotDishApplied> OnDishApplied { get; } = new();

    /// <summary>The dish was served, and the customer wants the next one.</summary>
    public EventBus<SlotDishApplied> OnDishReplaced { get; } = new();

    /// <summary>The name of a food or dish, or <see cref="Visitor.AnyFoodName"/>.</summary>
    public string FoodName { get; private set; } = "";

    /// <summary>Its place in the customer's order, or -1.</summary>
    public int OrderFoodIndex { get; private set; } = -1;

    public bool IsActive { get; private set; }

    /// <summary>The next dish is on its way into sight. Nothing can be served here until then.</summary>
    public bool IsLocked { get; set; }

    public bool IsAnyFood => FoodName == Visitor.AnyFoodName;

    public void InitActive(int index, string foodName)
    {
        OrderFoodIndex = index;
        FoodName = foodName;
        SetActive(true, ActiveChangeReason.Init);
    }

    public void InitInactive() => Empty(ActiveChangeReason.Init);

    public void Disable() => Empty(ActiveChangeReason.DisabledExternally);

    public void Apply(Dish dish, FarmerHandType hand)
    {
        Empty(ActiveChangeReason.DishApplied);
        OnDishApplied.Fire(new SlotDishApplied(dish, hand));
    }

    public void ReplaceOrder(int index, string foodName, Dish dish, FarmerHandType hand)
    {
        OrderFoodIndex = index;
        FoodName = foodName;
        OnDishReplaced.Fire(new SlotDishApplied(dish, hand));
    }

    public void Deinit()
    {
        FoodName = "";
        OrderFoodIndex = -1;
        IsActive = false;
        IsLocked = false;
    }

    private void Empty(ActiveChangeReason reason)
    {
        OrderFoodIndex = -1;
        SetActive(false, reason);
    }

    private void SetActive(bool isActive, ActiveChangeReason reason)
    {
        IsActive = isActive;
        OnActiveChanged.Fire(new IsActiveChanged(isActive, reason));
    }

    public readonly record struct IsActiveChanged(bool IsActive, ActiveChangeReason Reason);

    public readonly record struct SlotDishApplied(Dish Dish, FarmerHandType FarmerHandType);
}
