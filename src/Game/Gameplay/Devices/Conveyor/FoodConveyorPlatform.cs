namespace Tillory.Behaviour.Gameplay;

/// <summary>A piece of the conveyor with one food on it.</summary>
public sealed class FoodConveyorPlatform : BaseFarmComponent
{
    private DishHelper _dishes = null!;

    public EventBus OnFoodNameChanged { get; } = new();

    public required FoodPlace FoodPlace { get; init; }

    /// <summary>The stop at which it stands, or to which it moves.</summary>
    public int CurStop { get; set; }

    public bool IsMoving { get; set; }
    public bool IsEmpty => FoodName.Length == 0;

    /// <summary>A food or dish; empty for none.</summary>
    public string FoodName
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            FoodPlace.TakeFood();
            if (value.Length > 0 && value != FoodConveyor.FakeFoodName) FoodPlace.TryPlaceDish(_dishes.GetDishFromAliasOrFoodName(value));
            OnFoodNameChanged.Fire();
        }
    } = "";

    public Dish? TakeDish()
    {
        Dish? dish = FoodPlace.CurFood;
        FoodName = "";
        return dish;
    }

    protected override void InitInternal(Level level) => _dishes = level.DishHelper;
}
