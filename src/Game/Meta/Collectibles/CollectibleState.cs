namespace Tillory.Core.Controller.State;

/// <summary>What the player has of a building material.</summary>
public sealed class CollectibleState : XmlNodeSerializable<CollectibleState>
{
    [Loaded("name")] public CollectibleType CollectibleType { get; init; }
    [Saved("amount")] public int Amount { get; set; }

    /// <summary>What every player begins with was given.</summary>
    [Saved("initial_given")] public bool InitialGiven { get; set; }
}
