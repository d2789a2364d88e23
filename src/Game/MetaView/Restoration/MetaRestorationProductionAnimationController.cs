namespace Tillory.Common.Meta;

/// <summary>A house, workshop or market. If it is an old one, it is a ruin until its one step is done; some appear only then.</summary>
public sealed class MetaRestorationProductionAnimationController : BaseMetaRestorationAnimationController
{
    public required Node RestoredRoot { get; init; }

    /// <summary>The ruin.</summary>
    public required Node DestroyedRoot { get; init; }

    public required Node RestorationIconPosition { get; init; }

    /// <summary>Where dust rises during the work. Its scale is that of the dust.</summary>
    public required Node RestorationAnimationPosition { get; init; }

    private bool MustAppear => Town.MetaController.GetRestorationObjectInfo(ObjectName) is { MustAppear: true };

    public override void ShowSteps() =>
        SetRestored(ObjectName.Length == 0 || Town.MetaController.IsAllRestorationObjectStepUnlocksShown(ObjectName));

    /// <summary>Over the roof of a ruin. A hammer high above an empty plot would seem to belong to the house behind it.</summary>
    public override Node GetRepairIconPosition(string step) => MustAppear ? RestorationAnimationPosition : RestorationIconPosition;

    public override Task PlayUnlockAnimation(string step) => Work(step, [RestorationAnimationPosition], () => SetRestored(true));

    private void SetRestored(bool isRestored)
    {
        RestoredRoot.Active = isRestored;
        DestroyedRoot.Active = !isRestored && !MustAppear;
    }
}
