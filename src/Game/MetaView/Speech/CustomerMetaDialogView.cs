using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>The bubble of somebody whose wish, load or coins hang in the same place. That makes room for what is said.</summary>
public sealed class CustomerMetaDialogView : BaseMetaDialogView
{
    [NotNull(checkTemplate: false)] public required Node CustomerBubbleTransform { get; init; }

    /// <summary>Seconds.</summary>
    public float BubbleScaleAnimationDuration { get; init; } = .1f;

    public override void ForceHide()
    {
        base.ForceHide();
        CustomerBubbleTransform.LocalScale = Vector2.One;
    }

    protected override Motion CreateShowAnimation(float seconds) => Motion.Sequence(this)
        .Then(CustomerBubbleTransform.ScaleTo(0, BubbleScaleAnimationDuration))
        .Then(base.CreateShowAnimation(seconds))
        .Then(CustomerBubbleTransform.ScaleTo(1, BubbleScaleAnimationDuration));
}
