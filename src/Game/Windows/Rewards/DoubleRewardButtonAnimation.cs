namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>Belongs to a button that doubles a reward: it hops in with a seal that draws the eye now and then, and away once it was used.</summary>
public sealed class DoubleRewardButtonAnimation : GameComponent
{
    private const float HopTime = .3f;

    private Motion? _hop;

    public required FigureGraphic Seal { get; init; }
    [AnimationName(nameof(Seal))] public required string DoubleRewardInAnim { get; init; }
    [AnimationName(nameof(Seal))] public required string DoubleRewardIdleAnim { get; init; }
    [AnimationName(nameof(Seal))] public required string DoubleRewardOutAnim { get; init; }

    /// <param name="delay">Seconds.</param>
    public void PlayInAnim(float delay)
    {
        _hop?.Kill();
        Node.Active = true;
        Node.LocalScale = default;
        _hop = Motion.Sequence(this).Wait(delay).Then(Greet).Then(Node.ScaleTo(1, HopTime).Eased(Ease.OutBack));
    }

    public void PlayOutAnim()
    {
        _hop?.Kill();
        Seal.Player.Play(DoubleRewardOutAnim);
        _hop = Node.ScaleTo(0, HopTime).Eased(Ease.InBack).OwnedBy(this).OnDone(() => Node.Active = false);
    }

    private void Greet()
    {
        Seal.Player.Play(DoubleRewardInAnim);
        Seal.Player.Queue(DoubleRewardIdleAnim, loop: true);
    }
}
