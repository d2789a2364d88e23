using System.Numerics;

namespace Tillory.Ui;

/// <summary>How windows come and go. Seconds and units of the interface.</summary>
internal static class WindowMoves
{
    private const float ShowFadeTime = 0.255f, ShowMoveTime = 0.5f, ShowRotateTime = 0.5f, ShowOffset = 3000, ShowShakePosTime = 0.35f,
        ShowShakeScaleTime = 1.5f;
    private const float ShowScaleDown = 0.015f, ShakeForce = 200, ShowScaleUpTime = 0.6f, ShowElasticity = 1.2f;
    private const float HideFadeDelay = 0.1f, HideFadeTime = 0.19f, HideScaleUp = 1.2f, HideScaleUpTime = 0.05f, HideScaleDownTime = 0.255f,
        HideMoveFadeTime = 0.5f, HideOffset = 3000;
    private const int Vibrato = 5;

    /// <summary>From here on the window counts as shown, though it may still settle.</summary>
    public static float ShownAfter(StartAnimType type) => type switch
    {
        StartAnimType.NoAnim => 0,
        StartAnimType.ScaleUp => ShowFadeTime,
        StartAnimType.FromTop => ShowMoveTime / 2,
        _ => ShowMoveTime,
    };

    /// <summary>Puts the window where it begins, and answers its way from there.</summary>
    public static Motion Show(StartAnimType type, Node node, CanvasGroup? group) => type switch
    {
        StartAnimType.ScaleUp => Begin(node, group, 0, 0.5f, Vector2.Zero)
            .At(0, Fade(group, 1, ShowFadeTime))
            .At(0, node.ScaleTo(1, ShowScaleUpTime).Eased(Ease.Elastic(ShowElasticity))),
        StartAnimType.FromLeft => Slide(node, group, new Vector2(-1, 0)),
        StartAnimType.FromRight => Slide(node, group, new Vector2(1, 0)),
        StartAnimType.FromTop => Slide(node, group, new Vector2(0, 1)),
        StartAnimType.FromDown => Slide(node, group, new Vector2(0, -1)),
        StartAnimType.RotateScaleUp => Begin(node, group, 1, 1, Vector2.Zero).At(0, node.TurnBy(360, ShowRotateTime)),
        StartAnimType.EventStartShow => Begin(node, group, 0, 1, new Vector2(-ShowOffset, 0))
            .At(0, Fade(group, 1, ShowFadeTime))
            .At(0.05f, RectOf(node).MoveTo(Vector2.Zero, ShowMoveTime))
            .At(0.55f, RectOf(node).Shake(new Vector2(ShakeForce / 2, 0), 0.3f, Vibrato, 0, snapping: true))
            .At(0.6f, node.PunchScale(new Vector2(-0.03f, 0), ShowShakeScaleTime, Vibrato).Eased(Ease.InOutBounce)),
        _ => Begin(node, group, 1, 1, Vector2.Zero),
    };

    public static Motion Hide(EndAnimType type, Node node, CanvasGroup? group, float speed)
    {
        Motion moves = type switch
        {
            EndAnimType.ScaleDown => Motion.Sequence(node)
                .At(HideFadeDelay, Fade(group, 0, HideFadeTime))
                .At(0, node.ScaleTo(HideScaleUp, HideScaleUpTime))
                .At(HideScaleUpTime, node.ScaleTo(0, HideScaleDownTime)),
            EndAnimType.ToLeft => SlideAway(node, group, new Vector2(-1, 0)),
            EndAnimType.ToRight => SlideAway(node, group, new Vector2(1, 0)),
            EndAnimType.ToTop => SlideAway(node, group, new Vector2(0, 1)),
            EndAnimType.ToDown => SlideAway(node, group, new Vector2(0, -1)),
            _ => Motion.Sequence(node),
        };
        return moves.AtSpeed(speed);
    }

    private static Motion Slide(Node node, CanvasGroup? group, Vector2 from) => Begin(node, group, 0, 1, from * ShowOffset)
        .At(0, Fade(group, 1, ShowFadeTime))
        .At(0, RectOf(node).MoveTo(Vector2.Zero, ShowMoveTime))
        .At(ShowMoveTime, RectOf(node).Shake(from * -ShakeForce, ShowShakePosTime, Vibrato, 0, snapping: true))
        .At(ShowMoveTime + ShowShakePosTime, node.PunchScale(from * ShowScaleDown, ShowShakeScaleTime, Vibrato).Eased(Ease.InOutBounce));

    private static Motion SlideAway(Node node, CanvasGroup? group, Vector2 to)
    {
        node.LocalScale = Vector2.One;
        return Motion.Sequence(node).At(0, Fade(group, 0, HideMoveFadeTime)).At(0, RectOf(node).MoveTo(to * HideOffset, HideMoveFadeTime));
    }

    private static Motion Begin(Node node, CanvasGroup? group, float alpha, float scale, Vector2 place)
    {
        if (group != null) group.Alpha = alpha;
        node.LocalScale = new Vector2(scale);
        RectOf(node).AnchoredPosition = place;
        return Motion.Sequence(node);
    }

    private static Motion Fade(CanvasGroup? group, float alpha, float seconds) => group?.FadeTo(alpha, seconds) ?? Motion.Sequence();

    private static UiRect RectOf(Node node) => node.AddRect();
}
