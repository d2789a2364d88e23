using Tillory.Tests.Gameplay;

namespace Tillory.Tests.Tutorial;

public sealed class KitchenLessonTests : KitchenTest
{
    private static readonly Dish Tea = new("tea", FoodStage.Ready), Burnt = new("bread", FoodStage.Overcooked);

    [Theory]
    [InlineData(false, false, false, "FarmerCanTakeItem")]
    [InlineData(false, false, true, "FarmerCanTakeItem HasBurnedFood CanTrashBurnedFood")]
    [InlineData(true, false, true, "HasBurnedFood")]
    [InlineData(true, true, false, "HoldsBurnedFood CanTrashBurnedFood")]
    public void Lessons_know_where_something_burnt_is_and_whether_a_hand_is_free(bool isFull, bool holdsBurnt, bool isInPan, string met)
    {
        Open();
        FoodPlace pan = Plate();
        Step();
        if (isFull) Hold(Tea, holdsBurnt ? Burnt : Tea);
        if (isInPan) pan.TryPlaceDish(Burnt);
        TutorialManager manager = new Node("Lessons") { Active = false }.Add(new TutorialManager { TutorialStepView = null! });
        manager.InitFarm(Level);
        var prerequisites = new TutorialPrerequisites(manager);
        Assert.Equal(met, string.Join(' ', Enum.GetValues<TutorialPrerequisiteType>()
            .Where(static type => type is >= 0 and < TutorialPrerequisiteType.BoosterUnlockLevel)
            .Where(type => prerequisites.AreMet(new TutorialDesc { TutorialName = "", Prerequisites = [new() { Type = type }] }))));

        var done = new TutorialStepDesc { DoneWhen = new TutorialPrerequisite { Type = TutorialPrerequisiteType.HoldsBurnedFood } };
        Assert.Equal(holdsBurnt ? -1 : 0, prerequisites.FindStep(new TutorialDesc { TutorialName = "", Steps = [done] }, 0));
    }
}
