namespace Tillory.Tutorial;

/// <summary>
/// Marks what a trigger, an event or a prerequisite of a lesson is about. Nobody would ever see a lesson about a machine that there is not, or its end.
/// </summary>
internal sealed class LessonSubjectAttribute() : KnownNameAttribute("such thing")
{
    private static readonly KnownNameAttribute Upgrades = new FarmUpgradeTypeAttribute(), Foods = new FarmFoodNameAttribute(),
        Dishes = new FarmAliasNameAttribute(), Lessons = new TutorialNameAttribute(), Features = new FeatureNameAttribute(),
        TownObjects = new MetaObjectTypeAttribute(), Ruins = new MetaRestorationObjectNameAttribute(), Repairs = new MetaRestorationObjectStepNameAttribute();

    /// <summary>The classes of all windows.</summary>
    private static IEnumerable<string> Windows => AuthoredTypes.Assemblies().SelectMany(static assembly => assembly.GetTypes())
        .Select(static type => type.Name).Where(static name => name.EndsWith("Window", StringComparison.Ordinal));

    public override IEnumerable<string>? NamesFor(object owner) => owner switch
    {
        TutorialTrigger { Type: TutorialTriggerType.UpgradeUnlocked or TutorialTriggerType.DeliveryStarted } => Upgrades.NamesFor(owner),
        TutorialTrigger { Type: TutorialTriggerType.FoodSpoiled } => Foods.NamesFor(owner),
        TutorialTrigger { Type: TutorialTriggerType.WindowAppeared or TutorialTriggerType.WindowClosed } => Windows,
        TutorialTrigger { Type: TutorialTriggerType.BoosterUnlocked } => Enum.GetNames<BoosterType>(),
        TutorialStepDesc step => NamesFor(step.EventType),
        TutorialHoleInfo light => NamesFor(light.Event),
        TutorialPrerequisite needed => NamesFor(needed.Type),
        _ => null,
    };

    private IEnumerable<string>? NamesFor(TutorialEventType type) => type switch
    {
        TutorialEventType.UpgradeDeliveryStarted or TutorialEventType.UpgradeDeliverySoftSkipped => Upgrades.NamesFor(this),
        TutorialEventType.CookingPlaceCooking or TutorialEventType.CookingPlaceReady or TutorialEventType.FarmerFoodTaken
            or TutorialEventType.FarmerBurnedFoodTaken or TutorialEventType.FoodTableTrayFoodPut
            or TutorialEventType.FoodTrashed or TutorialEventType.BurnedFoodTrashed => Foods.NamesFor(this),
        TutorialEventType.VisitorFoodServed => Foods.NamesFor(this)?.Concat(Dishes.NamesFor(this) ?? []),
        TutorialEventType.WindowAppear or TutorialEventType.WindowShown or TutorialEventType.WindowDisappear => Windows,
        TutorialEventType.BoosterActivated => Enum.GetNames<BoosterType>(),
        _ => null,
    };

    private IEnumerable<string>? NamesFor(TutorialPrerequisiteType type) => type switch
    {
        TutorialPrerequisiteType.NextLevelTargetType => Enum.GetNames<LevelTarget>(),
        TutorialPrerequisiteType.NextLevelDifficultyGrade => Enum.GetNames<LevelDifficultyGrade>(),
        TutorialPrerequisiteType.NextLevelHasOnlyLimit or TutorialPrerequisiteType.CurLevelHasNotLimit => Enum.GetNames<LevelLimitType>(),
        TutorialPrerequisiteType.IsTutorialNotComplete => Lessons.NamesFor(this),
        TutorialPrerequisiteType.FeatureEnabled or TutorialPrerequisiteType.FeatureDisabled => Features.NamesFor(this),
        TutorialPrerequisiteType.MetaCanBuild or TutorialPrerequisiteType.MetaNotBuilt or TutorialPrerequisiteType.MetaNotStored => TownObjects.NamesFor(this),
        TutorialPrerequisiteType.MetaCanRestoreRestorationStep or TutorialPrerequisiteType.MetaNextRestorationObjectStepEquals =>
            Ruins.NamesFor(this)?.SelectMany(_ => Repairs.NamesFor(this) ?? [], static (ruin, repair) => $"{ruin},{repair}"),
        _ => null,
    };
}
