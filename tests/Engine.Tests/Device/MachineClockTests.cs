using System.Globalization;

namespace Tillory.Engine.Tests.Device;

public class MachineClockTests
{
    /// <summary>
    /// A stopwatch fails only on a machine that has slept since its start. "unshare --time --boottime 9999 ./test Engine MachineClockTests" makes one of any other.
    /// </summary>
    [Fact]
    public void Its_seconds_count_from_the_start_of_the_machine_and_go_on_while_it_sleeps()
    {
        if (!OperatingSystem.IsLinux()) return;
        double sinceStart = double.Parse(File.ReadAllText("/proc/uptime").Split(' ')[0], CultureInfo.InvariantCulture);
        // The calendar's clock, which players can set, has counted for longer than any machine runs.
        Assert.InRange(MachineClock.Seconds, sinceStart, TimeSpan.FromDays(9999).TotalSeconds);
    }
}
