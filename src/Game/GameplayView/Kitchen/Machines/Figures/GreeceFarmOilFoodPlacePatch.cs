namespace Tillory.Behaviour.Gameplay;

/// <summary>A press that has something standing beside it, while it works as well as while it rests.</summary>
public sealed class GreeceFarmOilFoodPlacePatch : BaseFoodPlacePatch
{
    /// <summary>Played once when the bottle is taken from a press that works.</summary>
    [AnimationName(nameof(Animation))] public required string WorkAnim { get; init; }

    protected override CookingSkeletonAnimDesc? FindNextAnimDesc(CookingStage stage, string foodName)
    {
        if (stage is CookingStage.Cooking or CookingStage.Idle && !DependentFoodPlace.IsFree) return FoodAnim.ReadyAnim;
        return stage == CookingStage.Idle ? GetFallbackAnim() : FoodAnim.GetAnimDesc(stage);
    }

    protected override void OnPlaceFreed()
    {
        if (FoodCooking.CurCookingStage == CookingStage.Idle)
        {
            if (GetFallbackAnim() is { InTransitionAnimationName: { Length: > 0 } animation }) Animation.Player.Play(animation);
        }
        else if (FoodCooking.CurCookingStage == CookingStage.Cooking)
        {
            Substitute();
            Animation.Player.Play(WorkAnim);
        }
    }
}
