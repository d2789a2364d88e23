using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>A platform of the conveyor grows out of the belt at its beginning and goes back into it at its end, or as soon as nothing is on it.</summary>
public sealed class FoodConveyorPlatformView : BaseFarmComponent, IUpdate
{
    private const float GrowthPerSecond = 6;

    private FarmPauseManager _pauseManager = null!;
    private FoodConveyor _conveyor = null!;
    private float _size;

    public required FoodConveyorPlatform FoodConveyorPlatform { get; init; }
    public required Node Root { get; init; }

    private float WantedSize => FoodConveyorPlatform switch
    {
        { FoodName: "" or FoodConveyor.FakeFoodName } => 0,
        { CurStop: 0, IsMoving: true } => Math.Min(1, 3 * (1 - _conveyor.CurProgress)),
        { CurStop: 0 } => 0,
        { CurStop: 1, IsMoving: true } => Math.Min(1, 3 * _conveyor.CurProgress),
        _ => 1,
    };

    void IUpdate.Update()
    {
        if (!IsInit) return;
        float step = GrowthPerSecond * _pauseManager.CurDeltaTime, size = Math.Clamp(WantedSize, _size - step, _size + step);
        if (size != _size) Show(size);
    }

    protected override void InitInternal(Level level)
    {
        _pauseManager = level.PauseManager;
        _conveyor = Node.GetAbove<FoodConveyor>()!;
        Show(0);
    }

    private void Show(float size)
    {
        _size = size;
        Root.LocalScale = new Vector2(size);
    }
}
