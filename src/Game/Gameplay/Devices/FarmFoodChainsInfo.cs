namespace Tillory.Behaviour.Gameplay;

/// <summary>What becomes what in a farm's kitchen: millet becomes bread.</summary>
public sealed class FarmFoodChainsInfo : GameComponent
{
    private readonly Dictionary<string, IReadOnlyList<string>> _ingredients = [];

    /// <summary>The first chain with a food is the one that counts for it.</summary>
    public List<FoodChainInfo> FoodChainInfos { get; init; } = [];

    /// <summary>What this food can have been before.</summary>
    public IReadOnlyList<string> GetIngredients(string foodName)
    {
        if (!_ingredients.TryGetValue(foodName, out IReadOnlyList<string>? ingredients))
            _ingredients[foodName] = ingredients = [.. FoodChainInfos.Find(chain => chain.Foods.Contains(foodName))?.Foods.TakeWhile(food => food != foodName)
                ?? []];
        return ingredients;
    }
}

public sealed class FoodChainInfo
{
    /// <summary>From the raw food to the last that can be made from it.</summary>
    [FarmFoodName, NotNullOrEmptyCollection] public List<string> Foods { get; init; } = [];
}
