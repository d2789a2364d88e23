using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>A place in the kitchen where somebody can walk or stand.</summary>
public sealed class FarmAStarCell : GameComponent
{
    /// <summary>Where one can go from here. The way back is the neighbour's own.</summary>
    public List<FarmAStarCell> Neighbours { get; init; } = [];

    public Vector2 Position => new(Node.Position.X, Node.Position.Y);
}
