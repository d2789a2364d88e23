namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// A station hops when the farmer has a hand free and yet could do nothing here: it is busy, or he has brought the wrong thing.
/// With full hands he has brought the right thing, and it is busy; for anything else his trays hop.
/// </summary>
public sealed class FarmerPOIFailAnim : BaseCookingJumpAnim<BaseFarmerPOI>
{
    protected override void InitSpecific(Level level) => Listen(CookingPoi.OnUseFailed, () =>
    {
        if (Farmer.CanTakeItem || IsWanted(Farmer.LeftHand) || IsWanted(Farmer.RightHand)) Anim.TryPlayAnim();
    });

    private bool IsWanted(FarmerHand hand) => hand.Dish is { } dish && CookingPoi is IIngredientUsingMachine machine && machine.CanUse(dish);
}
