/*
 * Gives the farmer the first finished dish in list order; with none finished, the tap goes to the
 * starter, which has a list of machines of its own.
 */
namespace Tillory.Behaviour.Gameplay;

/// <summary>Hands out what several machines have made, and starts them when there is nothing.</summary>
public sealed class ExternalCookingPlaceDishDispenserGroup : BaseFarmerPOI
{
    [NotNullOrEmptyCollection] public List<BaseSingleCookingPlace> CookingPlaces { get; init; } = [];
    public ProducingCookingPlaceGroupStarter? AdditionalProducingCookingPlaceGroupStarter { get; init; }

    public override bool Use(Farmer farmer)
    {
        if (CookingPlaces.Find(static place => place.CanTakeDish) is not { } place) return AdditionalProducingCookingPlaceGroupStarter?.TryUse() ?? false;
        // Has to come before TakeDish, which runs before the farmer is asked to take the dish.
        if (farmer.HandsFull) return farmer.FailTake();
        if (farmer.TryTakeDish(place.TakeDish())) return true;
        Log.TraceError(FarmLogTag.Behaviour, this, "Unexpected scenario: can't take dish from ExternalProducingCookingPlaceDishDispenserGroup");
        return false;
    }
}
