using System.Globalization;

namespace Tillory.Engine.Tests.Device;

public class MachineClockTests
{
    /// <summary>
    /// A stopwatch fails only on a machine that has slept since its start. "unshare --time --boottime 9999 ./test Engine MachineClockTests" makes one of any other.
    /// </summary>
    [Fact]
    public void Its_seconds_are_those_since_the_machine_was_started()
    {
        if (!OperatingSystem.IsLinux()) return;
        double before = ReadUpTime(), now = MachineClock.Seconds;
        Assert.InRange(now, before, ReadUpTime() + .01);
    }

    private static double ReadUpTime() => double.Parse(File.ReadAllText("/proc/uptime").Split(' ')[0], CultureInfo.InvariantCulture);
}
