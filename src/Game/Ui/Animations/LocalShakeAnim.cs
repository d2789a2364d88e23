using System.Numerics;

namespace Tillory.Ui;

/// <summary>Shakes something until it is stopped: a pan on the stove, a box with a hen in it.</summary>
public sealed class LocalShakeAnim : BaseMotionAnim
{
    private Vector3? _origin;

    public required Node AnimRoot { get; init; }
    public required Vector2 Offset { get; init; }

    /// <summary>Seconds of a full swing.</summary>
    public required float Duration { get; init; }

    /// <summary>Swings to the other side too.</summary>
    public bool Symmetrical { get; init; } = true;

    /// <summary>Slows down at its turning points.</summary>
    public bool SineEasing { get; init; }

    /// <summary>Stands still while the level does.</summary>
    public bool GameplayPause { get; init; } = true;

    protected override bool StaysWhereItStops => true;

    protected override Motion Begin()
    {
        Vector3 origin = _origin!.Value, offset = new(Offset, 0);
        Motion shake = Motion.Sequence(this);
        if (Symmetrical)
        {
            shake.Then(Swing(origin + offset, Duration / 4, Ease.OutSine))
                .Then(Swing(origin - offset, Duration / 2, Ease.InOutSine))
                .Then(Swing(origin, Duration / 4, Ease.InSine));
        }
        else
        {
            shake.Then(Swing(origin + offset, Duration / 2, Ease.InOutSine)).Then(Swing(origin, Duration / 2, Ease.InOutSine));
        }
        if (!GameplayPause) return shake.Looped();
        _ = ManualTweenUpdater.Instance; // moves it where there is no level
        return shake.Looped().On(MotionClock.Manual);
    }

    protected override void Restore() => AnimRoot.LocalPosition = _origin ??= AnimRoot.LocalPosition;

    private Motion Swing(Vector3 end, float seconds, Ease sine) => AnimRoot.MoveLocallyTo(end, seconds).Eased(SineEasing ? sine : Ease.Linear);
}
