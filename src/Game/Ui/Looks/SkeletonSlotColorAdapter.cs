/*
 * Copies a slot's colour in the late update to a single picture, a group or both, and remembers it
 * so that only a change is written.
 */
namespace Tillory.Ui;

/// <summary>Gives pictures the colour that a part of a figure has at the moment.</summary>
public sealed class SkeletonSlotColorAdapter : GameComponent, ILateUpdate
{
    private Color? _shown;

    public required IFigure SkeletonAnimation { get; init; }
    [SlotName(nameof(SkeletonAnimation))] public required string SkeletonSlotName { get; init; }
    public SpriteView? SpriteRenderer { get; init; }
    public SpriteRendererGroupColorController? SpriteRendererGroupColorController { get; init; }

    void ILateUpdate.LateUpdate()
    {
        // No slot, no colour: the pictures keep theirs. The first colour found always differs from
        // the null in _shown.
        if (SkeletonAnimation.Player.Slot(SkeletonSlotName)?.Color is not { } color || color == _shown) return;
        _shown = color;
        if (SpriteRenderer is { } sprite) sprite.Color = color;
        if (SpriteRendererGroupColorController is { } group) group.Color = color;
    }
}
