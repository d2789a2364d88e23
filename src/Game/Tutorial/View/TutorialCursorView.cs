using System.Numerics;

namespace Tillory.Tutorial;

/// <summary>
/// The hand that points at what stands where its object is, and shows how to tap it. It comes from the lower right, or from where there is room.
/// </summary>
public sealed class TutorialCursorView : GameComponent
{
    private const float IntervalTime = 2, DownTime = .14f, UpTime = .2f, PressedScale = .88f;

    private static readonly Vector2 Away = new(26, -30);

    /// <summary>Between the place and the sleeve, while it comes from below.</summary>
    private static readonly Rect Room = new(0, -300, 300, 300);

    private Motion? _taps;

    public required Node Hand { get; init; }

    /// <summary>What it covers, in world units.</summary>
    public Rect Area => Room.Transform(Node.World);

    /// <param name="place">In world units.</param>
    /// <param name="taps">How often it taps before it rests. With 0 it only points.</param>
    public void Show(Vector2 place, int taps)
    {
        Hide();
        Node.Active = true;
        MoveTo(place);
        if (taps == 0) return;
        Hand.LocalPosition = new Vector3(Away, 0);
        Motion line = Motion.Sequence(this);
        for (int i = 0; i < taps; i++)
            line = line.Then(Hand.MoveLocallyTo(Vector2.Zero, DownTime))
                .With(Hand.ScaleTo(PressedScale, DownTime))
                .Then(Hand.MoveLocallyTo(Away, UpTime))
                .With(Hand.ScaleTo(1, UpTime));
        _taps = line.Wait(IntervalTime).Looped();
    }

    public void MoveTo(Vector2 place)
    {
        Node.Position = new Vector3(place, Node.Position.Z);
        Node.LocalScale = Vector2.One;
        if (Camera.Main is { View: var view }) Node.LocalScale = new Vector2(Area.Right > view.Right ? -1 : 1, Area.Y < view.Y ? -1 : 1);
    }

    public void Hide()
    {
        _taps?.Kill();
        _taps = null;
        Hand.LocalPosition = Vector3.Zero;
        Hand.LocalScale = Vector2.One;
        Node.Active = false;
    }
}
