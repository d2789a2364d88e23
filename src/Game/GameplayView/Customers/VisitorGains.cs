namespace Tillory.Behaviour.Gameplay;

/// <summary>What a seat brings, for the player to see: it flies from there to the bar above the kitchen.</summary>
public sealed class VisitorGains : GameComponent
{
    public required VisitorPayAnim PayAnim { get; init; }
    public required VisitorLikesGainAnim LikesGainAnim { get; init; }
    public required VisitorDishesGainAnim DishesGainAnim { get; init; }

    public void Init(VisitorPlace seat, VisitorOrderView orders, FarmTopUiLayout bar)
    {
        Node.Position = orders.Node.Position with { Z = Node.Position.Z };
        PayAnim.Init(seat, bar);
        Listen(orders.OnPayAnim, _ => PayAnim.PlayAnim());
        Listen(orders.OnLikesGained, visitor => LikesGainAnim.PlayAnim(visitor.Likes, orders.LikesProgressBarBackground, bar.LikesTargetAnimation));
        Listen(orders.OnDishGained,
            slot => DishesGainAnim.PlayDishGainAnim(orders.VisitorOrderSlotViews.IndexOf(slot), slot.Node.Position, bar.DishesTargetAnimation));
    }
}
