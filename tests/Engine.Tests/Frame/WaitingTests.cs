/*
 * Checks the ways in which code waits for later frames: awaited tasks, cancellation, work on other
 * threads, and routines written as iterators. The tests start a wait, step the world by a number
 * of frames of a given length, and compare a log or the task's state. Steps must follow the start
 * in exactly the order shown, because the expected entries hold frame numbers.
 */
namespace Tillory.Engine.Tests.Frame;

public class WaitingTests : WorldTest
{
    private readonly List<string> _log = [];

    [Fact]
    public void Awaited_waits_end_in_the_frame_that_is_due_and_cost_no_memory()
    {
        // Runs up to its first await within this call, so "begun" is logged before a frame has
        // passed.
        Run().Forget();
        Assert.Equal(["begun"], _log);
        Step(1, 1);
        Assert.Equal(["begun", "next 1"], _log);
        // Frames 2 to 6 pass without game time, so the delay of 2 seconds begun in frame 1 only
        // ends after frames 7 and 8.
        Time.Scale = 0;
        Step(5, 1);
        Time.Scale = 1;
        Step(2, 1);
        Assert.Equal(["begun", "next 1", "delay 8"], _log);
        Step(3, 1);
        Assert.Equal("until 10", _log[3]);

        // The task is in its endless loop by now, so this measures 100 waits for the next frame
        // and nothing else.
        Assert.Equal(0, Allocated.By(() => Step(100, 1)));

        async Task Run()
        {
            _log.Add("begun");
            await Frames.Next();
            _log.Add($"next {Time.Frame}");
            await Frames.Delay(2);
            _log.Add($"delay {Time.Frame}");
            await Frames.Until(() => Time.Frame == 10);
            _log.Add($"until {Time.Frame}");
            while (true) await Frames.Next();
        }
    }

    [Fact]
    public void Cancelling_ends_a_wait_with_its_token_and_failures_of_forgotten_tasks_are_reported()
    {
        using var cancel = new CancellationTokenSource();
        Task waiting = Frames.Delay(100, cancel.Token).AsTask();
        cancel.Cancel();
        // Cancelling only marks the wait; the next step ends it.
        Assert.False(waiting.IsCompleted);
        Step();
        Assert.True(waiting.IsCanceled);

        Fail().Forget();
        Step();
        Assert.Equal(["lost"], TakeErrors());

        static async Task Fail()
        {
            await Frames.Next();
            throw new InvalidOperationException("lost");
        }
    }

    [Fact]
    public void Work_done_elsewhere_comes_back_to_the_games_thread()
    {
        int thread = Environment.CurrentManagedThreadId, found = 0;
        // The scope covers just the start of Run, up to its first await; the rest must come back
        // through Step, which this thread calls below. In found, 0 means not yet.
        using (MainThread.Enter()) Run().Forget();
        SpinWait.SpinUntil(() =>
        {
            Step();
            return found != 0;
        }, 10_000);
        Assert.Equal(thread, found);

        async Task Run()
        {
            await Task.Run(static () => { });
            found = Environment.CurrentManagedThreadId;
        }
    }

    [Fact]
    public void A_routine_takes_its_first_step_at_once_and_ends_with_its_host()
    {
        Host host = new Node("host").Add<Host>();
        // Outer and Inner both run to their first yield inside this call. In the next frame Inner
        // ends, and Outer goes on in that same frame.
        Routine routine = host.StartRoutine(Outer());
        Assert.Equal(["outer", "inner"], _log);
        Step(1, 1);
        Assert.Equal(["outer", "inner", "inner 2", "after"], _log);
        Step(1, 1);
        Assert.Equal(4, _log.Count);
        Step(1, 1);
        Assert.Equal("waited", _log[4]);
        // The wait of 1.5 seconds is still open; the 3 seconds that follow would end it if the
        // routine outlived its host.
        host.Node.Destroy();
        Step(3, 1);
        Assert.False(routine.IsRunning);
        Assert.Equal(5, _log.Count);

        IEnumerator<Wait> Outer()
        {
            _log.Add("outer");
            yield return Wait.All(Inner());
            _log.Add("after");
            yield return Wait.For(2);
            _log.Add("waited");
            yield return Wait.For(1.5);
            _log.Add("never");
        }

        IEnumerator<Wait> Inner()
        {
            _log.Add("inner");
            yield return Wait.Frame;
            _log.Add("inner 2");
        }
    }

    private sealed class Host : Component;
}
