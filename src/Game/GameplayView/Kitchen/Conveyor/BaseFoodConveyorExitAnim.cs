namespace Tillory.Behaviour.Gameplay;

/// <summary>Shows what becomes of a food that leaves the conveyor at its end.</summary>
public abstract class BaseFoodConveyorExitAnim : BaseFarmComponent
{
    private FoodConveyorPlatform? _exitingPlatform;

    public required FoodConveyor FoodConveyor { get; init; }

    protected sealed override void InitInternal(Level level)
    {
        FoodConveyor.Init(level);
        Listen(FoodConveyor.OnCurStateChanged, OnStateChanged);
        OnStateChanged(FoodConveyor.CurState);
    }

    /// <summary>A food begins to leave.</summary>
    protected virtual void PlayExitAnimOnStartMoving(FoodConveyorPlatform platform) { }

    /// <summary>It has left.</summary>
    protected virtual void PlayExitAnimOnIdle(FoodConveyorPlatform platform) { }

    /// <summary>The belt stands still, and nothing has left it.</summary>
    protected virtual void SkipExitAnim() { }

    private void OnStateChanged(FoodConveyor.State state)
    {
        if (state == FoodConveyor.State.Moving)
        {
            _exitingPlatform = FoodConveyor.GetExitingPlatform() is { FoodName: not ("" or FoodConveyor.FakeFoodName) } platform ? platform : null;
            if (_exitingPlatform != null) PlayExitAnimOnStartMoving(_exitingPlatform);
        }
        else if (_exitingPlatform != null) PlayExitAnimOnIdle(_exitingPlatform);
        else SkipExitAnim();
    }
}
