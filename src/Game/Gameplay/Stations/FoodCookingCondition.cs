namespace Tillory.Behaviour.Gameplay;

/// <summary>A machine is, or is not, at certain stages of its work.</summary>
public sealed class FoodCookingCondition : BaseClickCondition
{
    public required FoodCooking FoodCooking { get; init; }

    /// <summary>Empty for any.</summary>
    public List<CookingStage> WhitelistStages { get; init; } = [];

    public List<CookingStage> BlacklistStages { get; init; } = [];

    public override bool Check()
    {
        CookingStage stage = FoodCooking.CurCookingStage;
        return (WhitelistStages.Count == 0 || WhitelistStages.Contains(stage)) && !BlacklistStages.Contains(stage);
    }

    public override void CheckDescription()
    {
        if (WhitelistStages.Count == 0 && BlacklistStages.Count == 0) Log.TraceError(FarmLogTag.Behaviour, this, "FoodCookingCondition: wrong description");
    }
}
