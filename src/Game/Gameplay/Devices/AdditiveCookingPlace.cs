namespace Tillory.Behaviour.Gameplay;

/// <summary>Cooks something onto a dish: cream onto a cake.</summary>
public sealed class AdditiveCookingPlace : BaseIngredientCookingPlace
{
    private DishHelper _dishes = null!;

    [FarmFoodName(FoodRole.Added)] public required string AdditiveFoodName { get; init; }

    /// <summary>The dishes that are taken, by what they are made of. Empty for any.</summary>
    [FarmFoodName] public List<string> FilterDishes { get; init; } = [];

    public EventBus<Dish?> OnBaseDishChanged { get; } = new();

    /// <summary>The dish in the machine.</summary>
    public Dish? BaseDish
    {
        get;
        private set
        {
            if (field == value) return;
            field = value;
            OnBaseDishChanged.Fire(value);
        }
    }

    public override bool CanUse(Dish dish) =>
        IsAmong(FilterDishes, dish.BaseFoodName) && IsRightInput(dish) && _dishes.CanCombine(dish, new Dish(AdditiveFoodName, FoodStage.Ready));

    public override Dish? PredictUseResult(Dish dish) => CanUse(dish) ? dish.With(AdditiveFoodName) : null;

    public override bool TryUse(Dish dish, FarmerHandType hand)
    {
        if (!CanStartCooking || !CanUse(dish)) return false;
        BaseDish = dish;
        return TryStartCookingDish(AdditiveFoodName);
    }

    public override Dish? TakeDish()
    {
        Dish? dish = base.TakeDish();
        if (dish != null) BaseDish = null;
        return dish;
    }

    public override void OnCookingStageChanged(CookingStage stage)
    {
        if (stage is CookingStage.Overcooking or CookingStage.Perished)
            Log.TraceError(FarmLogTag.Behaviour, this, "Perishable additives not supported for AdditiveCookingPlace");
        if (stage != CookingStage.Ready) return;
        if (_dishes.TryCombine(BaseDish, new Dish(AdditiveFoodName, FoodStage.Ready), out Dish? combined))
        {
            BaseDish = combined;
            FoodPlace.ReplaceFood(combined);
            return;
        }
        Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Can't combine base dish '{0}' with additive '{1}'", BaseDish, AdditiveFoodName);
        FoodPlace.TakeFood();
        BaseDish = null;
        FoodCooking.ResetState();
    }

    protected override void InitSpecific(Level level)
    {
        _dishes = level.DishHelper;
        base.InitSpecific(level);
    }

    protected override bool CanStartCookingDish(Dish dish) => dish.BaseFoodName == AdditiveFoodName;

    protected override FarmerHand ChooseHand(Farmer farmer) => farmer.GetPrioritizedMachineHand(this);

    protected override IEnumerable<FarmerHand> ChooseSwapHands(Farmer farmer) => farmer.GetSwapHands(this);
}
