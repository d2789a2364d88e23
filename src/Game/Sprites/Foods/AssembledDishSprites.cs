namespace Tillory.Common.Dishes;

/// <summary>Dishes that are drawn food by food, each as it looks at its own level.</summary>
public sealed class AssembledDishSprites
{
    /// <summary>From back to front.</summary>
    [NotNullOrEmptyCollection] public required List<AssembledFoodSprites> FoodsSprites { get; init; }

    /// <summary>Whether this shows all foods of the dish and no other. A dish takes at least one of the foods that are optional.</summary>
    public bool Matches(Dish dish)
    {
        string[] foods = [dish.BaseFoodName, .. dish.Additives];
        return Array.TrueForAll(foods, name => FoodsSprites.Exists(food => food.FoodName == name))
            && FoodsSprites.TrueForAll(food => food.IsOptional || food.FoodName.Length == 0 || foods.Contains(food.FoodName))
            && (!FoodsSprites.Exists(static food => food.IsOptional) || FoodsSprites.Exists(food => food.IsOptional && foods.Contains(food.FoodName)));
    }

    /// <summary>The foods of the dish from back to front. None, after saying so, when the player does not have one of them yet.</summary>
    public IReadOnlyList<FoodLevelSprites> GetFoods(Dish dish, Func<string, int> getFoodLevel)
    {
        List<FoodLevelSprites> found = [];
        foreach (AssembledFoodSprites food in FoodsSprites)
        {
            if (food.IsOptional && !dish.Additives.Contains(food.FoodName)) continue;
            int level = food.FoodName.Length > 0 ? getFoodLevel(food.FoodName) : 0;
            if (level < 0)
            {
                Log.TraceErrorFormat(FarmLogTag.SpriteSetup, "Food '{0}' level is less than zero", food.FoodName);
                return [];
            }
            found.Add(food.LevelsSprites[Math.Min(level, food.LevelsSprites.Count - 1)]);
        }
        return found;
    }
}

public sealed class AssembledFoodSprites
{
    /// <summary>Empty for what belongs to no food: a plate, the upper half of a bun.</summary>
    [FarmFoodName] public string FoodName { get; init; } = "";

    /// <summary>Some of the dishes go without it.</summary>
    public bool IsOptional { get; init; }

    /// <summary>The last one stands for all higher levels.</summary>
    [NotNullOrEmptyCollection] public required List<FoodLevelSprites> LevelsSprites { get; init; }
}
