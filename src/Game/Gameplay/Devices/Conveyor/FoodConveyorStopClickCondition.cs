namespace Tillory.Behaviour.Gameplay;

/// <summary>A food that the player does not have yet cannot be taken.</summary>
public sealed class FoodConveyorStopClickCondition : BaseClickCondition
{
    public required FoodConveyorStop FoodConveyorStop { get; init; }

    public override bool Check() => FoodConveyorStop.CurPlatform.FoodName != FoodConveyor.FakeFoodName;
}
