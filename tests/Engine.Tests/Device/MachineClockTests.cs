using System.Globalization;

namespace Tillory.Engine.Tests.Device;

public class MachineClockTests
{
    /// <summary>Fails only on a machine that has slept since its start. "unshare --time --boottime 9999 ./test Engine MachineClockTests" makes one of any other.</summary>
    [Fact]
    public void Its_seconds_go_on_while_the_machine_sleeps()
    {
        if (!OperatingSystem.IsLinux()) return;
        double sinceStart = double.Parse(File.ReadAllText("/proc/uptime").Split(' ')[0], CultureInfo.InvariantCulture);
        Assert.InRange(MachineClock.Seconds, sinceStart, double.MaxValue);
    }
}
