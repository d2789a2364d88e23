/*
 * Sets the picture of one sprite view at each stage change and does nothing in between.
 */
namespace Tillory.Behaviour.Gameplay;

/// <summary>One picture for each stage of a machine's work. A stage without one shows nothing.</summary>
public sealed class SimpleFoodCookingView : BaseFoodCookingView
{
    public required SpriteView SpriteRenderer { get; init; }
    public Sprite? IdleSprite { get; init; }
    public Sprite? CookingSprite { get; init; }
    public Sprite? ReadySprite { get; init; }
    public Sprite? OvercookingSprite { get; init; }
    public Sprite? PerishedSprite { get; init; }

    /// <summary>
    /// The sprite is assigned even when it is null, which removes the picture before; one that
    /// should stay through two stages must be named for both.
    /// </summary>
    protected override void OnCookingStageChanged(CookingStage stage, bool isInit) => SpriteRenderer.Sprite = stage switch
    {
        CookingStage.Idle => IdleSprite,
        CookingStage.Cooking => CookingSprite,
        CookingStage.Ready => ReadySprite,
        CookingStage.Overcooking => OvercookingSprite,
        CookingStage.Perished => PerishedSprite,
        _ => null,
    };
}
