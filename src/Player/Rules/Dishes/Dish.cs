namespace Tillory.Common.Dishes;

/// <summary>
/// A food, and what has been put on it, in the order in which it lies there. A dish never changes: cooking it or adding to it makes another one.
/// </summary>
public sealed class Dish(string baseFoodName, FoodStage baseFoodStage, IEnumerable<string>? additives = null)
{
    public string BaseFoodName { get; } = baseFoodName;
    public FoodStage BaseFoodStage { get; } = baseFoodStage;
    public IReadOnlyList<string> Additives { get; } = [.. additives ?? []];

    /// <summary>The same dish, cooked so far.</summary>
    public Dish At(FoodStage stage) => new(BaseFoodName, stage, Additives);

    /// <summary>The same dish with one more food on top.</summary>
    public Dish With(string additive) => new(BaseFoodName, BaseFoodStage, [.. Additives, additive]);

    public override string ToString() => string.Join(", ", [BaseFoodName, .. Additives]);
}
