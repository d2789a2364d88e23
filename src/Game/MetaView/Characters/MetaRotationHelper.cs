using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>
/// How somebody of the town leans who looks along a way: towards the player or away (x), clockwise from the top of the screen (y), and to the left or
/// right (z), in degrees. People of the town are flat, so all of it tells just which side of them is seen.
/// </summary>
public static class MetaRotationHelper
{
    private const float Sector = 45, Moment = 1e-5f;

    /// <summary>At the beginning of each sector, and at the end of the last.</summary>
    private static readonly float[] Forwards = [-30, -30, 0, 30, 30, 30, 0, -30, -30], Sideways = [0, -30, -30, -30, 0, 30, 30, 30, 0];

    public static Vector3 GetRotation(Vector2 origin, Vector2 target)
    {
        Vector2 way = target - origin;
        return GetRotation(way.Length() > Moment ? float.RadiansToDegrees(MathF.Atan2(way.X, way.Y)) : 0);
    }

    /// <param name="angle">Clockwise from the top.</param>
    public static Vector3 GetRotation(float angle)
    {
        angle -= MathF.Floor(angle / 360) * 360;
        int sector = Math.Min((int)(angle / Sector), Forwards.Length - 2);
        return new Vector3(Lean(Forwards), angle, Lean(Sideways));

        float Lean(float[] corners) => Lerp(corners[sector], corners[sector + 1], angle, sector * Sector);
    }

    /// <param name="angle">At <paramref name="edge"/> it is the first value, a sector later the second.</param>
    public static float Lerp(float a, float b, float angle, float edge) => float.Lerp(a, b, Math.Clamp((angle - edge) / Sector, 0, 1));

    /// <summary>The player sees their face.</summary>
    public static bool IsFront(Vector3 rotation) => rotation.X >= 0;

    /// <summary>They are drawn looking to the left.</summary>
    public static bool IsMirrored(Vector3 rotation) => rotation.Z < 0;
}
