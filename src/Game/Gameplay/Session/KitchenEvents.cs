namespace Tillory.Events;

// What concerns all of the game is told by the events of a level. These tell who in the kitchen it was.

/// <param name="IsForceSpawned">A lesson has called this customer.</param>
public readonly record struct VisitorSpawned(Visitor Visitor, bool IsForceSpawned);

/// <summary>A customer has decided to go, content or not.</summary>
public readonly record struct VisitorLeaving(Visitor Visitor, bool Satisfied);

/// <summary>A customer is out of sight, and the seat is free.</summary>
public readonly record struct VisitorLeft(Visitor Visitor, bool Satisfied);

public readonly record struct FoodCookingCookingStageChanged(FoodCooking FoodCooking, CookingStage CookingStage);

/// <summary>The farmer has offered a dish to a machine, or has come with empty hands.</summary>
/// <param name="Success">It was taken.</param>
public readonly record struct CookingPlaceUsed(bool Success, Dish? Dish, FarmerHandType FarmerHandType);
