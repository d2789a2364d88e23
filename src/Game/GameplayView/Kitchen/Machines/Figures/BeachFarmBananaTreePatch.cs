namespace Tillory.Behaviour.Gameplay;

/// <summary>A tree whose first fruit grows on an empty tree. Later ones grow while it still rests from the last.</summary>
public sealed class BeachFarmBananaTreePatch : BaseCookingSkeletonAnim
{
    private bool _firstCook;

    /// <summary>Where the fruit lies that has to go before the tree begins anew.</summary>
    [NotNull(checkTemplate: false)] public required FoodPlace DependentFoodPlace { get; init; }

    /// <summary>What the tree does as long as it rests.</summary>
    [AnimationName(nameof(Animation))] public required string AnimToSubstitute { get; init; }

    public required FoodCookingSkeletonAnim.FoodAnim FoodAnim { get; init; }

    /// <summary>For the first fruit of a level, and for a tree that is woken from its rest.</summary>
    public required CookingSkeletonAnimDesc CookingSubstitutionAnim { get; init; }

    protected override IEnumerable<CookingSkeletonAnimDesc> FoodAnimDescs => FoodAnim.All.Append(CookingSubstitutionAnim);

    protected override void InitSpecific(Level level)
    {
        base.InitSpecific(level);
        Listen(DependentFoodPlace.OnPlaceFreed, OnPlaceFreed);
    }

    protected override CookingSkeletonAnimDesc? FindNextAnimDesc(CookingStage stage, string foodName)
    {
        if (stage == CookingStage.Idle) return GetFallbackAnim();
        if (_firstCook) return FoodAnim.GetAnimDesc(stage);
        _firstCook = true;
        return CookingSubstitutionAnim;
    }

    private void OnPlaceFreed()
    {
        if (Animation.Player.Current?.Name != AnimToSubstitute) return;
        ChangeCurStageAnim(CookingSubstitutionAnim);
        Animation.Player.Clear();
    }
}
