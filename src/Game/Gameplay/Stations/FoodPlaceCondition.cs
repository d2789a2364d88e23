namespace Tillory.Behaviour.Gameplay;

/// <summary>Something certain lies at a place, or nothing does.</summary>
public sealed class FoodPlaceCondition : BaseClickCondition
{
    public required FoodPlace FoodPlace { get; init; }

    /// <summary>An empty place is good too.</summary>
    public bool CheckEmpty { get; init; }

    /// <summary>Empty for any.</summary>
    [FarmFoodName] public string FoodName { get; init; } = "";

    /// <summary><see cref="FoodStage.Unknown"/> for any.</summary>
    public FoodStage FoodStage { get; init; } = FoodStage.Unknown;

    public override bool Check() =>
        FoodPlace.CurFood is not { } dish ? CheckEmpty
        : (FoodName.Length == 0 || dish.BaseFoodName == FoodName) && (FoodStage == FoodStage.Unknown || dish.BaseFoodStage == FoodStage);
}
