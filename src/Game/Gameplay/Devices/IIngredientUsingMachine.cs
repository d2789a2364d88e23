namespace Tillory.Behaviour.Gameplay;

/// <summary>Makes something of what the farmer brings.</summary>
public interface IIngredientUsingMachine
{
    bool CanUse(Dish dish);

    /// <summary>What would come of it; nothing when it cannot be used.</summary>
    Dish? PredictUseResult(Dish dish);
}
