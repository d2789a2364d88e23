using System.Numerics;

namespace Tillory.Ui;

/// <summary>A curve for things that fly. It goes from the first of its points to the fourth, and leans towards the two between.</summary>
public sealed class BezierCurvePath : GameComponent
{
    [Count(4, -1, true)] public List<BezierCurvePathPoint> CurvePoints { get; init; } = [];

    /// <param name="share">From 0 at the beginning to 1 at the end.</param>
    public Vector2 PointAt(float share) => PointAt(CurvePoints.ConvertAll(static point => point.Position), share);

    /// <summary>Flies along the curve as it is when the flight begins.</summary>
    public Motion MoveTween(Node target, float duration)
    {
        List<Vector2> points = CurvePoints.ConvertAll(static point => point.Position);
        return Motion.To(target, static () => 0, share => target.Position = new Vector3(PointAt(points, share), 0), 1, duration);
    }

    private static Vector2 PointAt(List<Vector2> points, float share)
    {
        float left = 1 - share;
        return left * left * left * points[0] + 3 * share * left * left * points[1] + 3 * share * share * left * points[2] + share * share * share * points[3];
    }
}
