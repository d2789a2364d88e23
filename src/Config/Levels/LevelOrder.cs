namespace Tillory.Common;

/// <summary>What one customer of a level wants.</summary>
public sealed class LevelOrder(FarmVisitorType visitorType, IEnumerable<LevelOrderFood> foods)
{
    public LevelOrder(LevelOrderInfo info) : this(info.VisitorType, info.Foods.Select(static food => new LevelOrderFood(food.BaseFoodName))) { }

    public FarmVisitorType VisitorType { get; set; } = visitorType;
    public List<LevelOrderFood> Foods { get; } = [.. foods];

    public LevelOrder Clone() => new(VisitorType, Foods);

    /// <summary>"{ bread, milk }". From three foods on, a comma also follows the last.</summary>
    public override string ToString() => Foods.Count switch
    {
        0 => "{ }",
        < 3 => $"{{ {string.Join(", ", Foods)} }}",
        _ => $"{{ {string.Concat(Foods.Select(static food => $"{food}, "))} }}",
    };
}

/// <summary>A food or a dish, by its name.</summary>
public sealed record LevelOrderFood(string FoodName)
{
    public override string ToString() => FoodName;
}
