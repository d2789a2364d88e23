/*
 * Flies a copy of a delivered machine's icon from its card along a curve, shrinking and fading it
 * on the way. UpgradesDeliveryWindow calls Init while it fills the cards, PlayFlyAnim once the
 * player has signed, and Deinit when it closes. The icon's sprite doubles as the mark of being in
 * use: Init sets it, Deinit clears it, and the window flies only those that have one.
 */
using System.Numerics;

namespace Tillory.Economy;

/// <summary>The picture of a machine that leaves its card and flies to where the next level begins.</summary>
public sealed class UpgradesDeliveryFlyAnim : GameComponent
{
    private const float FlyAnimMoveDuration = 1, FlyAnimDelayDuration = .01f, FlyAnimFadeOutDuration = .1f;
    private const float FlyAnimMoveScaleDuration = .3f, FlyAnimEndScaleDuration = .7f;
    private const int FlyAnimJumpVibrato = 5, FlyAnimJumpElasticity = 10;

    private UpgradesDeliveryWindowItem _deliveryItem = null!;

    public required Image Icon { get; init; }
    public Vector2 FlyAnimMovePunchScaleStrength { get; init; } = new(-.05f, .2f);
    public float FlyAnimEndScale { get; init; } = .5f;

    /// <summary>It has a machine to carry.</summary>
    public bool IsInit => Icon.Sprite != null;

    public void Init(UpgradesDeliveryWindowItem item)
    {
        _deliveryItem = item;
        Icon.Sprite = item.UpgradeIcon.Sprite;
        // Unseen until PlayFlyAnim, because the card still shows the same picture.
        Icon.Alpha = 0;
        // A finished flight leaves the node at FlyAnimEndScale.
        Node.LocalScale = Vector2.One;
        Node.AddRect().Size = item.UpgradeIcon.Node.AddRect().Size * item.Node.LocalScale;
        Node.Active = true;
    }

    public void Deinit()
    {
        Icon.Sprite = null;
        Node.Active = false;
    }

    /// <summary>From the card to where the path begins, and along it.</summary>
    /// <param name="index">How many take off before this one.</param>
    public Motion PlayFlyAnim(int index, BezierCurvePath path, float gatherDuration, Action<Node> onTakeOff)
    {
        Node.Position = _deliveryItem.UpgradeIcon.Node.Position;
        Icon.Alpha = 1;
        _deliveryItem.Hide();
        // With a gatherDuration of .2, index 2 waits another .02 s and takes off at about .22 s.
        return Motion.Sequence(Node)
            .Then(Node.MoveTo(path.CurvePoints[0].Position, gatherDuration).Eased(Ease.InQuad))
            .With(Node.PunchScale(FlyAnimMovePunchScaleStrength, gatherDuration, FlyAnimJumpVibrato, FlyAnimJumpElasticity))
            .Wait(index * FlyAnimDelayDuration)
            .Then(() => onTakeOff(Node))
            .Then(FlyAlong(path))
            .Then(Deinit);
    }

    /// <summary>
    /// Shrinking runs from .3 to 1 s and fading from .9 to 1 s, so both end with the move.
    /// </summary>
    private Motion FlyAlong(BezierCurvePath path) => Motion.Sequence()
        .Then(new BezierMoveAnim(path).MoveTween(Node, FlyAnimMoveDuration, Ease.OutQuad, shouldSkipStartPos: true)!)
        .At(FlyAnimMoveScaleDuration, Node.ScaleTo(FlyAnimEndScale, FlyAnimEndScaleDuration))
        .At(FlyAnimMoveDuration - FlyAnimFadeOutDuration, Icon.FadeTo(0, FlyAnimFadeOutDuration));
}
