/*
 * Moves the clock by hand to check that requests to free memory are refused for ten seconds after
 * a memory warning.
 */
namespace Tillory.Tests.Frame;

public sealed class MemoryManagerTests : WorldTest
{
    [Fact]
    public void Memory_is_freed_on_request_but_not_right_after_the_machine_ran_short()
    {
        double now = 11;
        Time.RealClock = () => now;
        var calls = new List<bool>();
        MemoryManager manager = MemoryManager.Instance;
        // Registered first, so the values in the list prove that its exception doesn't stop the
        // next callback.
        manager.RegisterForBeforeMemoryWarning(_ => throw new FormatException());
        manager.RegisterForBeforeMemoryWarning(calls.Add);
        Assert.True(manager.TrySafeClearMemory(false) && manager.TrySafeClearMemory(false));

        manager.OnMemoryWarning();
        now += 9;
        Assert.False(manager.TrySafeClearMemory(false));
        now += 1;
        Assert.True(manager.TrySafeClearMemory(false));
        // The flag is true for the warning alone. The refused request reaches no callback, which
        // leaves four calls and four exceptions.
        Assert.Equal([false, false, true, false], calls);
        Assert.Equal(4, Log.Exceptions.OfType<FormatException>().Count());
    }
}
