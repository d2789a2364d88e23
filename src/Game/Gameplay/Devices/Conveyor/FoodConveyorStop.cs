namespace Tillory.Behaviour.Gameplay;

/// <summary>A place at the conveyor where the farmer takes what stands there.</summary>
public sealed class FoodConveyorStop : BaseFarmerPOI
{
    [NotNull(checkTemplate: false)] public required FoodConveyor FoodConveyor { get; init; }

    /// <summary>Where the platform stands.</summary>
    public required Node StopPos { get; init; }

    public FoodConveyorPlatform CurPlatform => FoodConveyor.GetPlatform(this);

    /// <summary>That the food is gone meanwhile is nobody's fault.</summary>
    public override bool Use(Farmer farmer)
    {
        FoodConveyorPlatform platform = CurPlatform;
        if (platform.FoodPlace.IsFree) return true;
        if (farmer.HandsFull) return farmer.FailTake();
        string food = platform.FoodName;
        farmer.TryTakeDish(platform.TakeDish());
        FoodConveyor.OnDishTaken(food);
        return true;
    }

    public override void OnPostFarmerVisit() => FoodConveyor.Release();

    protected override BaseFarmerPOI GetMeant(Touch touch) => FoodConveyor.GetMeantStop(this, Touch.ToWorld(touch.Start));

    protected override void OnClick() => FoodConveyor.Hold();

    protected override void OnDropped() => FoodConveyor.Release();
}
