namespace Tillory.Behaviour.Gameplay;

/// <summary>A press that has something standing beside it, while it works as well as while it rests.</summary>
public sealed class GreeceFarmOilFoodPlacePatch : BaseCookingSkeletonAnim
{
    /// <summary>Played once when the last bottle is taken from a press that works.</summary>
    [AnimationName(nameof(Animation))] public required string WorkAnim { get; init; }

    /// <summary>Where what it has made stands.</summary>
    [NotNull(checkTemplate: false)] public required FoodPlace DependentFoodPlace { get; init; }

    public required FoodCookingSkeletonAnim.FoodAnim FoodAnim { get; init; }

    /// <summary>For a press that works on without anything beside it.</summary>
    public required CookingSkeletonAnimDesc CookingSubstitutionAnim { get; init; }

    protected override IEnumerable<CookingSkeletonAnimDesc> FoodAnimDescs => FoodAnim.All.Append(CookingSubstitutionAnim);

    protected override void InitSpecific(Level level)
    {
        base.InitSpecific(level);
        Listen(DependentFoodPlace.OnPlaceFreed, OnPlaceFreed);
    }

    protected override CookingSkeletonAnimDesc? FindNextAnimDesc(CookingStage stage, string foodName)
    {
        if (stage is CookingStage.Cooking or CookingStage.Idle && !DependentFoodPlace.IsFree) return FoodAnim.ReadyAnim;
        return stage == CookingStage.Idle ? GetFallbackAnim() : FoodAnim.GetAnimDesc(stage);
    }

    private void OnPlaceFreed()
    {
        if (FoodCooking.CurCookingStage == CookingStage.Idle)
        {
            if (GetFallbackAnim() is { InTransitionAnimationName: { Length: > 0 } animation }) Animation.Player.Play(animation);
        }
        else if (FoodCooking.CurCookingStage == CookingStage.Cooking)
        {
            ChangeCurStageAnim(CookingSubstitutionAnim);
            Animation.Player.Clear();
            Animation.Player.Play(WorkAnim);
        }
    }
}
