/*
 * Holds a bone's turn, shift and scale as one value, so that two poses can be mixed part by part.
 */
using System.Numerics;

namespace Tillory.Engine;

/// <summary>How far a bone is from its setup pose.</summary>
internal record struct BonePose(float Turn, Vector2 Move, Vector2 Scale)
{
    public static readonly BonePose Rest = new(0, Vector2.Zero, Vector2.One);

    /// <summary>
    /// Turns the shorter way: from 3 to -3 radians the difference -6 becomes about 0.28, not nearly
    /// a full circle back.
    /// </summary>
    public static BonePose Blend(BonePose from, BonePose to, float share) => new(
        from.Turn + MathF.IEEERemainder(to.Turn - from.Turn, MathF.Tau) * share,
        Vector2.Lerp(from.Move, to.Move, share),
        Vector2.Lerp(from.Scale, to.Scale, share));
}
