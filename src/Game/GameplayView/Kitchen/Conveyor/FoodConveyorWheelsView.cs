namespace Tillory.Behaviour.Gameplay;

/// <summary>The wheels turn while the conveyor moves.</summary>
public sealed class FoodConveyorWheelsView : BaseFarmComponent, IUpdate
{
    public required FoodConveyor FoodConveyor { get; init; }
    public List<Node> Wheels { get; init; } = [];

    /// <summary>From one stop to the next, in degrees.</summary>
    public float Turn { get; init; } = 360;

    void IUpdate.Update()
    {
        if (FoodConveyor.CurState != FoodConveyor.State.Moving) return;
        float angle = -Turn * Ease.InOutSine.At(FoodConveyor.CurProgress);
        foreach (Node wheel in Wheels) wheel.LocalRotation = angle;
    }

    protected override void InitInternal(Level level) { }
}
