using System.Numerics;

namespace Tillory.Common.Dishes;

/// <summary>A food that moves.</summary>
public sealed class FoodLevelAnim
{
    public required FigureData Animation { get; init; }
    [AnimationName(nameof(Animation))] public required string AnimationName { get; init; }
    [SkinName(nameof(Animation))] public required string Skin { get; init; }
    public Vector2 Offset { get; init; }
}
