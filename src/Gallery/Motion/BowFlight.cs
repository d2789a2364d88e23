using System.Numerics;

namespace Tillory.Gallery;

/// <summary>Flies in a bow to a place and back, again and again.</summary>
public sealed class BowFlight : Component
{
    public Vector2 Middle { get; set; }
    public Vector2 End { get; set; }
    public float Seconds { get; set; } = 1.2f;

    protected override void OnStarted() => Node.MoveInBowTo(Middle, End, Seconds).Eased(Ease.InOutSine).BackAndForth();
}
