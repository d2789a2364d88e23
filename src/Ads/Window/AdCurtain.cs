using System.Numerics;

namespace Quarnel.AdCommon;

/// <summary>A curtain of two halves. It hides the stage while there is nothing to see.</summary>
public sealed class AdCurtain : Component
{
    private Vector2 _left, _right;
    private Motion? _moving;

    public required UiRect Left { get; init; }
    public required UiRect Right { get; init; }

    /// <summary>Seconds.</summary>
    public float MoveTime { get; init; } = .7f;

    /// <summary>How far each half goes to its side.</summary>
    public float Way { get; init; } = 2600;

    public void CloseAtOnce()
    {
        _moving?.Kill();
        Left.AnchoredPosition = _left;
        Right.AnchoredPosition = _right;
    }

    public void Open() => Move(Way);

    public void Close() => Move(0);

    protected override void OnCreated() => (_left, _right) = (Left.AnchoredPosition, Right.AnchoredPosition);

    private void Move(float way)
    {
        _moving?.Kill();
        _moving = Motion.Sequence(this)
            .Then(Left.MoveTo(_left - new Vector2(way, 0), MoveTime))
            .With(Right.MoveTo(_right + new Vector2(way, 0), MoveTime))
            .On(MotionClock.Unscaled);
    }
}
