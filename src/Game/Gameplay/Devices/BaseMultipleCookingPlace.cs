namespace Tillory.Behaviour.Gameplay;

/// <summary>A machine that makes a dish for each of its free places at once.</summary>
public abstract class BaseMultipleCookingPlace : BaseCookingPlace
{
    [NotNullOrEmptyCollection] public List<FoodPlace> FoodPlaces { get; init; } = [];

    /// <summary>The farmer takes dishes right here. Otherwise another station hands them out.</summary>
    public bool HandleTakeDish { get; init; } = true;

    public bool HasFreePlaces => FoodPlaces.HasOpen();

    /// <summary>What is being made.</summary>
    protected Dish? CurDish { get; set; }

    public override Dish? Peek() => FoodPlaces.Peek();

    public override Dish? TakeDish() => FoodPlaces.TakeFood();

    public override void OnCookingStageChanged(CookingStage stage)
    {
        if (CurDish == null) return;
        if (stage is CookingStage.Ready or CookingStage.Overcooking) FoodPlaces.Fill(CurDish.At(FoodStage.Ready));
        else if (stage == CookingStage.Perished) FoodPlaces.Fill(CurDish.At(FoodStage.Overcooked));
    }

    protected override void InitSpecific(Level level)
    {
        base.InitSpecific(level);
        foreach (FoodPlace place in FoodPlaces) Listen(place.OnPlaceFreed, OnPlaceFreed);
    }

    protected override void StartCookingDish(Dish dish)
    {
        CurDish = dish;
        FoodCooking.StartCooking(dish.BaseFoodName, dish.BaseFoodStage == FoodStage.Overcooked);
    }

    /// <summary>Somebody has taken a dish while the machine does not work.</summary>
    protected abstract void OnDishTaken();

    private void OnPlaceFreed()
    {
        if (!FoodCooking.IsWorking) OnDishTaken();
    }
}
