namespace QN.Utils;

public static class FloatExtensions
{
    /// <summary>Whether two numbers differ by no more than their rounding.</summary>
    public static bool IsAbout(this float a, float b) =>
        a.Equals(b) || Math.Abs(a - b) < Math.Max(1e-6f * Math.Max(Math.Abs(a), Math.Abs(b)), 8 * float.Epsilon);
}
