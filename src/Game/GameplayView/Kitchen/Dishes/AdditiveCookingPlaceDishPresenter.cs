namespace Tillory.Behaviour.Gameplay;

/// <summary>Shows the dish onto which an <see cref="Gameplay.AdditiveCookingPlace"/> cooks something. It looks raw until that is done.</summary>
public sealed class AdditiveCookingPlaceDishPresenter : BaseFoodCookingView
{
    private DishHelper _dishes = null!;
    private Dish? _baseDish;
    private int _additiveLevel;

    public required AdditiveCookingPlace AdditiveCookingPlace { get; init; }
    public required DishView DishView { get; init; }

    /// <summary>Something else shows what the machine adds.</summary>
    public bool ManualAdditivePresent { get; init; }

    /// <summary>The looks that dishes have only here.</summary>
    public List<AdditiveCookingFarmDishSprites> DishSprites { get; init; } = [];

    protected override void InitSpecific(Level level)
    {
        DishView.Init(level);
        _dishes = level.DishHelper;
        _additiveLevel = level.CurLevelInfoProvider.GetCurFoodLevel(AdditiveCookingPlace.AdditiveFoodName);
        Listen(AdditiveCookingPlace.OnBaseDishChanged, OnBaseDishChanged);
    }

    /// <summary>A dish that is still in the machine stays seen.</summary>
    protected override void OnCookingStageChanged(CookingStage stage, bool isInit)
    {
        if (stage != CookingStage.Idle) Show(stage);
        else if (_baseDish == null) DishView.ResetView();
    }

    private void OnBaseDishChanged(Dish? dish)
    {
        bool isAdditiveOnTop = dish is { Additives: [.., var last] } && last == AdditiveCookingPlace.AdditiveFoodName;
        _baseDish = ManualAdditivePresent && isAdditiveOnTop ? new Dish(dish!.BaseFoodName, dish.BaseFoodStage, dish.Additives.SkipLast(1)) : dish;
        DishView.ResetView();
        if (FoodCooking.CurCookingStage != CookingStage.Idle) Show(FoodCooking.CurCookingStage);
    }

    private void Show(CookingStage cookingStage)
    {
        if (_baseDish == null) return;
        FoodStage stage = cookingStage switch { CookingStage.Cooking => FoodStage.Raw, CookingStage.Perished => FoodStage.Overcooked, _ => FoodStage.Ready };
        if (DishSprites.Find(sprites => sprites.AdditiveLevel == _additiveLevel
            && _dishes.DishMatches(sprites.BaseFoodPair, sprites.AdditivesPairs, _baseDish, ignoreFoodLock: false)) is { } own)
        {
            DishView.SetDishSprites(_baseDish, own, stage);
        }
        else DishView.SetDish(_baseDish);
    }

    /// <summary>A dish as it looks while the machine adds something of this level.</summary>
    public sealed class AdditiveCookingFarmDishSprites : FarmDishSprites
    {
        public int AdditiveLevel { get; init; }
    }
}
