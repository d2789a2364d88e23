namespace Tillory.Common.SpriteSetups;

/// <summary>How the foods and dishes of a farm look in a level. What it lacks is logged and answered with null.</summary>
public sealed class FarmSpriteSetup : Record
{
    [FarmName] public required string FarmName { get; init; }
    public List<FoodSprites> FoodsSprites { get; init; } = [];

    /// <summary>Dishes that look different from the sum of their foods.</summary>
    public List<FarmDishSprites> DishesSprites { get; init; } = [];

    public List<AssembledDishSprites> AssembledDishesSprites { get; init; } = [];

    /// <summary>A food as it looks in this level.</summary>
    public FoodLevelSprites? GetFoodSprites(string foodName, ICurLevelInfoProvider level)
    {
        if (FindFood(foodName) is not { } food)
        {
            Log.TraceErrorFormat(FarmLogTag.SpriteSetup, this, "Can't find FoodSprites for food '{0}'", foodName);
            return null;
        }
        int foodLevel = food.OverrideUpgradeName.Length > 0 ? level.GetCurUpgradeLevel(food.OverrideUpgradeName) : level.GetCurFoodLevel(foodName);
        if (foodLevel >= 0) return GetLevel(food, foodLevel, level.GetCurFoodLevel);
        Log.TraceErrorFormat(FarmLogTag.SpriteSetup, this, "Food '{0}' level is less than zero", foodName);
        return null;
    }

    /// <summary>Null for most dishes: they are drawn food by food.</summary>
    public FarmDishSprites? GetDishSprites(Dish dish, DishHelper dishHelper, bool ignoreFoodLock) =>
        DishesSprites.Find(sprites => dishHelper.DishMatches(sprites.BaseFoodPair, sprites.AdditivesPairs, dish, ignoreFoodLock));

    /// <summary>Null when the foods of the dish can simply be laid over each other.</summary>
    public AssembledDishSprites? GetAssembledDishSprites(Dish dish) => AssembledDishesSprites.Find(sprites => sprites.Matches(dish));

    /// <summary>A food or dish that the player is about to get.</summary>
    public IReadOnlyList<Sprite> GetFoodUnlockSprites(string name, ICurLevelInfoProvider level, DishHelper dishHelper)
    {
        if (!level.IsAlias(name)) return FindFood(name) is { } food ? GetLevel(food, GetLevelOf(name), GetLevelOf)?.Ready?.Sprites ?? [] : [];
        if (dishHelper.GetDishFromAliasName(name) is not { } dish) return [];
        if (GetDishSprites(dish, dishHelper, ignoreFoodLock: true) is { } sprites) return sprites.LayeredSprites.Ready?.Sprites ?? [];
        return [.. GetAssembledDishSprites(dish)?.GetFoods(dish, GetLevelOf).SelectMany(static part => part.Ready?.Sprites ?? []) ?? []];

        int GetLevelOf(string foodName) => Math.Max(0, level.GetCurFoodLevel(foodName));
    }

    private FoodSprites? FindFood(string name) => FoodsSprites.Find(food => food.FoodType == name);

    private FoodLevelSprites? GetLevel(FoodSprites food, int level, Func<string, int> getFoodLevel)
    {
        if (food.Levels.Count > 0) return GetOrLast(food.Levels, level, "No level '{0}' for food '{1}' in sprite setup", food);
        if (food.DependentFoodName.Length == 0 || food.DependentLevels.Count == 0)
        {
            Log.TraceErrorFormat(FarmLogTag.SpriteSetup, this, "No sprites for food '{0}'", food.FoodType);
            return null;
        }
        int dependentLevel = getFoodLevel(food.DependentFoodName);
        if (dependentLevel < 0)
        {
            Log.TraceErrorFormat(FarmLogTag.SpriteSetup, this, "Dependent food '{0}' level is less than zero", food.FoodType);
            return null;
        }
        DependentFoodLevelSprites row = GetOrLast(food.DependentLevels, level, "No level '{0}' for food '{1}' in sprite setup", food);
        return GetOrLast(row.Levels, dependentLevel, "No dependent level '{0}' for food '{1}' in sprite setup", food);
    }

    /// <summary>A level that nobody has drawn yet looks like the one before it.</summary>
    private T GetOrLast<T>(List<T> levels, int level, string message, FoodSprites food)
    {
        if (level < levels.Count) return levels[level];
        Log.TraceErrorFormat(FarmLogTag.Behaviour, this, message, level, food.FoodType);
        return levels[^1];
    }
}
