namespace Tillory.Common.Meta;

/// <summary>A landmark, which is repaired in several steps.</summary>
public sealed class MetaRestorationObjectAnimationsController : BaseMetaRestorationAnimationController
{
    public required List<MetaRestorationObjectStepAnimationsController> StepAnimationsControllers { get; init; }

    public override void ShowSteps()
    {
        foreach (MetaRestorationObjectStepAnimationsController step in StepAnimationsControllers) step.SetRestored(IsRestored(step.RestorationObjectStepName));
    }

    public override Node? GetRepairIconPosition(string step) => Find(step)?.RestorationIconPosition;

    public override Task PlayUnlockAnimation(string step) =>
        Find(step) is { } found ? Work(step, found.RestorationAnimationRoots, () => found.SetRestored(true)) : Task.CompletedTask;

    private MetaRestorationObjectStepAnimationsController? Find(string step)
    {
        MetaRestorationObjectStepAnimationsController? found = StepAnimationsControllers.Find(known => known.RestorationObjectStepName == step);
        if (found == null) Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "No MetaRestorationObjectStepAnimationsController for step '{0}'", step);
        return found;
    }
}
