namespace Tillory.Behaviour.Gameplay;

/// <summary>A figure that does something else for each food that its machine makes.</summary>
public sealed class FoodCookingSkeletonAnim : BaseCookingSkeletonAnim
{
    public CookingSkeletonAnimDesc? IdleAnim { get; init; }

    /// <summary>The first that fits counts.</summary>
    public List<FoodAnim> FoodAnims { get; init; } = [];

    protected override IEnumerable<CookingSkeletonAnimDesc?> Descriptions => FoodAnims.SelectMany(static anim => anim.All).Append(IdleAnim);

    protected override CookingSkeletonAnimDesc? FindNextAnimDesc(CookingStage stage, string foodName) =>
        stage == CookingStage.Idle ? IdleAnim : FoodAnims.Find(anim => anim.Matches(foodName, Level))?.At(stage);
}
