using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>A place at the conveyor where the farmer takes what stands there.</summary>
public sealed class FoodConveyorStop : BaseFarmerPOI
{
    private Vector2? _zoneOffset;

    [NotNull(checkTemplate: false)] public required FoodConveyor FoodConveyor { get; init; }

    /// <summary>Where the platform stands.</summary>
    public required Node StopPos { get; init; }

    /// <summary>What a tap hits. It travels with the food that comes here, so that the player gets what was tapped.</summary>
    public BoxCollider? TapZone { get; init; }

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

    public void MoveTapZone(Vector3 way)
    {
        if (TapZone == null) return;
        _zoneOffset ??= TapZone.Offset;
        Vector3 moved = Node.ToLocal(Node.Position + way);
        TapZone.Offset = _zoneOffset.Value + new Vector2(moved.X, moved.Y);
    }

    public override void OnPostFarmerVisit() => FoodConveyor.Release();

    protected override void OnClick() => FoodConveyor.Hold();

    protected override void OnDropped() => FoodConveyor.Release();
}
