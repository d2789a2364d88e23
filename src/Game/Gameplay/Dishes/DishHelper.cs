using Tillory.Behaviour.Gameplay;

namespace Tillory.Common.Dishes;

/// <summary>Knows what the dishes of a level are made of.</summary>
public sealed class DishHelper(FarmDishesInfo dishes, ICurLevelInfoProvider level)
{
    private readonly IReadOnlyList<AliasInfo> _aliases = level.GetAliasInfos();

    /// <summary>The dish that customers call so, ready to be served; null when there is none.</summary>
    public Dish? GetDishFromAliasName(string alias) =>
        _aliases.FirstOrDefault(info => info.Name == alias) is { } found ? new Dish(found.BaseFood, FoodStage.Ready, found.Additives) : null;

    /// <summary>Whether a dish is made of just these foods, at the levels that they have now.</summary>
    /// <param name="ignoreFoodLock">A food that the player does not have yet counts as one of level 0.</param>
    public bool DishMatches(FoodLevelPair baseFood, IReadOnlyCollection<FoodLevelPair> additives, Dish? dish, bool ignoreFoodLock)
    {
        return dish != null && dish.BaseFoodName == baseFood.FoodName && IsAtLevel(baseFood)
            && dish.Additives.Count == additives.Count
            && dish.Additives.All(name => additives.FirstOrDefault(additive => additive.FoodName == name) is { } found && IsAtLevel(found));

        bool IsAtLevel(FoodLevelPair food)
        {
            int now = level.GetCurFoodLevel(food.FoodName);
            return food.Level == (ignoreFoodLock ? Math.Max(0, now) : now);
        }
    }
}
