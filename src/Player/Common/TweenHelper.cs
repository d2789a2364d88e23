namespace Tillory.Utils;

/// <summary>Looks after the motions that a scene leaves behind.</summary>
public static class TweenHelper
{
    /// <summary>Ends every motion there is when one is still playing that should not be.</summary>
    /// <param name="ignoredPrefix">Those whose id begins with this may play on, if no other does.</param>
    public static void CheckSequences(string ignoredPrefix)
    {
        if (Motions.Playing.All(motion => ignoredPrefix.Length > 0 && motion.Id.StartsWith(ignoredPrefix, StringComparison.Ordinal))) return;
        Motions.KillAll();
        MemoryManager.Instance.TrySafeClearMemory(forced: false);
    }
}
