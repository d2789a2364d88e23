using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>What the farmer puts into a machine flies there from his hand, in a bow.</summary>
public sealed class OnFoodAppliedToCookingPlaceAnim : BaseFarmComponent
{
    private Farmer _farmer = null!;
    private DishView _view = null!;
    private Motion? _flight;

    /// <summary>The next one above, unless another is named.</summary>
    [NotNull(checkTemplate: false)] public CookingPlace CookingPlace { get => field ??= Node.GetAbove<CookingPlace>()!; init; }

    /// <summary>Shows any dish.</summary>
    public required Template Dish { get; init; }

    /// <summary>Where the machine takes it in.</summary>
    public required Node DestPos { get; init; }

    public float Duration { get; init; } = .35f;

    /// <summary>First up or down, then aside. Otherwise it falls in from above.</summary>
    public bool InvertTrajectory { get; init; }

    public override void CheckDescription()
    {
        if (Duration <= 0) Log.TraceError(FarmLogTag.Behaviour, this, "OnFoodAppliedToCookingPlaceAnim: wrong description");
    }

    protected override void InitInternal(Level level)
    {
        _farmer = level.Farmer;
        _view = Dish.Create<DishView>()!;
        _view.Init(level);
        _view.Node.Active = false;
        Listen(CookingPlace.OnUsed, OnUsed);
    }

    private void OnUsed(CookingPlaceUsed use)
    {
        if (use is not { Success: true, Dish: { } dish }) return;
        _flight?.Complete();
        Node hand = FarmerView.GetHandDishView(_farmer, use.FarmerHandType).Node, view = _view.Node;
        _view.SetDish(dish);
        view.Active = true;
        view.Position = hand.Position;
        view.LocalScale = hand.WorldScale;
        Vector2 start = Flat(hand), end = Flat(DestPos), middle = InvertTrajectory ? new Vector2(start.X, end.Y) : new Vector2(end.X, start.Y);
        _flight = view.MoveInBowTo(middle, end, Duration).With(view.ScaleTo(DestPos.WorldScale, Duration))
            .OwnedBy(this).On(MotionClock.Manual).OnDone(() => view.Active = false);
    }

    private static Vector2 Flat(Node node) => new(node.Position.X, node.Position.Y);
}
