/*
 * Holds one gift of a reward through its whole showing. Init fills it unseen, PlayShowAnim lets it
 * swell into view, Hide fades it out, and Deinit empties it for the next reward. The type, picture
 * and amount stay readable in between, so that whoever lets the gift fly away knows what to send
 * and from where.
 */
using System.Numerics;

namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>One gift: its picture before a light, and how much there is of it.</summary>
public sealed class GiftAnimationSlot : GameComponent
{
    private const float HideAnimDuration = .3f, ShowAnimDuration = .75f, JumpScaleEndValue = 1.2f, JumpShare = .75f;

    /// <summary>
    /// The latest motion, whether showing or hiding, so that Deinit can stop either.
    /// </summary>
    private Motion? _show;

    public required Node IconTransform { get; init; }

    public required Image ItemIcon { get; init; }
    public required Label ValueText { get; init; }
    public required CanvasGroup CanvasGroup { get; init; }

    /// <summary>The light behind the picture.</summary>
    public required FigureGraphic SkeletonView { get; init; }

    [AnimationName(nameof(SkeletonView))] public required string BackInAnim { get; init; }
    [AnimationName(nameof(SkeletonView))] public required string BackIdleAnim { get; init; }
    [AnimationName(nameof(SkeletonView))] public required string BackOutAlphaAnim { get; init; }

    public RewardSlotType SlotType { get; private set; } = RewardSlotType.Unknown;
    public Sprite? SlotIcon { get; private set; }
    public int SlotAmount { get; private set; }

    /// <summary>The player has seen it.</summary>
    public bool IsShown { get; private set; }

    /// <summary>Where it is in the world.</summary>
    public Vector2 Position => new(IconTransform.Position.X, IconTransform.Position.Y);

    /// <summary>Takes its place, where it stays unseen until <see cref="PlayShowAnim"/>.</summary>
    public void Init(RewardSlotType slotType, Sprite? itemIcon, string valueText, int amount)
    {
        SlotType = slotType;
        SlotIcon = itemIcon;
        SlotAmount = amount;
        IsShown = false;
        ItemIcon.Sprite = itemIcon;
        ValueText.Text = valueText;
        // Unseen through alpha and scale while the node itself is active, so the slot already
        // counts in its line.
        CanvasGroup.Alpha = 0;
        IconTransform.LocalScale = Vector2.Zero;
        SkeletonView.Node.Active = false;
        Node.Active = true;
    }

    public void Deinit()
    {
        // A motion still running would otherwise go on changing a slot that is used again.
        _show?.Kill();
        SlotType = RewardSlotType.Unknown;
        SlotIcon = null;
        SlotAmount = 0;
        IsShown = false;
        Node.Active = false;
    }

    /// <summary>Swells a little beyond its size.</summary>
    public void PlayShowAnim()
    {
        // Set as the animation starts, not when it ends, so a gift still swelling can already fly
        // away.
        IsShown = true;
        SkeletonView.Node.Active = true;
        SkeletonView.Player.Play(BackInAnim);
        SkeletonView.Player.Queue(BackIdleAnim, loop: true);
        // Of .75 seconds, three quarters (.5625) go into growing to 1.2 and the rest (.1875) into
        // settling at 1. The fade starts with the growth and takes .1875 seconds.
        _show = Motion.Sequence(this)
            .Then(IconTransform.ScaleTo(JumpScaleEndValue, ShowAnimDuration * JumpShare))
            .Then(IconTransform.ScaleTo(1, ShowAnimDuration * (1 - JumpShare)))
            .At(0, CanvasGroup.FadeTo(1, ShowAnimDuration * (1 - JumpShare)))
            .Eased(Ease.InCubic);
    }

    public void Hide()
    {
        // Ends the showing first, so that its fade to 1 does not work against the fade to 0. The
        // node stays active until Deinit.
        _show?.Complete();
        SkeletonView.Player.Play(BackOutAlphaAnim);
        _show = CanvasGroup.FadeTo(0, HideAnimDuration);
    }
}
