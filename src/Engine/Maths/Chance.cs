namespace Tillory.Engine;

/// <summary>A source of random numbers. The same seed gives the same numbers, and a saved state goes on where it was saved.</summary>
public sealed class Chance
{
    public Chance(ulong seed) => State = seed;

    /// <summary>The one all game code draws from. A test sets its state, or puts another in its place, and gets the same game each time.</summary>
    public static Chance Game { get; set; } = Fresh();

    /// <summary>For what only looks: particles and shakes. However many there are, the game stays the same.</summary>
    public static Chance Looks { get; set; } = Fresh();

    public ulong State { get; set; }

    public static Chance Fresh() => new((ulong)System.Random.Shared.NextInt64());

    /// <summary>Another source that begins by chance. However much is drawn from it, this one stays as it is.</summary>
    public Chance Fork() => new(Draw());

    /// <summary>A whole number from 0 to below <paramref name="end"/>.</summary>
    public int Next(int end) => Next(0, end);

    /// <summary>
    /// A whole number from <paramref name="first"/> to below <paramref name="end"/>; <paramref name="first"/> itself when there is none between them.
    /// </summary>
    public int Next(int first, int end)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(end, first);
        ulong count = (ulong)((long)end - first);
        return (int)(first + (long)((Draw() >> 32) * count >> 32));
    }

    /// <summary>From 0 to 1, both included.</summary>
    public float Share() => (Draw() >> 40) / (float)0xFFFFFF;

    /// <summary>Between two numbers, both included.</summary>
    public float Between(float a, float b) => a + (b - a) * Share();

    /// <summary>Puts a list into any of its orders, each as likely as the others.</summary>
    public void Shuffle<T>(IList<T> list)
    {
        for (int i = 0; i < list.Count; i++)
        {
            int other = Next(i, list.Count);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }

    private ulong Draw()
    {
        State += 0x9E3779B97F4A7C15;
        ulong bits = State;
        bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
        bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
        return bits ^ bits >> 31;
    }

    internal static void Reset()
    {
        Game = Fresh();
        Looks = Fresh();
    }
}
