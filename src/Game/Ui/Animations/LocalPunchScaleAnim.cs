using System.Numerics;

namespace Tillory.Ui;

/// <summary>Gives something a start, once or now and then. Played again while it runs, it just goes on.</summary>
public sealed class LocalPunchScaleAnim : BaseSimpleAnim
{
    private Motion? _motion;
    private Vector2? _initialScale;

    public required Node Target { get; init; }
    public bool Loop { get; init; }

    /// <summary>The share of its size by which it grows.</summary>
    public required float Strength { get; init; }

    public required float Duration { get; init; }

    /// <summary>How often a second it turns.</summary>
    public int Vibrato { get; init; } = 10;

    /// <summary>Seconds of rest before each start.</summary>
    public float Interval { get; init; }

    public Ease Ease { get; init; } = Ease.Linear;

    public override void PlayAnim()
    {
        base.PlayAnim();
        _initialScale ??= Target.LocalScale;
        if (_motion is { IsPlaying: true }) return;
        if (_motion is { IsActive: true }) _motion.Restart();
        else _motion = CreateMotion();
    }

    /// <summary>What was struck always gets its size back.</summary>
    public override void StopAnim(bool resetAnim = false) => base.StopAnim(true);

    public override void ResetAnim()
    {
        _motion?.Kill();
        if (_initialScale is { } scale) Target.LocalScale = scale;
    }

    protected override void OnDisabled() => ResetAnim();

    private Motion CreateMotion()
    {
        Motion motion = Motion.Sequence(this).Kept().Wait(Interval).Then(Target.PunchScale(new Vector2(Strength), Duration, Vibrato).Eased(Ease));
        return Loop ? motion.Looped() : motion;
    }
}
