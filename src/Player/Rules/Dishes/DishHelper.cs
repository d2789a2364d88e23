using System.Diagnostics.CodeAnalysis;

namespace Tillory.Common.Dishes;

/// <summary>Knows which foods of a farm go together, and how customers call what comes of it.</summary>
public sealed class DishHelper(FarmDishesInfo dishes, ICurLevelInfoProvider level)
{
    private readonly IReadOnlyList<AliasInfo> _aliases = level.GetAliasInfos();
    private readonly Dictionary<string, DishInfo?> _rules = [];
    private readonly Dictionary<string, AliasInfo[]> _aliasesOfFoods = [];

    public bool CanCombine(Dish? a, Dish? b) => a != null && b != null && (CanAddAdditive(a, b) || CanAddAdditive(b, a));

    /// <summary>Puts one of two dishes on the other, the second on the first if both ways are possible.</summary>
    public bool TryCombine(Dish? a, Dish? b, [NotNullWhen(true)] out Dish? result)
    {
        result = null;
        if (a == null || b == null) return false;
        if (CanAddAdditive(a, b)) result = InAliasOrder(a.With(b.BaseFoodName));
        else if (CanAddAdditive(b, a)) result = InAliasOrder(b.With(a.BaseFoodName));
        return result != null;
    }

    /// <summary>How customers call this dish; empty for a plain food, and for a dish that nobody orders.</summary>
    public string GetAliasNameFromDish(Dish dish)
    {
        if (FindRule(dish.BaseFoodName) == null) return "";
        foreach (AliasInfo alias in AliasesOf(dish.BaseFoodName))
            if (alias.Additives.SequenceEqual(dish.Additives)) return alias.Name;
        return "";
    }

    /// <summary>Whether the first dish becomes the second when more is put on it.</summary>
    public static bool CanBecome(AliasInfo first, AliasInfo second) => first.BaseFood == second.BaseFood && first.Additives.All(second.Additives.Contains);

    /// <summary>What customers call so, ready to be served.</summary>
    public Dish GetDishFromAliasOrFoodName(string name) => GetDishFromAliasName(name) ?? new Dish(name, FoodStage.Ready);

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

    /// <summary>Only a plain food goes on a dish, and only while somebody may still order what comes of it.</summary>
    private bool CanAddAdditive(Dish dish, Dish additive) =>
        additive.Additives.Count == 0
        && FindRule(dish.BaseFoodName)?.Additives.Find(info => info.Name == additive.BaseFoodName) is { } rule
        && rule.AddConditions.TrueForAll(condition => CheckAddCondition(condition, dish, additive.BaseFoodName))
        && IsDishAliasExists(dish.With(additive.BaseFoodName));

    private static bool CheckAddCondition(AdditiveAddCondition condition, Dish dish, string additive)
    {
        switch (condition.Type)
        {
            case AdditiveAddConditionType.BaseFoodNameEquals: return dish.BaseFoodName == condition.DependentFoodName;
            case AdditiveAddConditionType.BaseFoodStageEquals: return dish.BaseFoodStage == condition.DependentFoodStage;
            case AdditiveAddConditionType.OtherAdditivePresent: return dish.Additives.Contains(condition.DependentFoodName);
            case AdditiveAddConditionType.OtherAdditiveNotPresent: return !dish.Additives.Contains(condition.DependentFoodName);
            case AdditiveAddConditionType.ThisAdditiveNotPresent: return !dish.Additives.Contains(additive);
            default:
                Log.TraceErrorFormat(FarmLogTag.Utils, "Unsupported AdditiveAddConditionType '{0}'", condition.Type.ConvertToString());
                return false;
        }
    }

    private bool IsDishAliasExists(Dish dish) => AliasesOf(dish.BaseFoodName).Any(alias => dish.Additives.All(alias.Additives.Contains));

    /// <summary>Puts the additives into the order of the dish that customers know. Where several fit, the last one counts.</summary>
    private Dish InAliasOrder(Dish dish)
    {
        AliasInfo? alias = AliasesOf(dish.BaseFoodName)
            .LastOrDefault(alias => alias.Additives.Count == dish.Additives.Count && alias.Additives.TrueForAll(dish.Additives.Contains));
        return alias == null ? dish : new Dish(dish.BaseFoodName, dish.BaseFoodStage, alias.Additives);
    }

    private DishInfo? FindRule(string baseFood)
    {
        if (!_rules.TryGetValue(baseFood, out DishInfo? rule)) _rules[baseFood] = rule = dishes.DishInfos.Find(info => info.BaseFood == baseFood);
        return rule;
    }

    private AliasInfo[] AliasesOf(string baseFood)
    {
        if (!_aliasesOfFoods.TryGetValue(baseFood, out AliasInfo[]? aliases))
            _aliasesOfFoods[baseFood] = aliases = [.. _aliases.Where(alias => alias.BaseFood == baseFood)];
        return aliases;
    }
}
