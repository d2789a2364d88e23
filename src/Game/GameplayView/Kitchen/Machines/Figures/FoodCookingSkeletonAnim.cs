namespace Tillory.Behaviour.Gameplay;

/// <summary>A figure that works differently for each food, and for how good that is.</summary>
public sealed class FoodCookingSkeletonAnim : BaseCookingSkeletonAnim
{
    /// <summary>The first that fits counts.</summary>
    public List<FoodAnim> FoodAnims { get; init; } = [];

    protected override IEnumerable<CookingSkeletonAnimDesc> FoodAnimDescs =>
        from food in FoodAnims
        from desc in food.All
        from shown in desc.TutorialSubstitutes.Select(static substitute => substitute.AnimDesc).Prepend(desc)
        select shown;

    protected override CookingSkeletonAnimDesc? FindNextAnimDesc(CookingStage stage, string foodName)
    {
        if (stage == CookingStage.Idle) return GetFallbackAnim();
        AdvancedCookingSkeletonAnimDesc? desc = FoodAnims
            .Find(anim => anim.IsFor(foodName) && HaveLevels(anim.CheckLevels, anim.UseQualityLevels))?.GetAnimDesc(stage);
        return desc?.TutorialSubstitutes.Find(static substitute => substitute.TutorialNames.Contains(RunningLesson.CurTutorialName))?.AnimDesc ?? desc;
    }

    public sealed class FoodAnim : BaseAnimContainer<AdvancedCookingSkeletonAnimDesc>
    {
        /// <summary>Empty for any.</summary>
        [FarmFoodName] public string FoodName { get; init; } = "";

        /// <summary>Only while all these foods have these levels.</summary>
        public List<FoodLevelPair> CheckLevels { get; init; } = [];

        /// <inheritdoc cref="BaseCookingSkeletonAnimDependentFallbackAnim.UseQualityLevels"/>
        public bool UseQualityLevels { get; init; }

        public bool IsFor(string foodName) => FoodName.Length == 0 || FoodName == foodName;
    }

    public sealed class AdvancedCookingSkeletonAnimDesc : CookingSkeletonAnimDesc
    {
        /// <summary>What the figure does instead while a lesson looks at it.</summary>
        public List<TutorialSubstituteAnimDesc> TutorialSubstitutes { get; init; } = [];
    }

    public sealed class TutorialSubstituteAnimDesc
    {
        [TutorialName] public List<string> TutorialNames { get; init; } = [];
        public required CookingSkeletonAnimDesc AnimDesc { get; init; }
    }
}
