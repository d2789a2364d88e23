namespace Tillory.Engine;

/// <summary>All motions there are.</summary>
public static class Motions
{
    private static readonly List<Motion> Known = [];

    /// <summary>Those that can still move: playing, paused, or finished and kept. Parts of a sequence do not count.</summary>
    public static Motion[] All => [.. Known.Where(motion => motion.IsWhole && motion.IsActive)];

    public static Motion[] Playing => [.. All.Where(motion => motion.IsPlaying)];

    public static void KillAll()
    {
        foreach (Motion motion in All) motion.Kill();
    }

    /// <summary>Moves all motions of <see cref="MotionClock.Manual"/> on by seconds of their owner's own time.</summary>
    public static void AdvanceManual(float seconds)
    {
        for (int i = 0, count = Known.Count; i < count; i++)
            if (Known[i].Clock == MotionClock.Manual) Known[i].Advance(seconds);
    }

    internal static void Add(Motion motion) => Known.Add(motion);

    internal static void Run()
    {
        int kept = 0, count = Known.Count;
        for (int i = 0; i < count; i++)
        {
            Motion motion = Known[i];
            motion.StopIfAbandoned();
            if (motion.Clock != MotionClock.Manual) motion.Advance(motion.Clock == MotionClock.Game ? Time.Delta : Time.UnscaledDelta);
            if (motion.IsWhole && motion.IsActive) Known[kept++] = motion;
        }
        Known.RemoveRange(kept, count - kept);
    }

    internal static void Reset() => Known.Clear();
}
