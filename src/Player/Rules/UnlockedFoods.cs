namespace Tillory.Core.Controller;

/// <summary>Knows what can be served for the first time in a level.</summary>
public static class UnlockedFoods
{
    /// <summary>
    /// The foods and dishes that a machine or food brings which is new in this level. A dish counts when nothing else of it is still to come.
    /// </summary>
    public static List<string> Find(FarmController farms, LevelId level, UpgradeInfo upgrade)
    {
        IReadOnlyList<FoodInfo> foods = farms.GetFoodInfos(level.FarmName) ?? [];
        IReadOnlyList<AliasInfo> dishes = farms.GetAliasInfos(level.FarmName) ?? [];
        return [.. foods.Where(food => UpgradeOf(food) == upgrade.Name)
            .SelectMany(food => dishes.Where(dish => IsPartOf(food, dish) && IsComplete(dish)).Select(static dish => dish.Name)
                .Prepend(food.CanServe ? food.Name : ""))
            .Where(static name => name.Length > 0).Distinct()];

        bool IsComplete(AliasInfo dish) => dish.Additives.Prepend(dish.BaseFood).All(IsThere);

        bool IsThere(string name) => foods.FirstOrDefault(food => food.Name == name) is { } food
            && farms.TryGetUpgradeInfo(level.FarmName, UpgradeOf(food), out UpgradeInfo? needed) && needed.UnlockLevel <= level.LevelIndex;
    }

    private static bool IsPartOf(FoodInfo food, AliasInfo dish) => dish.BaseFood == food.Name || dish.Additives.Contains(food.Name);

    private static string UpgradeOf(FoodInfo food) => food.Upgrade.Length > 0 ? food.Upgrade : food.Name;
}
