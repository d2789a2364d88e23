namespace Tillory.Behaviour.Gameplay;

/// <summary>A figure that works differently once a certain place beside it is free again.</summary>
public abstract class BaseFoodPlacePatch : BaseCookingSkeletonAnim
{
    /// <summary>Where what it has made lies.</summary>
    [NotNull(checkTemplate: false)] public required FoodPlace DependentFoodPlace { get; init; }

    public required FoodCookingSkeletonAnim.FoodAnim FoodAnim { get; init; }

    /// <summary>For a figure whose place was freed.</summary>
    public required CookingSkeletonAnimDesc CookingSubstitutionAnim { get; init; }

    protected override IEnumerable<CookingSkeletonAnimDesc> FoodAnimDescs => FoodAnim.All.Append(CookingSubstitutionAnim);

    protected override void InitSpecific(Level level)
    {
        base.InitSpecific(level);
        Listen(DependentFoodPlace.OnPlaceFreed, OnPlaceFreed);
    }

    protected abstract void OnPlaceFreed();

    /// <summary>The figure stands as it was drawn, ready for what comes next.</summary>
    protected void Substitute()
    {
        ChangeCurStageAnim(CookingSubstitutionAnim);
        Animation.Player.Clear();
    }
}
