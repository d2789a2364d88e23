namespace Tillory.Behaviour.Gameplay;

/// <summary>Has any amount of one food.</summary>
public sealed class FoodEmitter : FoodEmitterProvider
{
    [FarmFoodName(FoodRole.Made)] public required string FoodName { get; init; }
    public FoodStage FoodStage { get; init; } = FoodStage.Ready;

    public override bool Use(Farmer farmer)
    {
        if (farmer.HandsFull) return farmer.FailTake();
        TellSuccess();
        return farmer.TryTakeDish(new Dish(FoodName, FoodStage));
    }
}
