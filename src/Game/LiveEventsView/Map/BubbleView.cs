/*
 * Plays one speech bubble from fading in to vanishing. BubblesPool places the node and calls Show,
 * which picks the pictures and starts the fade. The end of the fade switches the node off, and
 * that is how the pool knows the bubble is free again.
 */
using System.Numerics;

namespace Tillory.Events.Map;

/// <summary>A speech bubble with two pictures. It goes by itself.</summary>
public sealed class BubbleView : GameComponent
{
    private const float AppearTime = .75f, StayTime = .75f, FadeTime = 1;

    private Motion? _fade;

    public required SpriteSetup WaitSpriteSetup { get; init; }
    public required SpriteSetup HappySpriteSetup { get; init; }
    public required SpriteSetup SadSpriteSetup { get; init; }
    public required Image BubbleImage { get; init; }
    public required Image LeftImage { get; init; }
    public required Image RightImage { get; init; }
    public required CanvasGroup CanvasGroup { get; init; }
    public required Canvas Canvas { get; init; }

    /// <param name="originOnLeft">The bubble lies to the left of whoever speaks.</param>
    public void Show(BubbleType type, bool originOnLeft, int orderInLayer)
    {
        Node.Active = true;
        Canvas.Order = orderInLayer;
        // With the origin on the left, bubble and pictures both get -1 across, and -1 times -1 is
        // 1.
        Node.LocalScale = new Vector2(originOnLeft ? -1 : 1, 1);
        // What is written in it is not mirrored.
        LeftImage.Node.LocalScale = RightImage.Node.LocalScale = Node.LocalScale;
        SpriteSetup look = type switch
        {
            BubbleType.Sad => SadSpriteSetup,
            BubbleType.Happy => HappySpriteSetup,
            _ => WaitSpriteSetup,
        };
        BubbleImage.Sprite = look.Bubble;
        // Neither list may be empty, as even index 0 would fail then.
        LeftImage.Sprite = look.LeftSpriteVariants[Chance.Looks.Next(look.LeftSpriteVariants.Count)];
        RightImage.Sprite = look.RightSpriteVariants[Chance.Looks.Next(look.RightSpriteVariants.Count)];
        CanvasGroup.Alpha = 0;
        // Built at the first showing and kept, so that later ones replay it: .75 seconds in, .75
        // at rest and 1 out, 2.5 in all.
        _fade ??= CreateFade();
        _fade.Restart();
    }

    private Motion CreateFade() => Motion.Sequence(this).Kept()
        .Then(CanvasGroup.FadeTo(1, AppearTime)).Wait(StayTime).Then(CanvasGroup.FadeTo(0, FadeTime))
        .OnDone(() => Node.Active = false);

    /// <summary>One picture of each kind is taken by chance.</summary>
    public sealed record SpriteSetup(Sprite Bubble, List<Sprite> LeftSpriteVariants, List<Sprite> RightSpriteVariants);
}
