namespace Tillory.Common.Meta;

/// <summary>Shows an old building of the town as far as it is repaired by now, and repairs it before the player's eyes.</summary>
public abstract class BaseMetaRestorationAnimationController : GameComponent, IMetaObjectPart
{
    /// <summary>Ends with the building.</summary>
    private readonly CancellationTokenSource _life = new();

    private bool _isWorking;

    /// <summary>Where the camera looks while it is repaired.</summary>
    public required Node UnlockAnimationCameraFocusPosition { get; init; }

    protected MetaCommonComponents Town { get; private set; } = null!;

    /// <summary>Empty for what never was a ruin.</summary>
    protected string ObjectName { get; private set; } = "";

    /// <summary>Null, after saying so, when nothing of this name stands in the town.</summary>
    public static BaseMetaRestorationAnimationController? Find(string objectName, MetaCommonComponents town)
    {
        var found = town.BuildManager.IdToPlacedObject.GetValueOrDefault(objectName)?.Node.GetBelow<BaseMetaRestorationAnimationController>(inactiveToo: true);
        if (found != null) return found;
        bool isLandmark = town.MetaController.GetRestorationObjectInfo(objectName) is { Type: MetaRestorationObjectType.RestorationObject };
        Log.TraceErrorFormat(FarmLogTag.Meta, isLandmark
            ? "No MetaRestorationObjectAnimationsController for object '{0}'"
            : "No MetaRestorationProductionAnimationController for object '{0}'", objectName);
        return null;
    }

    public void Init(PlaceableMetaObject thing, MetaCommonComponents town)
    {
        Town = town;
        if (town.MetaController.IsMetaRestorationObjectName(thing.Id)) ObjectName = thing.Id;
        // Whoever repairs it without any ado sees it at once.
        Listen(town.MetaController.OnMetaRestorationObjectStepUnlockShown, step =>
        {
            if (step.ObjectName == ObjectName && !_isWorking) ShowSteps();
        });
        ShowSteps();
    }

    /// <summary>While a step is offered, the hammer points there.</summary>
    public abstract Node? GetRepairIconPosition(string step);

    /// <summary>Done when the step can be seen, or when the building is gone.</summary>
    public abstract Task PlayUnlockAnimation(string step);

    /// <summary>Shows what is repaired by now.</summary>
    public abstract void ShowSteps();

    protected bool IsRestored(string step) => Town.MetaController.IsRestorationObjectStepUnlockShown(ObjectName, step);

    /// <summary>Dust and hammers cover the places for as long as the step takes. What lies below changes while nobody sees it.</summary>
    protected async Task Work(string step, IReadOnlyList<Node> places, Action change)
    {
        _isWorking = true;
        float seconds = Town.MetaController.GetRestorationObjectStepInfo(ObjectName, step)?.RestorationTime.Sec ?? 0;
        await new MetaBuildingAnimationHelper(seconds, places, change, Town.MetaBuildingAnimationControllerPool).PlayAnimation(_life.Token);
        _isWorking = false;
    }

    protected override void OnDestroyed() => _life.Cancel();
}
