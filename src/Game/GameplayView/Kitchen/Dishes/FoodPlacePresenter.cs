namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// Shows a dish as it looks everywhere, or as it looks only here. Without a <see cref="BaseFoodPlacePresenter.DishView"/> it has one picture for each food.
/// </summary>
public sealed class FoodPlacePresenter : BaseFoodPlacePresenter
{
    private DishHelper _dishes = null!;
    private ICurLevelInfoProvider _level = null!;

    /// <summary>The looks that dishes have only here.</summary>
    public List<FarmDishSprites> Exceptions { get; init; } = [];

    /// <summary>Foods look as they do on the whole farm. That takes a <see cref="BaseFoodPlacePresenter.DishView"/>.</summary>
    public bool UseSpriteSetup { get; init; }

    /// <summary>Shown by the picture on this object, as is <see cref="EmptySprite"/>.</summary>
    public List<FoodSprite> FoodSprites { get; init; } = [];

    /// <summary>While nothing lies here.</summary>
    public Sprite? EmptySprite { get; init; }

    public override void CheckDescription()
    {
        if (FoodSprites.Exists(static food => food.Levels.Exists(static level => !level.IsValid)))
            Log.TraceError(FarmLogTag.Behaviour, this, "FoodPlacePresenter: wrong description");
        if (DishView != null) return;
        if (UseSpriteSetup) Log.TraceError(FarmLogTag.Behaviour, this, "Can't use sprite setup without DishView");
        else if (Get<SpriteView>() == null) Log.TraceError(FarmLogTag.Behaviour, this, "FoodPlacePresenter must have SpriteRenderer or DishView");
    }

    protected override void InitSpecific(Level level)
    {
        _dishes = level.DishHelper;
        _level = level.CurLevelInfoProvider;
    }

    protected override void Show(Dish? dish)
    {
        if (dish is { BaseFoodName: FoodConveyor.FakeFoodName }) dish = null;
        if (DishView == null) Get<SpriteView>()!.Sprite = dish == null ? EmptySprite : FindSprite(dish);
        else if (dish != null
            && Exceptions.Find(sprites => _dishes.DishMatches(sprites.BaseFoodPair, sprites.AdditivesPairs, dish, ignoreFoodLock: false)) is { } own)
        {
            DishView.SetDishSprites(dish, own, dish.BaseFoodStage);
        }
        else DishView.SetDish(dish);
    }

    private Sprite? FindSprite(Dish dish)
    {
        if (FoodSprites.Find(food => food.FoodName == dish.BaseFoodName) is not { } found) return null;
        int level = _level.GetCurFoodLevel(found.DependentFoodName.Length > 0 ? found.DependentFoodName : found.FoodName);
        FoodSpriteLevel sprites = found.Levels[Math.Clamp(level, 0, found.Levels.Count - 1)];
        return dish.BaseFoodStage switch
        {
            FoodStage.Raw => sprites.RawFoodSprite,
            FoodStage.Overcooked => sprites.PerishedFoodSprite,
            _ => sprites.ReadyFoodSprite,
        };
    }

    public sealed class FoodSprite
    {
        [FarmFoodName] public required string FoodName { get; init; }

        /// <summary>It looks as good as this other food is.</summary>
        [FarmFoodName] public string DependentFoodName { get; init; } = "";

        /// <summary>From level 0 on. The last one also stands for those beyond.</summary>
        [NotNullOrEmptyCollection] public List<FoodSpriteLevel> Levels { get; init; } = [];
    }

    public sealed class FoodSpriteLevel
    {
        public Sprite? ReadyFoodSprite { get; init; }
        public Sprite? RawFoodSprite { get; init; }
        public Sprite? PerishedFoodSprite { get; init; }

        public bool IsValid => (ReadyFoodSprite ?? RawFoodSprite ?? PerishedFoodSprite) != null;
    }
}
