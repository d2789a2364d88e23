using System.Diagnostics;

namespace Tillory.Engine.Desktop;

/// <summary>Keeps the game from running faster than the eye: the screen's own pace does not hold a window that is hidden, nor every driver.</summary>
internal sealed class FramePace
{
    // A little faster than 60 frames a second, so as not to fight a screen that sets the pace itself.
    private static readonly TimeSpan Shortest = TimeSpan.FromMilliseconds(15);

    private long _last;

    public void Wait()
    {
        TimeSpan left = Shortest - Stopwatch.GetElapsedTime(_last);
        if (left > TimeSpan.Zero) Thread.Sleep(left);
        _last = Stopwatch.GetTimestamp();
    }
}
