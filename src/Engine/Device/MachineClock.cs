using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tillory.Engine;

/// <summary>Seconds that nobody can set, and that go on while the machine sleeps. A stopwatch stands still then, everywhere but on Windows.</summary>
internal static partial class MachineClock
{
    // Each system has a number of its own for the clock that never stands still.
    private const int LinuxClock = 7, MacClock = 6;

    public static double Seconds
    {
        get
        {
            int clock = OperatingSystem.IsLinux() ? LinuxClock : OperatingSystem.IsMacOS() ? MacClock : -1;
            return clock >= 0 && GetTime(clock, out Moment now) == 0
                ? now.Seconds + now.Nanoseconds * 1e-9
                : Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;
        }
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out Moment now);

    private readonly record struct Moment(nint Seconds, nint Nanoseconds);
}
