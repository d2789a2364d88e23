namespace Tillory.Behaviour.Gameplay;

/// <summary>One tap for several machines that make several dishes each.</summary>
public sealed class MultipleProducingCookingPlaceGroupStarter : BaseFarmerPOI, IUpdate
{
    [NotNullOrEmptyCollection] public List<MultipleProducingCookingPlace> MultipleProducingCookingPlaces { get; init; } = [];

    public bool TryUse() => Start(onlyWithFreePlaces: false);

    public override bool Use(Farmer farmer) => TryUse();

    /// <summary>By themselves, machines that also work without room for it do not.</summary>
    void IUpdate.Update()
    {
        if (IsInit && MultipleProducingCookingPlaces.Exists(static place => place.IsActiveAndEnabled && place.WorksAlone))
            Start(onlyWithFreePlaces: MultipleProducingCookingPlaces.TrueForAll(static place => !place.IsActiveAndEnabled
                || place.AllowCookingWhenNoFreeFoodPlaces));
    }

    private bool Start(bool onlyWithFreePlaces)
    {
        bool started = false;
        foreach (MultipleProducingCookingPlace place in MultipleProducingCookingPlaces)
            if (place.IsActiveAndEnabled && (place.HasFreePlaces || !onlyWithFreePlaces)) started |= place.TryUse();
        return started;
    }
}
