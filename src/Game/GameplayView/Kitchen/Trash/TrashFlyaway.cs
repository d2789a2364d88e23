/*
 * Sends one reusable figure from a hand to an end place, by a bow, a straight line or a corner.
 * FlyAway shows and dresses the figure, lets Fly choose the path and calls onDone at the end;
 * Clear then hides it, and IsActive tells whether it is in use.
 */
using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Something that does not want to be thrown away. It waits out of sight for its next flight.</summary>
public sealed class TrashFlyaway : GameComponent
{
    private Motion? _flight;

    public required FigureView Animation { get; init; }
    public bool IsActive => Node.Active;

    /// <summary>Flies from the farmer's hand.</summary>
    public void FlyAway(TrashFlyawayAnim.FlyawayAnim anim, Node hand, Node end, Action onDone)
    {
        // A call during a flight changes nothing, and its onDone is not called.
        if (_flight is { IsActive: true })
        {
            Log.TraceError(FarmLogTag.Behaviour, this, "Can't flyaway, already flyaway-ing");
            return;
        }
        Node.Active = true;
        Node.Position = hand.Position + new Vector3(anim.DishOffset, 0);
        Node.LocalScale = hand.WorldScale * anim.Scale;
        if (anim.Animation != null) Animation.Figure = anim.Animation;
        FigurePlayer player = Animation.Player;
        player.Skin = anim.Skin;
        player.Clear();
        if (anim.TransitionAnimationName.Length > 0) player.Play(anim.TransitionAnimationName);
        // Queued, so that it follows the transition animation if there is one and loops for the
        // rest of the flight.
        player.Queue(anim.FlyawayAnimationName, loop: true);
        _flight = Fly(anim, end.Position).OwnedBy(this).OnDone(onDone);
    }

    /// <summary>Out of sight, ready for the next one.</summary>
    public void Clear()
    {
        // Clear also works before any flight, when there is no motion to kill.
        _flight?.Kill();
        Animation.Player.Clear();
        Node.Active = false;
    }

    private Motion Fly(TrashFlyawayAnim.FlyawayAnim anim, Vector3 end)
    {
        // Relies on FlyAway having already put the node at the hand.
        Vector2 start = Flat(Node.Position), goal = Flat(end);
        if (anim.UseBezier)
        {
            Vector2 bow = anim.MiddleFlyawayPos is { } top ? Flat(top.Position) : new Vector2(goal.X, start.Y);
            return Node.MoveInBowTo(bow, goal, anim.FlyawayDuration).Eased(Ease.InSine);
        }
        if (anim.MiddleFlyawayPos is not { } corner) return Node.MoveTo(goal, anim.FlyawayDuration);
        Vector2 middle = Flat(corner.Position);
        float first = Vector2.Distance(start, middle), whole = first + Vector2.Distance(middle, goal);
        // Time is split by length to keep the speed even: legs of 30 and 10 give 0.75, so 2
        // seconds become 1.5 and 0.5. If all three places coincide, 0 avoids dividing by zero.
        float share = whole > 0 ? first / whole : 0;
        return Node.MoveTo(middle, anim.FlyawayDuration * share).Then(Node.MoveTo(goal, anim.FlyawayDuration * (1 - share)));
    }

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);
}
