using System.Numerics;

namespace Tillory.Ui;

/// <summary>Flights along a curve, one after the other. Whatever flies has no depth.</summary>
public sealed class BezierMoveAnim
{
    private const string AlreadyStarted = "Anim is already started";

    private readonly Vector2 _start;
    private readonly Func<float, Vector2> _pointAt;
    private Motion? _flight;

    public BezierMoveAnim(Vector2 start, Vector2 middle, Vector2 end)
    {
        _start = start;
        _pointAt = share => BezierHelper.BezierInterpolation(start, middle, end, share);
    }

    /// <summary>Along the path as it is now.</summary>
    public BezierMoveAnim(BezierCurvePath path)
    {
        Vector2[] points = [.. path.CurvePoints.Select(static point => point.Position)];
        _start = points[0];
        _pointAt = share => BezierHelper.BezierInterpolation(points[0], points[1], points[2], points[3], share);
    }

    /// <summary>A piece for sequences. Null while another flight is on its way.</summary>
    /// <param name="shouldSkipStartPos">The target stays where it is until it takes off.</param>
    public Motion? MoveTween(Node target, float duration, Ease ease, bool shouldSkipStartPos = false)
    {
        if (_flight is { IsActive: true })
        {
            Log.TraceError(FarmLogTag.Utils, target, AlreadyStarted);
            return null;
        }
        if (!shouldSkipStartPos) Place(target, _start);
        return _flight = Motion.Drive(target, duration, share => Place(target, _pointAt(share))).Eased(ease);
    }

    /// <summary>A flight at an even pace.</summary>
    /// <returns>Resolves when the target has arrived. Rejected while another flight is on its way.</returns>
    public Promise MovePromise(Node target, float duration, bool shouldSkipStartPos = false) =>
        MoveTween(target, duration, Ease.Linear, shouldSkipStartPos) is { } flight
            ? flight.WhenOver().Then(static _ => { })
            : Promise.Rejected(new InvalidOperationException(AlreadyStarted));

    private static void Place(Node target, Vector2 point) => target.Position = new Vector3(point, 0);
}
