namespace Tillory.Common.Meta;

/// <summary>Grandpa Moss lives in one house of the town. He moves in when it is repaired, and sits before the door.</summary>
public sealed class MetaZuzudAnimationController : MetaObjectPart<BaseRuntimeMetaPlacedObjectState>
{
    public required Node Root { get; init; }

    public required FigureView Animation { get; init; }

    /// <summary>What he does, one after the other, again and again.</summary>
    [AnimationName(nameof(Animation)), NotNullOrEmptyCollection] public required List<string> AnimationNames { get; init; }

    /// <summary>The only house of its kind where he is at home.</summary>
    [MetaRestorationObjectName] public required string BlockingRestorationObjectName { get; init; }

    [MetaRestorationObjectStepName] public required string BlockingRestorationObjectStepName { get; init; }

    protected override void Begin()
    {
        Animation.Player.PlayRound(AnimationNames);
        UpdateRoot();
        if (!Root.Active && IsHome) Listen(Town.MetaRestorationUnlockAnimation.OnRestorationUnlockAnimationFinished, _ => UpdateRoot());
    }

    private bool IsHome => State.Id == BlockingRestorationObjectName;

    private void UpdateRoot() => Root.Active = IsHome
        && Town.MetaController.IsRestorationObjectStepUnlocked(State.Id, BlockingRestorationObjectStepName)
        && Town.MetaController.IsRestorationObjectStepUnlockShown(State.Id, BlockingRestorationObjectStepName);
}
