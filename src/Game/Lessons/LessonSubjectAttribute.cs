namespace Tillory.Tutorial;

/// <summary>Marks what the event that a lesson waits for is about. Nobody would ever see a lesson about a food or machine that there is not, or its end.</summary>
internal sealed class LessonSubjectAttribute() : KnownNameAttribute("food or upgrade")
{
    public override IEnumerable<string>? NamesFor(object owner) => owner switch
    {
        TutorialTrigger { Type: TutorialTriggerType.UpgradeUnlocked or TutorialTriggerType.DeliveryStarted }
            or TutorialStepDesc { EventType: TutorialEventType.UpgradeDeliveryStarted } => new FarmUpgradeTypeAttribute().NamesFor(owner),
        TutorialTrigger { Type: TutorialTriggerType.FoodSpoiled }
            or TutorialStepDesc
            {
                EventType: TutorialEventType.CookingPlaceCooking or TutorialEventType.CookingPlaceReady or TutorialEventType.FarmerFoodTaken
                    or TutorialEventType.FarmerBurnedFoodTaken or TutorialEventType.FoodTableTrayFoodPut
            } => new FarmFoodNameAttribute().NamesFor(owner),
        _ => null,
    };
}
