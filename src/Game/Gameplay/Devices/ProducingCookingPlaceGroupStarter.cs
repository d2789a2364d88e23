namespace Tillory.Behaviour.Gameplay;

/// <summary>One tap for several machines.</summary>
public sealed class ProducingCookingPlaceGroupStarter : BaseFarmerPOI, IUpdate
{
    /// <summary>What all of them make; empty when each has a food of its own.</summary>
    [FarmFoodName(FoodRole.Made)] public string FoodName { get; init; } = "";

    [NotNullOrEmptyCollection] public List<ProducingCookingPlace> ProducingCookingPlaces { get; init; } = [];

    /// <summary>Starts only when everything that was made is gone.</summary>
    public bool ShouldCheckAllPlacesFree { get; init; }

    /// <summary>Tells whether anything has started.</summary>
    public EventBus<bool> OnUse { get; } = new();

    public bool TryUse()
    {
        bool started = false;
        if (!ShouldCheckAllPlacesFree || ProducingCookingPlaces.TrueForAll(static place => place.IsAllPlacesFree))
            foreach (ProducingCookingPlace place in ProducingCookingPlaces) started |= place.TryUse(FoodName);
        OnUse.Fire(started);
        return started;
    }

    public override bool Use(Farmer farmer) => TryUse();

    void IUpdate.Update()
    {
        if (IsInit && ProducingCookingPlaces.Exists(static place => place.WorksAlone)) TryUse();
    }
}
