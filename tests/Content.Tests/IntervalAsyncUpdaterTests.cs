/*
 * Checks IntervalAsyncUpdater by stepping game time and reading a shared run counter after each
 * step. Start begins the schedule; it ends through Stop or an exception in the callback, which is
 * logged.
 */
using QN.Utils.AsyncUpdater;

namespace Tillory.Tests;

public sealed class IntervalAsyncUpdaterTests : WorldTest
{
    private int _runs;

    [Fact]
    public void It_runs_at_its_interval_of_game_time_and_only_once_at_a_time()
    {
        var updater = new IntervalAsyncUpdater(() => _runs++, interval: 1, startDelay: 2);
        updater.Start();
        // Must not begin a second schedule, which would double the counts.
        updater.Start();
        // The clock reads 1.9, 2.1, 3.0 and 3.2 seconds here.
        Assert.Equal([0, 1, 1, 2], RunsAfterEach(1.9f, 0.2f, 0.9f, 0.2f));
        Time.Scale = 0;
        Assert.Equal([2], RunsAfterEach(5));
        Time.Scale = 1;
        updater.Stop();
        Assert.Equal([2], RunsAfterEach(5));
    }

    [Fact]
    public void Without_a_delay_it_runs_at_once_and_a_failure_ends_it_until_it_is_started_again()
    {
        var updater = new IntervalAsyncUpdater(() => throw new FormatException($"run {++_runs}"), interval: 1);
        updater.Start();
        Assert.Equal(1, _runs);
        Assert.Equal([1], RunsAfterEach(5));
        updater.Start();
        Assert.Equal([2], RunsAfterEach(5));
        Assert.Equal(["run 1", "run 2"], Log.Exceptions.Select(error => error.Message));
    }

    [Fact]
    public void An_interval_without_end_runs_once()
    {
        // Far more seconds than a TimeSpan can hold, so converting the interval must not fail.
        new IntervalAsyncUpdater(() => _runs++, interval: 1e30f).Start();
        Assert.Equal([1, 1], RunsAfterEach(1, 1e20f));
    }

    private int[] RunsAfterEach(params float[] steps) => [.. steps.Select(seconds =>
    {
        Step(seconds);
        return _runs;
    })];
}
