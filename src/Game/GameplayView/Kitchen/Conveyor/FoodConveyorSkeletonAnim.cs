namespace Tillory.Behaviour.Gameplay;

/// <summary>The belt of the conveyor: one playing of its figure takes it from one stop to the next.</summary>
public sealed class FoodConveyorSkeletonAnim : BaseFarmComponent
{
    public required FoodConveyor FoodConveyor { get; init; }
    public required FigureView Animation { get; init; }
    [AnimationName(nameof(Animation))] public required string IdleAnimationName { get; init; }
    [AnimationName(nameof(Animation))] public required string MovingAnimationName { get; init; }

    protected override void InitInternal(Level level)
    {
        FoodConveyor.Init(level);
        Listen(FoodConveyor.OnCurStateChanged, Show);
        Show(FoodConveyor.CurState);
    }

    private void Show(FoodConveyor.State state)
    {
        if (state == FoodConveyor.State.Stationary)
        {
            Animation.Player.Play(IdleAnimationName, loop: true);
            return;
        }
        FigureEntry entry = Animation.Player.Play(MovingAnimationName);
        entry.TimeScale = entry.Duration / FoodConveyor.MovingTime;
    }
}
