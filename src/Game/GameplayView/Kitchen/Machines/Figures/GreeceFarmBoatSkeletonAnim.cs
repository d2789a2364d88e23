namespace Tillory.Behaviour.Gameplay;

/// <summary>A boat that works differently for each food. It moves once more when its catch is fetched.</summary>
public sealed class GreeceFarmBoatSkeletonAnim : BaseCookingSkeletonAnim
{
    [NotNull(checkTemplate: false)] public required FoodPlace FirstFoodPlace { get; init; }

    /// <summary>What is seen when something was taken from the first place.</summary>
    [AnimationName(nameof(Animation))] public required string FirstPickUpAnim { get; init; }

    /// <inheritdoc cref="FoodCookingSkeletonAnim.FoodAnims"/>
    public List<FoodCookingSkeletonAnim.FoodAnim> FoodAnims { get; init; } = [];

    protected override IEnumerable<CookingSkeletonAnimDesc> FoodAnimDescs => FoodAnims.SelectMany(static anim => anim.All);

    protected override void InitSpecific(Level level)
    {
        base.InitSpecific(level);
        Listen(FirstFoodPlace.OnPlaceFreed, () => Animation.Player.Play(FirstPickUpAnim));
    }

    protected override CookingSkeletonAnimDesc? FindNextAnimDesc(CookingStage stage, string foodName) => stage == CookingStage.Idle
        ? GetFallbackAnim()
        : FoodAnims.Find(anim => anim.IsFor(foodName) && HaveLevels(anim.CheckLevels, anim.UseQualityLevels))?.GetAnimDesc(stage);
}
