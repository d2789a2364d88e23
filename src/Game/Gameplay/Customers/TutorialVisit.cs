namespace Tillory.Behaviour.Gameplay;

/// <summary>How a customer comes whom a lesson wants.</summary>
/// <param name="IsHereAlready">The customer does not walk in.</param>
/// <param name="GonePatience">The share of their patience that is gone when they begin to wait.</param>
public sealed record TutorialVisit(bool IsHereAlready = false, float GonePatience = 0);
