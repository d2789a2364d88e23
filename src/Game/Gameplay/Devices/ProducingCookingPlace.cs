namespace Tillory.Behaviour.Gameplay;

/// <summary>Makes a dish of nothing but a tap: the cow.</summary>
public sealed class ProducingCookingPlace : BaseSingleCookingPlace, IUpdate
{
    private string _overrideFoodName = "";

    /// <summary>The farmer takes the dish right here.</summary>
    public bool HandleTakeDish { get; init; } = true;

    /// <summary>Whose dish the farmer gets here while this has none.</summary>
    public ProducingCookingPlace? SharingProducingCookingPlace { get; init; }

    /// <summary>Whoever starts this says what it makes.</summary>
    public bool ExternalFoodName { get; init; }

    [FarmFoodName(FoodRole.Made)] public string FoodName { get; init; } = "";

    /// <summary>Start together with this one and make the same.</summary>
    public List<ProducingCookingPlace> AdditionalCookingPlaces { get; init; } = [];

    public string CurFoodName => _overrideFoodName.Length > 0 ? _overrideFoodName : FoodName;

    public bool IsAllPlacesFree => FoodPlace.IsFree && AdditionalCookingPlaces.TrueForAll(static place => place.FoodPlace.IsFree);

    public override void CheckDescription()
    {
        if (!ExternalFoodName && FoodName.Length == 0) Log.TraceError(FarmLogTag.Behaviour, this, "ProducingCookingPlace: wrong description");
    }

    /// <param name="overrideFoodName">Made from now on in place of the usual food; empty for that one.</param>
    public bool TryUse(string overrideFoodName = "")
    {
        if (!CanStartCooking) return false;
        _overrideFoodName = overrideFoodName;
        if (CurFoodName.Length == 0 || !TryStartCookingDish(CurFoodName)) return false;
        foreach (ProducingCookingPlace place in AdditionalCookingPlaces) place.TryUse(CurFoodName);
        return true;
    }

    public override bool Use(Farmer farmer)
    {
        bool isDone = FindFinished() is { } source
            ? HandleTakeDish && farmer.CanTakeItem && farmer.TryTakeDish(source.TakeDish())
            : TryUse();
        return isDone || FailWithFullHands(farmer);
    }

    void IUpdate.Update()
    {
        if (IsInit && !ExternalFoodName && WorksAlone && CanStartCooking) TryUse();
    }

    protected override bool CanStartCookingDish(Dish dish) => true;

    /// <summary>The place with something to take: this one, or the one that shares with it.</summary>
    private ProducingCookingPlace? FindFinished()
    {
        if (CanTakeDish) return this;
        return HandleTakeDish && SharingProducingCookingPlace is { CanTakeDish: true } sharing ? sharing : null;
    }
}
