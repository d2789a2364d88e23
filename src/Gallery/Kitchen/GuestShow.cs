namespace Tillory.Gallery;

/// <summary>The same guest comes to a kitchen of the gallery again and again, and always wants the same.</summary>
public sealed class GuestShow : BaseFarmComponent
{
    public required Visitor Guest { get; init; }
    public required VisitorPlace Seat { get; init; }
    [FarmFoodName] public required string FoodName { get; init; }

    protected override void InitInternal(Level level)
    {
        Seat.Init(level);
        level.VisitorsPoolProvider.Init(level);
        level.VisitorsPoolProvider.Put(Guest);
        Listen(Seat.OnVisitorRemoved, Invite);
        foreach (VisitorOrderSlot slot in Guest.Slots) Listen(slot.OnDishApplied, _ => Guest.TryFinish());
        Invite();
    }

    private void Invite() => Seat.Spawn(new LevelOrder(FarmVisitorType.Normal, [new LevelOrderFood(FoodName)]));
}
