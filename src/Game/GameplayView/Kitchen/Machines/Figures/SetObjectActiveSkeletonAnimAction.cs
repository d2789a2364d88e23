namespace Tillory.Behaviour.Gameplay;

/// <summary>Shows or hides something beside the figure.</summary>
public sealed class SetObjectActiveSkeletonAnimAction : BaseSkeletonAnimAction
{
    public required Node Object { get; init; }
    public bool IsActive { get; init; }

    public override void Action() => Object.Active = IsActive;
}
