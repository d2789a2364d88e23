using System.Numerics;

namespace Quarnel.AdCommon;

/// <summary>Brings a popup in from below the window, and takes it back there.</summary>
public sealed class DefaultPopupAnimation : Component
{
    private Vector2 _shownPosition;
    private Motion? _moving;

    /// <summary>Seconds.</summary>
    public float MoveTime { get; init; } = .25f;

    /// <summary>How far below its place the popup waits. Above it when this is less than 0.</summary>
    public float Offset { get; init; } = 3000;

    private Vector2 HiddenPosition => _shownPosition - new Vector2(0, Offset);

    public void Show() => Move(HiddenPosition, _shownPosition);

    public void Hide(Action onAfterHide) => Move(_shownPosition, HiddenPosition).OnDone(onAfterHide);

    protected override void OnCreated() => _shownPosition = Node.AddRect().AnchoredPosition;

    private Motion Move(Vector2 from, Vector2 to)
    {
        _moving?.Kill();
        Node.Rect!.AnchoredPosition = from;
        return _moving = Node.Rect.MoveTo(to, MoveTime).On(MotionClock.Unscaled);
    }
}
