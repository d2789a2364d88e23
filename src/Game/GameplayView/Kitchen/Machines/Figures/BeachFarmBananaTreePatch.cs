namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// A tree whose first fruit of a level grows as <see cref="BaseFoodPlacePatch.CookingSubstitutionAnim"/> says,
/// all later ones as on a tree that has borne before.
/// </summary>
public sealed class BeachFarmBananaTreePatch : BaseFoodPlacePatch
{
    private bool _firstCook;

    /// <summary>What the tree does as long as it rests.</summary>
    [AnimationName(nameof(Animation))] public required string AnimToSubstitute { get; init; }

    protected override CookingSkeletonAnimDesc? FindNextAnimDesc(CookingStage stage, string foodName)
    {
        if (stage == CookingStage.Idle) return GetFallbackAnim();
        if (_firstCook) return FoodAnim.GetAnimDesc(stage);
        _firstCook = true;
        return CookingSubstitutionAnim;
    }

    protected override void OnPlaceFreed()
    {
        if (Animation.Player.Current?.Name == AnimToSubstitute) Substitute();
    }
}
