namespace Tillory.Behaviour.Gameplay;

/// <summary>A machine that the farmer uses: it makes something and gives it to him.</summary>
public abstract class BaseCookingPlace : BaseFarmerPOI, ICookingListener
{
    private BaseCurLevelInfoProvider _info = null!;

    public required FoodCooking FoodCooking { get; init; }

    /// <summary>Something is done and can be taken.</summary>
    public bool CanTakeDish => Peek() != null;

    public virtual bool CanStartCooking => FoodCooking.CanStartCooking;

    /// <summary>In this level the machine works by itself, but not during a lesson.</summary>
    public bool WorksAlone => FoodCooking.UpgradeMachine.IsBoosterTractorAffected && !RunningLesson.IsActive;

    /// <summary>What can be taken next, or nothing.</summary>
    public abstract Dish? Peek();

    public abstract Dish? TakeDish();

    public abstract void OnCookingStageChanged(CookingStage stage);

    /// <summary>Starts with a raw food.</summary>
    public bool TryStartCookingDish(string foodName) => TryStartCookingDish(new Dish(foodName, FoodStage.Raw));

    public bool TryStartCookingDish(Dish dish)
    {
        if (!CanStartCooking || !CanStartCookingDish(dish)) return false;
        StartCookingDish(dish);
        return true;
    }

    /// <summary>Puts a finished dish here at once, or a burnt one if that is what is given.</summary>
    public bool TryPlaceDishForTutorial(Dish dish)
    {
        if (!TryStartCookingDish(dish)) return false;
        FoodCooking.ForceFinishCooking();
        return true;
    }

    protected override void InitSpecific(Level level)
    {
        _info = level.CurLevelInfoProvider;
        FoodCooking.Init(level);
        FoodCooking.AddCookingListener(this);
        if (_info.LevelLimits.Contains(LevelLimitType.NoBurn)) Listen(level.FarmManager.OnLoseBoosterUsed, OnLoseBoosterUsed);
    }

    /// <summary>This machine makes that.</summary>
    protected abstract bool CanStartCookingDish(Dish dish);

    protected abstract void StartCookingDish(Dish dish);

    /// <summary>What has burnt is thrown away.</summary>
    protected virtual void ClearPerished() => FoodCooking.ResetState();

    /// <summary>Whether a list of foods, of which an empty one stands for all, has this one.</summary>
    protected static bool IsAmong(List<string> foods, string foodName) => foods.Count == 0 || foods.Contains(foodName);

    /// <summary>
    /// What a machine cooks when it gets this dish. A raw food is cooked as what it is; anything else is an ingredient, as long as nothing lies on it.
    /// </summary>
    /// <param name="madeFoods">The foods that the machine makes. Empty for any.</param>
    protected Dish? FindDishToCook(Dish dish, List<string> madeFoods)
    {
        if (dish.BaseFoodStage == FoodStage.Overcooked) return null;
        if (dish.BaseFoodStage == FoodStage.Raw && _info.GetFoodInfo(dish.BaseFoodName) != null && IsAmong(madeFoods, dish.BaseFoodName)) return dish;
        return dish.Additives.Count == 0 && _info.GetFoodInfosByCookingItem(dish.BaseFoodName).FirstOrDefault(food => IsAmong(madeFoods, food.Name)) is { } made
            ? new Dish(made.Name, FoodStage.Raw)
            : null;
    }

    /// <summary>For a farmer who could neither take nor bring anything: he hears of it when that is because his hands are full.</summary>
    protected bool FailWithFullHands(Farmer farmer) => farmer.HandsFull && (CanStartCooking || CanTakeDish) && farmer.FailTake();

    /// <summary>The level was lost because something burnt, and goes on.</summary>
    private void OnLoseBoosterUsed(LevelLimitType limitLossReason)
    {
        if (limitLossReason != LevelLimitType.NoBurn) return;
        if (FoodCooking.CurCookingStage == CookingStage.Overcooking) FoodCooking.ResetTimer();
        else if (FoodCooking.CurCookingStage == CookingStage.Perished) ClearPerished();
    }
}
