namespace Tillory.Tutorial;

/// <summary>A dish that a lesson needs in the kitchen.</summary>
public sealed record TutorialDish
{
    [FarmName] public string FarmName { get; init; } = "";
    [FarmFoodName] public string BaseFoodName { get; init; } = "";
    public FoodStage BaseFoodStage { get; init; } = FoodStage.Ready;
    [FarmFoodName] public List<string> Additives { get; init; } = [];

    public bool Equals(TutorialDish? other) =>
        other != null && (FarmName, BaseFoodName, BaseFoodStage) == (other.FarmName, other.BaseFoodName, other.BaseFoodStage)
            && Additives.SequenceEqual(other.Additives);

    public override int GetHashCode() => HashCode.Combine(FarmName, BaseFoodName, BaseFoodStage, Additives.Count);

    public Dish ToDish() => new(BaseFoodName, BaseFoodStage, Additives);
}
