namespace Tillory.Common.Dishes;

/// <summary>The pictures of a food or dish at one of its levels. One that is never raw, or cannot burn, has none of that.</summary>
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
