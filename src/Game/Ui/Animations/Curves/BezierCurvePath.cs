using System.Numerics;

namespace Tillory.Ui;

/// <summary>A curve for things that fly. It goes from the first of its points to the fourth, and leans towards the two between.</summary>
public sealed class BezierCurvePath : GameComponent
{
    [Count(4, -1, true)] public List<BezierCurvePathPoint> CurvePoints { get; init; } = [];

    /// <param name="share">From 0 at the beginning to 1 at the end.</param>
    public Vector2 PointAt(float share) =>
        BezierHelper.BezierInterpolation(CurvePoints[0].Position, CurvePoints[1].Position, CurvePoints[2].Position, CurvePoints[3].Position, share);
}
