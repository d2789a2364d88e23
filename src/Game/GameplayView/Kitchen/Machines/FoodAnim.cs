namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// What the figure of a machine does, from before it makes a food until that is burnt. A stage that is not named is left to the next one that fits.
/// </summary>
public sealed class FoodAnim
{
    /// <summary>Empty for any.</summary>
    [FarmFoodName] public string FoodName { get; init; } = "";

    /// <summary>Only while all these foods have these levels.</summary>
    public List<FoodLevelPair> CheckLevels { get; init; } = [];

    /// <summary>Only while something lies at all these places.</summary>
    public List<FoodPlace> FullPlaces { get; init; } = [];

    public CookingSkeletonAnimDesc? IdleAnim { get; init; }
    public CookingSkeletonAnimDesc? CookingAnim { get; init; }
    public CookingSkeletonAnimDesc? ReadyAnim { get; init; }
    public CookingSkeletonAnimDesc? OvercookingAnim { get; init; }
    public CookingSkeletonAnimDesc? PerishedAnim { get; init; }

    public IEnumerable<CookingSkeletonAnimDesc> All =>
        new[] { IdleAnim, CookingAnim, ReadyAnim, OvercookingAnim, PerishedAnim }.OfType<CookingSkeletonAnimDesc>();

    /// <summary>None when this does not fit, or does not know the stage.</summary>
    public CookingSkeletonAnimDesc? Find(CookingStage stage, string foodName, ICurLevelInfoProvider level)
    {
        bool fits = (FoodName.Length == 0 || FoodName == foodName) && FullPlaces.TrueForAll(static place => !place.IsFree)
            && CheckLevels.TrueForAll(food => level.GetCurFoodLevel(food.FoodName) == food.Level);
        return !fits ? null : stage switch
        {
            CookingStage.Idle => IdleAnim,
            CookingStage.Cooking => CookingAnim,
            CookingStage.Ready => ReadyAnim,
            CookingStage.Overcooking => OvercookingAnim,
            CookingStage.Perished => PerishedAnim,
            _ => null,
        };
    }
}
