using System.Numerics;

namespace Tillory.Events.Map;

/// <summary>A speech bubble with two pictures. It goes by itself.</summary>
public sealed class BubbleView : GameComponent
{
    private const float AppearTime = .75f, StayTime = .75f, FadeTime = 1;

    private Motion? _fade;

    public required Image LeftImage { get; init; }
    public required Image RightImage { get; init; }
    public required List<Sprite> LeftSprites { get; init; }
    public required List<Sprite> RightSprites { get; init; }
    public required CanvasGroup CanvasGroup { get; init; }
    public required Canvas Canvas { get; init; }

    public void Show(bool isOnLeft, int orderInLayer)
    {
        Node.Active = true;
        Canvas.Order = orderInLayer;
        Node.LocalScale = new Vector2(isOnLeft ? -1 : 1, 1);
        // What is written in it is not mirrored.
        LeftImage.Node.LocalScale = RightImage.Node.LocalScale = Node.LocalScale;
        LeftImage.Sprite = LeftSprites[Chance.Looks.Next(LeftSprites.Count)];
        RightImage.Sprite = RightSprites[Chance.Looks.Next(RightSprites.Count)];
        CanvasGroup.Alpha = 0;
        _fade ??= CreateFade();
        _fade.Restart();
    }

    private Motion CreateFade() => Motion.Sequence(this).Kept()
        .Then(CanvasGroup.FadeTo(1, AppearTime)).Wait(StayTime).Then(CanvasGroup.FadeTo(0, FadeTime))
        .OnDone(() => Node.Active = false);
}
