using Tillory.Common.Dishes;

namespace Tillory.Behaviour.Gameplay;

/// <summary>What a figure does while its machine makes a food, from the start until it is burnt.</summary>
public sealed class FoodAnim
{
    /// <summary>Empty for any.</summary>
    [FarmFoodName] public string FoodName { get; init; } = "";

    /// <summary>Only while all these foods have these levels.</summary>
    public List<FoodLevelPair> CheckLevels { get; init; } = [];

    public CookingSkeletonAnimDesc? CookingAnim { get; init; }
    public CookingSkeletonAnimDesc? ReadyAnim { get; init; }
    public CookingSkeletonAnimDesc? OvercookingAnim { get; init; }
    public CookingSkeletonAnimDesc? PerishedAnim { get; init; }

    public IEnumerable<CookingSkeletonAnimDesc?> All => [CookingAnim, ReadyAnim, OvercookingAnim, PerishedAnim];

    public bool Matches(string foodName, ICurLevelInfoProvider level) =>
        (FoodName.Length == 0 || FoodName == foodName) && CheckLevels.TrueForAll(food => level.GetCurFoodLevel(food.FoodName) == food.Level);

    public CookingSkeletonAnimDesc? At(CookingStage stage) => stage switch
    {
        CookingStage.Cooking => CookingAnim,
        CookingStage.Ready => ReadyAnim,
        CookingStage.Overcooking => OvercookingAnim,
        CookingStage.Perished => PerishedAnim,
        _ => null,
    };
}
