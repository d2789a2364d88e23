namespace Tillory.Common.Dishes;

/// <summary>A food as one sees it: pictures laid over each other, or a figure that moves.</summary>
public sealed class FoodLevelSprite
{
    /// <summary>From back to front.</summary>
    public List<Sprite> Sprites { get; init; } = [];

    /// <summary>Shown in place of the pictures.</summary>
    public FoodLevelAnim? Anim { get; init; }

    public bool IsValid => Sprites.Count > 0 || Anim != null;
}
