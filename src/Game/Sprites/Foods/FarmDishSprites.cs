namespace Tillory.Common.Dishes;

/// <summary>A dish whose foods have just these levels.</summary>
public class FarmDishSprites
{
    public required FoodLevelPair BaseFoodPair { get; init; }
    public List<FoodLevelPair> AdditivesPairs { get; init; } = [];
    public required FoodLevelSprites LayeredSprites { get; init; }
}
