namespace Tillory.Behaviour.Gameplay;

/// <summary>What the farmer puts into a machine flies there from his hand.</summary>
public sealed class OnFoodAppliedToCookingPlaceAnim : BaseFarmComponent
{
    public required CookingPlace CookingPlace { get; init; }

    /// <summary>Shows any dish.</summary>
    public required Template Dish { get; init; }

    /// <summary>Where the machine takes it in.</summary>
    public required Node DestPos { get; init; }

    public float Duration { get; init; } = .3f;
    public float Height { get; init; } = 60;

    protected override void InitInternal(Level level) => Listen(CookingPlace.OnUsed, use =>
    {
        if (use is { Success: true, Dish: { } dish })
            FlyingDish.Throw(Dish, dish, FarmerView.HandOf(level.Farmer, use.FarmerHandType), DestPos, Height, Duration, level);
    });
}
