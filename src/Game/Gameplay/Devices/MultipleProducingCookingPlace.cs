namespace Tillory.Behaviour.Gameplay;

/// <summary>Makes several dishes of nothing but a tap.</summary>
public sealed class MultipleProducingCookingPlace : BaseMultipleCookingPlace, IUpdate
{
    [FarmFoodName(FoodRole.Made)] public required string FoodName { get; init; }

    /// <summary>Can start anew as soon as one dish is taken, not only when all are.</summary>
    public bool ResetFoodCookingOnFirstPlaceFreed { get; init; }

    /// <summary>Can start anew as soon as it is done.</summary>
    public bool ResetFoodCookingOnCookingFinished { get; init; }

    /// <summary>Works also when there is no room for what it makes.</summary>
    public bool AllowCookingWhenNoFreeFoodPlaces { get; init; }

    public override bool CanStartCooking => base.CanStartCooking && (AllowCookingWhenNoFreeFoodPlaces || HasFreePlaces);

    public bool TryUse() => TryStartCookingDish(FoodName);

    public override bool Use(Farmer farmer) =>
        (CanTakeDish ? HandleTakeDish && farmer.CanTakeItem && farmer.TryTakeDish(TakeDish()) : TryUse()) || FailWithFullHands(farmer);

    public override void OnCookingStageChanged(CookingStage stage)
    {
        base.OnCookingStageChanged(stage);
        if (ResetFoodCookingOnCookingFinished && stage is CookingStage.Ready or CookingStage.Overcooking) FoodCooking.ResetState();
    }

    void IUpdate.Update()
    {
        if (IsInit && WorksAlone && CanStartCooking && HasFreePlaces) TryUse();
    }

    protected override bool CanStartCookingDish(Dish dish) => dish.BaseFoodName == FoodName;

    protected override void OnDishTaken()
    {
        if (ResetFoodCookingOnFirstPlaceFreed || !CanTakeDish) FoodCooking.ResetState();
    }
}
