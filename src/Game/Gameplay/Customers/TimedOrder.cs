namespace Tillory.Behaviour.Gameplay;

/// <summary>A dish that somebody waits for.</summary>
/// <param name="Timer">The customer's patience, from 1 to 0.</param>
public readonly record struct TimedOrder(float Timer, string FoodName, Visitor Visitor);
