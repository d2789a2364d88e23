namespace Tillory.Behaviour.Gameplay;

/// <summary>The farmer's trays and what lies on them. They stay in the right hands when he turns round.</summary>
public sealed class FarmerView : BaseFarmComponent
{
    private Farmer _farmer = null!;

    public required DishView LeftHandDishView { get; init; }
    public required DishView RightHandDishView { get; init; }

    /// <summary>Shows what the farmer has in this hand.</summary>
    public static DishView GetHandDishView(Farmer farmer, FarmerHandType hand)
    {
        FarmerView view = farmer.Node.GetBelow<FarmerView>()!;
        return hand == FarmerHandType.Right ? view.RightHandDishView : view.LeftHandDishView;
    }

    protected override void InitInternal(Level level)
    {
        _farmer = level.Farmer;
        LeftHandDishView.Init(level);
        RightHandDishView.Init(level);
        Listen(_farmer.OnFoodTaken, _ => Show());
        Listen(_farmer.OnHandFreed, _ => Show());
        Show();
    }

    private void Show()
    {
        LeftHandDishView.SetDish(_farmer.LeftHand.Dish);
        RightHandDishView.SetDish(_farmer.RightHand.Dish);
    }
}
