using System.Numerics;

namespace Quarnel.AdCommon;

/// <summary>A curtain of two halves. It hides the stage while there is nothing to see.</summary>
public sealed class AdCurtain : Component
{
    private Vector2 _left, _right;
    private Motion? _moving;

    public required Graphic Left { get; init; }
    public required Graphic Right { get; init; }

    /// <summary>Seconds.</summary>
    public float MoveTime { get; init; } = .7f;

    /// <summary>How far each half goes to its side.</summary>
    public float Way { get; init; } = 2600;

    public void CloseAtOnce()
    {
        _moving?.Kill();
        Left.Node.Rect!.AnchoredPosition = _left;
        Right.Node.Rect!.AnchoredPosition = _right;
    }

    public void Open() => Move(Way);

    public void Close() => Move(0);

    protected override void OnCreated() => (_left, _right) = (Left.Node.Rect!.AnchoredPosition, Right.Node.Rect!.AnchoredPosition);

    private void Move(float way)
    {
        _moving?.Kill();
        _moving = Motion.Sequence(this)
            .Then(Left.Node.Rect!.MoveTo(_left - new Vector2(way, 0), MoveTime))
            .With(Right.Node.Rect!.MoveTo(_right + new Vector2(way, 0), MoveTime))
            .On(MotionClock.Unscaled);
    }
}
