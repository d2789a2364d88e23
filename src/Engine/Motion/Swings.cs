using System.Numerics;

namespace Tillory.Engine;

/// <summary>A way from rest through several turning points back to rest.</summary>
internal sealed class Swings(Vector2[] turns)
{
    /// <summary>Out and back are the least there can be.</summary>
    public static int Count(int vibrato, float seconds) => Math.Max(2, (int)(vibrato * seconds));

    public static Swings Punch(Vector2 strength, int count, float elasticity)
    {
        var turns = new Vector2[count + 1];
        for (int i = 1; i < count; i++)
            turns[i] = strength * Fading(i, count) * (i % 2 == 1 ? 1 : -Math.Clamp(elasticity, 0, 1));
        return new Swings(turns);
    }

    public static Swings Shake(Vector2 strength, int count, float randomness, bool fadeOut)
    {
        var turns = new Vector2[count + 1];
        for (int i = 1; i < count; i++)
        {
            float astray = Chance.Looks.Between(-randomness, randomness) * (MathF.PI / 180);
            Vector2 turn = Vector2.Transform(strength, Matrix3x2.CreateRotation(astray)) * (fadeOut ? Fading(i, count) : 1);
            turns[i] = i % 2 == 1 ? turn : -turn;
        }
        return new Swings(turns);
    }

    public Vector2 At(float share)
    {
        float place = Math.Clamp(share, 0, 1) * (turns.Length - 1);
        int from = Math.Min((int)place, turns.Length - 2);
        float way = place - from;
        // Struck hard: the first swing begins at full speed, all others leave their turning point slowly.
        float eased = from == 0 ? Ease.OutSine.At(way) : Ease.InOutSine.At(way);
        return Vector2.Lerp(turns[from], turns[from + 1], eased);
    }

    private static float Fading(int turn, int count) => 1 - (turn - 1) / (float)(count - 1);
}
