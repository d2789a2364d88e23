using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Shows a dish, as good as the player makes it: pictures in layers, or a figure that moves.</summary>
public sealed class DishView : BaseFarmComponent
{
    private Dish? _dish;
    private DishHelper? _dishHelper;
    private ICurLevelInfoProvider _level = null!;
    private FarmSpriteSetup _sprites = null!;

    /// <summary>From back to front, as many as the largest dish has foods.</summary>
    [NotNullOrEmptyCollection] public List<SpriteView> SpriteRenderers { get; init; } = [];

    /// <summary>For foods that move.</summary>
    public FigureView? Animation { get; init; }

    /// <summary>The dish is wanted: it looks as customers imagine it.</summary>
    public bool IsOrder { get; init; }

    public void Init(DishHelper dishHelper, ICurLevelInfoProvider level, FarmSpriteSetup sprites)
    {
        if (_dishHelper != null) return;
        _dishHelper = dishHelper;
        _level = level;
        _sprites = sprites;
        UpdateView();
    }

    public void SetDish(Dish? dish)
    {
        _dish = dish;
        UpdateView();
    }

    /// <summary>Shows a dish by a record of its own.</summary>
    public void SetDishSprites(Dish dish, FarmDishSprites sprites, FoodStage stage)
    {
        _dish = dish;
        ResetView();
        TryShow(PickStage(sprites.LayeredSprites, stage));
    }

    public void SetAlpha(float alpha)
    {
        foreach (SpriteView layer in SpriteRenderers) layer.Alpha = alpha;
        if (Animation != null) Animation.Color = Animation.Color.WithAlpha(alpha);
    }

    public void ResetView()
    {
        foreach (SpriteView layer in SpriteRenderers) layer.Sprite = null;
        if (Animation == null) return;
        Animation.Player.Clear();
        Animation.Node.Active = false;
    }

    protected override void InitInternal(Level level) => Init(level.DishHelper, level.CurLevelInfoProvider, level.CurFarmSpriteSetup);

    /// <summary>A dish has a record of its own, or records for its foods; else its foods simply lie on each other.</summary>
    private void UpdateView()
    {
        ResetView();
        if (_dish == null || _dishHelper == null) return;
        if (_sprites.GetDishSprites(_dish, _dishHelper, ignoreFoodLock: false) is { } own && TryShow(PickStage(own.LayeredSprites, _dish.BaseFoodStage)))
            return;
        if (_sprites.GetAssembledDishSprites(_dish) is { } assembled && TryShowAssembled(assembled, _dish)) return;
        if (_dish.Additives.Count > 0) TryShow([.. FoodsOf(_dish).Select(food => FindFoodSprite(food)?.Sprites.FirstOrDefault())]);
        else if (FindFoodSprite(_dish.BaseFoodName) is { } food && !TryShow(food))
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "FoodLevelSprite for ('{0}', '{1}') is invalid",
                _dish.BaseFoodName, _dish.BaseFoodStage.ConvertToString());
    }

    private static IEnumerable<string> FoodsOf(Dish dish) => [dish.BaseFoodName, .. dish.Additives];

    private FoodLevelSprite? FindFoodSprite(string foodName) =>
        _sprites.GetFoodSprites(foodName, _level) is { } food ? PickStage(food, _dish!.BaseFoodStage) : null;

    private FoodLevelSprite? PickStage(FoodLevelSprites sprites, FoodStage stage) => IsOrder ? sprites.Order : stage switch
    {
        FoodStage.Raw => sprites.Raw,
        FoodStage.Overcooked => sprites.Perished,
        _ => sprites.Ready,
    };

    /// <summary>A dish with a food that the player does not have yet stays unseen.</summary>
    private bool TryShowAssembled(AssembledDishSprites assembled, Dish dish)
    {
        IReadOnlyList<FoodLevelSprites> foods = assembled.GetFoods(dish, _level.GetCurFoodLevel);
        return foods.Count == 0 || TryShow([.. foods.SelectMany(food => PickStage(food, dish.BaseFoodStage)?.Sprites ?? [])]);
    }

    private bool TryShow(FoodLevelSprite? sprite)
    {
        if (sprite is not { IsValid: true }) return false;
        if (sprite.Anim is not { } anim) return TryShow([.. sprite.Sprites]);
        Play(anim);
        return true;
    }

    private bool TryShow(Sprite?[] sprites)
    {
        if (sprites.Length > SpriteRenderers.Count) Log.TraceError(FarmLogTag.Behaviour, this, "Not enough SpriteRenderers in DishView");
        for (int i = 0; i < Math.Min(sprites.Length, SpriteRenderers.Count); i++) SpriteRenderers[i].Sprite = sprites[i];
        return sprites.Length > 0;
    }

    private void Play(FoodLevelAnim anim)
    {
        if (Animation is not { } figure) return;
        figure.Node.Active = true;
        figure.Node.LocalPosition = new Vector3(anim.Offset, 0);
        figure.Figure = anim.Animation;
        figure.Player.Skin = anim.Skin;
        figure.Player.Play(anim.AnimationName, loop: true);
    }
}
