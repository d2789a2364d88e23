namespace Tillory.Events.Map;

/// <summary>A car as it comes towards the player, and as it drives away. Both look to the left.</summary>
public sealed record TruckSpriteSetup(Sprite Front, Sprite Back);
