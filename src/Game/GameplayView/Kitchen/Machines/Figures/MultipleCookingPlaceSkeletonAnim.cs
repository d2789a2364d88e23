namespace Tillory.Behaviour.Gameplay;

/// <summary>A figure that fills several places, and works differently for those that are still free.</summary>
public sealed class MultipleCookingPlaceSkeletonAnim : BaseCookingSkeletonAnim
{
    [NotNullOrEmptyCollection] public List<FoodPlace> FoodPlaces { get; init; } = [];

    /// <summary>The first that fits counts.</summary>
    public List<FoodAnim> FoodAnims { get; init; } = [];

    protected override IEnumerable<CookingSkeletonAnimDesc> FoodAnimDescs => FoodAnims.SelectMany(static anim => anim.All);

    protected override CookingSkeletonAnimDesc? FindNextAnimDesc(CookingStage stage, string foodName) =>
        stage == CookingStage.Idle ? GetFallbackAnim() : FoodAnims.Find(anim => Fits(anim, foodName))?.GetAnimDesc(stage);

    private bool Fits(FoodAnim anim, string foodName)
    {
        if (anim.FoodName != foodName || !HaveLevels(anim.CheckLevels, anim.UseQualityLevels)) return false;
        return anim.AnyFoodPlace && FoodPlaces.TrueForAll(static place => place.IsOpen)
            || anim.FoodPlace is { IsOpen: true } place && FoodPlaces.Contains(place);
    }

    public sealed class FoodAnim : BaseAnimContainer<CookingSkeletonAnimDesc>
    {
        /// <summary>While all places are free.</summary>
        public bool AnyFoodPlace { get; init; }

        /// <summary>While this one is free.</summary>
        public FoodPlace? FoodPlace { get; init; }

        [FarmFoodName] public required string FoodName { get; init; }

        /// <summary>Only while all these foods have these levels.</summary>
        public List<FoodLevelPair> CheckLevels { get; init; } = [];

        /// <inheritdoc cref="BaseCookingSkeletonAnimDependentFallbackAnim.UseQualityLevels"/>
        public bool UseQualityLevels { get; init; }
    }
}
