namespace Tillory.Behaviour.Gameplay;

/// <summary>A box at the end of the conveyor is busy each time something has fallen in.</summary>
public sealed class FoodConveyorBoxSkeletonAnim : BaseFoodConveyorExitAnim
{
    public required FigureView Animation { get; init; }
    [AnimationName(nameof(Animation))] public required string IdleAnimationName { get; init; }
    [AnimationName(nameof(Animation))] public required string WorkAnimationName { get; init; }

    protected override void PlayExitAnimOnIdle(FoodConveyorPlatform platform) => Animation.Player.Play(WorkAnimationName);

    protected override void SkipExitAnim() => Animation.Player.Play(IdleAnimationName, loop: true);
}
