/*
 * Keeps a loop going: InitInternal starts a batch, FoodCooking reports Ready, the open places get
 * their dishes, and a place freed after that starts the next batch. A batch fills the places that
 * are open when it ends, not when it began. While all active places are full the work rests at
 * Ready.
 */
namespace Tillory.Behaviour.Gameplay;

/// <summary>Works all by itself and keeps its places full. Another station hands out what lies there. Nothing may burn in such a machine.</summary>
public sealed class CookingPlacer : BaseFarmComponent, ICookingListener
{
    public required FoodCooking FoodCooking { get; init; }
    [FarmFoodName(FoodRole.Made)] public required string FoodName { get; init; }
    public FoodStage FoodStage { get; init; } = FoodStage.Ready;
    [NotNullOrEmptyCollection] public List<FoodPlace> FoodPlaces { get; init; } = [];

    public EventBus OnStartedCooking { get; } = new();
    public EventBus OnFoodTakenWhileCooking { get; } = new();
    public EventBus OnFinishedCooking { get; } = new();

    public bool IsCooking => FoodCooking.IsWorking;

    public void TryStartCooking()
    {
        if (!FoodPlaces.HasOpen() || !FoodCooking.CanStartCooking) return;
        FoodCooking.StartCooking(FoodName, isOvercooking: false);
        OnStartedCooking.Fire();
    }

    /// <summary>Fills the places at once.</summary>
    public void ForceCook()
    {
        // Does nothing while a batch is running; that one is then finished early.
        TryStartCooking();
        FoodCooking.ForceFinishCooking();
    }

    void ICookingListener.OnCookingStageChanged(CookingStage stage)
    {
        // Ready comes only while CanOvercookInternal is false. Otherwise Overcooking and Perished
        // follow Cooking, and no place would be filled.
        if (stage != CookingStage.Ready) return;
        FoodPlaces.Fill(new Dish(FoodName, FoodStage));
        OnFinishedCooking.Fire();
    }

    protected override void InitInternal(Level level)
    {
        FoodCooking.Init(level);
        FoodCooking.AddCookingListener(this);
        foreach (FoodPlace place in FoodPlaces) Listen(place.OnPlaceFreed, OnPlaceFreed);
        TryStartCooking();
    }

    private void OnPlaceFreed()
    {
        if (IsCooking)
        {
            OnFoodTakenWhileCooking.Fire();
            return;
        }
        // The last batch left the stage at Ready, and TryStartCooking needs Idle.
        FoodCooking.ResetState();
        TryStartCooking();
    }
}
