namespace Tillory.Common.Dishes;

/// <summary>A food at one of its levels.</summary>
public sealed record FoodLevelPair
{
    [FarmFoodName] public required string FoodName { get; init; }
    public int Level { get; init; }

    public override string ToString() => $"({FoodName}, {Level})";
}
