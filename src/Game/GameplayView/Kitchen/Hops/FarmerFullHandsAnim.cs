namespace Tillory.Behaviour.Gameplay;

/// <summary>The farmer's trays hop one after the other when he has no hand free for what he should take.</summary>
public sealed class FarmerFullHandsAnim : BaseFarmComponent
{
    private const float Interval = .2f;

    private Motion? _motion;

    public required SimpleJumpAnim LeftTrayAnim { get; init; }
    public required SimpleJumpAnim RightTrayAnim { get; init; }
    public required RefusalSign Sign { get; init; }

    protected override void InitInternal(Level level) => Listen(level.Farmer.OnFailTakeItem, () =>
    {
        if (_motion is { IsPlaying: true } || !level.Farmer.HandsFull) return;
        _motion = Motion.Sequence(this).Then(LeftTrayAnim.TryPlayAnim).Wait(Interval).Then(RightTrayAnim.TryPlayAnim);
        Sign.Show();
    });
}
