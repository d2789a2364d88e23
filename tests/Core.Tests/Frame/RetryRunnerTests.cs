/*
 * Tests the runner that repeats an operation until its result is accepted or no tries are left.
 * Handle passes the operation a runner, through which it reports its result, at once or later. A
 * rejected result leads to another try after a pause, so the tests step the world to let pauses
 * pass. Reset abandons the current run, and ForceFinish ends it with a given result.
 */
namespace Tillory.Tests.Frame;

public sealed class RetryRunnerTests : WorldTest
{
    private readonly List<double> _starts = [];
    private readonly List<int> _results = [];
    private readonly RetryRunner<int> _runner;

    public RetryRunnerTests() => _runner = new RetryRunner<int>(EngineContext.Instance);

    [Fact]
    public void A_failing_operation_is_repeated_with_growing_pauses_and_its_last_result_delivered()
    {
        Start(acceptedFrom: 99);
        Step(frames: 400);

        // The pauses are about 1, 2.7, 7.4 and 20.1 seconds, each some 2.7 times the one before.
        // The tolerance is there because a try can start no earlier than the next frame. One start
        // and four retries make five, and just the fifth result is delivered.
        Assert.Equal([0, 1, 3.7, 11.1, 31.2], _starts.Select(start => Math.Round(start, 1)), (a, b) => Math.Abs(a - b) < 0.35);
        Assert.Equal([5], _results);
        Assert.True(_runner.IsFinished);
    }

    [Fact]
    public void A_good_result_ends_it()
    {
        Start(acceptedFrom: 2);
        Assert.False(_runner.IsFinished);
        Step(frames: 100);

        Assert.Equal([2], _results);
    }

    [Theory]
    [InlineData(true, new[] { 1 })]
    [InlineData(false, new int[0])]
    public void Without_tries_left_a_bad_result_is_delivered_only_if_wanted(bool deliver, int[] results)
    {
        Start(acceptedFrom: 99, deliver, retryCount: 0);

        // No step is needed: the result is delivered or dropped before Handle returns.
        Assert.Equal(results, _results);
    }

    [Fact]
    public void A_reset_cancels_the_next_try()
    {
        Start(acceptedFrom: 99);
        _runner.Reset();
        Step(frames: 100);

        Assert.Single(_starts);
        Assert.Empty(_results);
    }

    [Fact]
    public void An_abandoned_try_no_longer_counts()
    {
        var tries = new List<IRunner<int>>();
        _runner.Handle(tries.Add, result => result > 0, _results.Add);
        _runner.Reset();
        // This result would be accepted, but its run has been reset.
        tries[0].OnIterationFinished(1);
        _runner.Handle(tries.Add, result => result > 0, _results.Add);
        // A new run is active, yet the old runner must not affect it: 0 would cause a retry and 2
        // would be delivered. The count of two below shows that no retry followed.
        tries[0].OnIterationFinished(0);
        tries[0].OnIterationFinished(2);
        Step(frames: 30);
        Assert.Equal(2, tries.Count);

        tries[1].OnIterationFinished(3);
        Assert.Equal([3], _results);
    }

    [Fact]
    public void A_forced_end_delivers_what_there_is()
    {
        // The check rejects everything, so the 7 arrives because a forced end skips it.
        _runner.Handle(runner => runner.ForceFinish(7), _ => false, _results.Add);

        Assert.Equal([7], _results);
    }

    [Fact]
    public void The_wait_for_the_next_try_can_be_cut_short()
    {
        var tries = new List<IRunner<int>>();
        _runner.Handle(tries.Add, _ => false, _results.Add);
        tries[0].OnIterationFinished(1);
        // The try has already reported and the pause is running, so a second report changes
        // nothing. The forced end then delivers 3 and cancels the waiting try.
        tries[0].OnIterationFinished(2);
        tries[0].ForceFinish(3);
        Step(frames: 100);

        Assert.Single(tries);
        Assert.Equal([3], _results);
    }

    private void Start(int acceptedFrom, bool deliver = true, int retryCount = 4) => _runner.Handle(
        runner =>
        {
            _starts.Add(Engine.Time.Now);
            // Reports the number of starts so far, so result n belongs to try n and acceptedFrom
            // names the first try that succeeds.
            runner.OnIterationFinished(_starts.Count);
        },
        result => result >= acceptedFrom,
        _results.Add,
        deliver,
        retryCount);
}
