namespace Tillory.Behaviour.Gameplay;

/// <summary>A machine hops when the farmer could do nothing here, unless it has nothing to do with what fills his hands: then his trays hop.</summary>
public sealed class CookingPlaceAnim : BaseCookingJumpAnim<CookingPlace>
{
    /// <summary>The machine is free: he has brought nothing, or the wrong thing.</summary>
    public bool PlayIfCanStartCooking { get; init; } = true;

    /// <summary>He has to wait.</summary>
    public bool PlayIfBusy { get; init; } = true;

    protected override void InitSpecific(Level level) => Listen(CookingPoi.OnUsed, OnUsed);

    private void OnUsed(CookingPlaceUsed use)
    {
        if (use.Success || !Farmer.CanTakeItem && !CanCook(Farmer.LeftHand) && !CanCook(Farmer.RightHand)) return;
        if (CookingPoi.CanStartCooking ? PlayIfCanStartCooking : PlayIfBusy) Anim.TryPlayAnim();
    }

    private bool CanCook(FarmerHand hand) => hand.Dish is { } dish && CookingPoi.CanUse(dish);
}
