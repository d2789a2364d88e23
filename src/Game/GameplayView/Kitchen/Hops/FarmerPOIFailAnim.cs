namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// A station hops when the farmer has a hand free and yet could do nothing here: it is busy, or he has brought the wrong thing.
/// With full hands he has brought the right thing, and it is busy; for anything else his trays hop.
/// </summary>
public sealed class FarmerPOIFailAnim : BaseFarmComponent
{
    public required BaseFarmerPOI Station { get; init; }
    public required SimpleJumpAnim Anim { get; init; }

    protected override void InitInternal(Level level) => Listen(Station.OnUseFailed, () =>
    {
        if (level.Farmer.CanTakeItem || IsWanted(level.Farmer.LeftHand) || IsWanted(level.Farmer.RightHand)) Anim.TryPlayAnim();
    });

    private bool IsWanted(FarmerHand hand) => hand.Dish is { } dish && Station is IIngredientUsingMachine machine && machine.CanUse(dish);
}
