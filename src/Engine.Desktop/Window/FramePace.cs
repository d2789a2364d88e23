using System.Diagnostics;

namespace Tillory.Engine.Desktop;

/// <summary>
/// About 60 frames a second: quicker screens show each frame twice or more often. The pace is also kept by ourselves, for the screen does not
/// hold back a window that is hidden, nor do all drivers.
/// </summary>
internal sealed class FramePace
{
    private const int Wanted = 60;

    // A little less than a frame, so as not to fight the screen.
    private readonly TimeSpan _shortest;
    private long _last;

    public FramePace()
    {
        int refresh = Math.Max(Wanted, NativeWindow.RefreshRate);
        int times = (refresh + 2) / Wanted;
        NativeWindow.ShowEachFrame(times);
        _shortest = TimeSpan.FromSeconds(.9 * times / refresh);
    }

    public void Wait()
    {
        TimeSpan left = _shortest - Stopwatch.GetElapsedTime(_last);
        if (left > TimeSpan.Zero) Thread.Sleep(left);
        _last = Stopwatch.GetTimestamp();
    }
}
