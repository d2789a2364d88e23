namespace Tillory.Core.Controller;

/// <summary>Two farms of which one stays, and the other is kept aside.</summary>
/// <param name="Here">The one that is played now.</param>
/// <param name="Keep">Takes the player's answer: true for the one that is played now.</param>
public sealed record FarmChoice(FarmGlance Here, FarmGlance Other, Action<bool> Keep);
