namespace Tillory.Common.Dishes;

/// <summary>A food, and what has been put on it.</summary>
public sealed class Dish(string baseFoodName, FoodStage baseFoodStage, IEnumerable<string>? additives = null)
{
    private readonly List<string> _additives = [.. additives ?? []];

    public string BaseFoodName { get; } = baseFoodName;
    public FoodStage BaseFoodStage { get; } = baseFoodStage;
    public IReadOnlyList<string> Additives => _additives;
}
