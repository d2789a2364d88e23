namespace Tillory.Behaviour.Gameplay;

/// <summary>How fast things go in a level. 1 is as the level says, 2 twice as fast; 0 stands still.</summary>
public sealed record Pace
{
    /// <summary>How soon guests lose their patience.</summary>
    public float Patience { get; init; } = 1;

    public float Cooking { get; init; } = 1;

    /// <summary>What is done and not taken away.</summary>
    public float Burning { get; init; } = 1;

    /// <summary>How soon the next guest comes.</summary>
    public float NewGuests { get; init; } = 1;

    /// <summary>The clock of a level that ends with its time.</summary>
    public float LevelTime { get; init; } = 1;

    /// <summary>The farmer's way from station to station.</summary>
    public float Walking { get; init; } = 1;

    public static Pace operator *(Pace one, Pace other) => new()
    {
        Patience = one.Patience * other.Patience,
        Cooking = one.Cooking * other.Cooking,
        Burning = one.Burning * other.Burning,
        NewGuests = one.NewGuests * other.NewGuests,
        LevelTime = one.LevelTime * other.LevelTime,
        Walking = one.Walking * other.Walking,
    };
}
