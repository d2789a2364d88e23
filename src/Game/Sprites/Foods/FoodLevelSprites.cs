namespace Tillory.Common.Dishes;

/// <summary>A food or dish at one of its levels, from raw to burnt. Null where it never gets.</summary>
public sealed class FoodLevelSprites : IChecked
{
    public FoodLevelSprite? Ready { get; init; }

    /// <summary>In a customer's bubble. As <see cref="Ready"/> unless said.</summary>
    public FoodLevelSprite? Order { get => field ?? Ready; init; }

    public FoodLevelSprite? Raw { get; init; }
    public FoodLevelSprite? Perished { get; init; }

    public void CheckDescription()
    {
        if (!new[] { Order, Raw, Ready, Perished }.Any(static look => look is { IsValid: true }))
            Log.TraceError(FarmLogTag.SpriteSetup, "FoodLevelSprites: no valid sprites");
    }
}
