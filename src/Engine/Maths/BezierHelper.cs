using System.Numerics;

namespace Tillory.Engine;

/// <summary>Curves that begin at the first point, end at the last, and lean towards those between.</summary>
public static class BezierHelper
{
    /// <param name="share">From 0 at the beginning to 1 at the end. There is nothing beyond either.</param>
    public static Vector2 BezierInterpolation(Vector2 start, Vector2 middle, Vector2 end, float share)
    {
        share = Math.Clamp(share, 0, 1);
        float left = 1 - share;
        return left * left * start + 2 * share * left * middle + share * share * end;
    }

    /// <param name="share">From 0 at the beginning to 1 at the end. Beyond both the curve goes on.</param>
    public static Vector2 BezierInterpolation(Vector2 start, Vector2 second, Vector2 third, Vector2 end, float share)
    {
        float left = 1 - share;
        return left * left * left * start + 3 * share * left * left * second + 3 * share * share * left * third + share * share * share * end;
    }
}
