namespace Tillory.Playtester;

/// <summary>The time of day in which a player lives.</summary>
public sealed class PlayerClock : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2030, 5, 6, 9, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => Now;
}
