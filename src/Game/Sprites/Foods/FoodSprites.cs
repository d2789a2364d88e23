namespace Tillory.Common.Dishes;

/// <summary>A food at all its levels.</summary>
public sealed class FoodSprites
{
    [FarmFoodName] public required string FoodType { get; init; }

    /// <summary>The look follows this upgrade instead of the food's own level.</summary>
    [FarmUpgradeType] public string OverrideUpgradeName { get; init; } = "";

    public List<FoodLevelSprites> Levels { get; init; } = [];

    /// <summary>A food on which the look depends as well. Then there are <see cref="DependentLevels"/> in place of <see cref="Levels"/>.</summary>
    [FarmFoodName] public string DependentFoodName { get; init; } = "";

    /// <summary>By the food's own level; each by the level of <see cref="DependentFoodName"/>.</summary>
    public List<DependentFoodLevelSprites> DependentLevels { get; init; } = [];
}

public sealed class DependentFoodLevelSprites
{
    [NotNullOrEmptyCollection] public required List<FoodLevelSprites> Levels { get; init; }
}
