namespace Tillory.Behaviour.Gameplay;

/// <summary>What it does instead while all these foods have these levels.</summary>
public sealed class BaseCookingSkeletonAnimDependentFallbackAnim : BaseCookingSkeletonAnimFallbackAnim
{
    public List<FoodLevelPair> FoodLevelPairs { get; init; } = [];

    /// <summary>Counts how often a food has become better, not how often it was upgraded.</summary>
    public bool UseQualityLevels { get; init; }
}
