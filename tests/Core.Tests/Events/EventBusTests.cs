/*
 * Tests the event bus: the order of calls, changes to the subscribers during a round, errors, the
 * lifetimes of owners and buses, and memory use. Most tests subscribe First and Second, which add
 * their name and the fired value to a shared list, then fire and compare that list with the
 * expected calls. Tests that depend on scenes or time also step the world of the base class.
 */
using System.Runtime.CompilerServices;

namespace Tillory.Tests.Events;

public sealed class EventBusTests : WorldTest
{
    private readonly EventBus<int> _bus = new();
    private readonly List<string> _calls = [];

    [Fact]
    public void Subscribers_are_called_in_their_order_and_once_however_often_they_subscribed()
    {
        _bus.Subscribe(this, First);
        _bus.Subscribe(this, Second);
        _bus.Subscribe(this, First);
        _bus.Fire(1);
        Assert.Equal(["first 1", "second 1"], _calls);

        _bus.Unsubscribe(First);
        _bus.Subscribe(this, First);
        _bus.Unsubscribe(Second);
        _bus.Fire(2);
        Assert.Equal(["first 1", "second 1", "first 2"], _calls);
    }

    [Fact]
    public void Subscribing_takes_back_one_unsubscribing()
    {
        _bus.Subscribe(this, First);
        _bus.Unsubscribe(First);
        // The first unsubscribing cancels the subscription and this one leaves a debt of one. The
        // next subscribing just settles the debt, so it takes one more before First is called.
        _bus.Unsubscribe(First);
        _bus.Subscribe(this, First);
        _bus.Fire(1);
        Assert.Empty(_calls);

        _bus.Subscribe(this, First);
        _bus.Fire(2);
        Assert.Equal(["first 2"], _calls);
    }

    [Fact]
    public void Whoever_comes_during_a_round_is_called_in_it_and_whoever_leaves_is_not()
    {
        // This runs before First has had its turn, so First is skipped and Second, added at the
        // end, still gets the value 1.
        _bus.Subscribe(this, _ =>
        {
            _bus.Unsubscribe(First);
            _bus.Subscribe(this, Second);
        });
        _bus.Subscribe(this, First);
        _bus.Fire(1);

        Assert.Equal(["second 1"], _calls);
    }

    [Fact]
    public void A_round_within_a_round_skips_nobody()
    {
        _bus.Subscribe(this, First);
        _bus.Subscribe(this, value =>
        {
            if (value > 1) return;
            _bus.Unsubscribe(First);
            // The inner round runs to its end before the outer one goes on: Second gets 2 and then
            // 1. First is removed from a place already passed, and that must not shift the outer
            // round past Second.
            _bus.Fire(value + 1);
        });
        _bus.Subscribe(this, Second);
        _bus.Fire(1);

        Assert.Equal(["first 1", "second 2", "second 1"], _calls);
    }

    [Fact]
    public void A_subscriber_that_throws_is_reported_and_costs_the_others_nothing()
    {
        _bus.Subscribe(this, _ => throw new FormatException());
        _bus.Subscribe(this, First);
        _bus.Fire(1);

        Assert.Equal(["first 1"], _calls);
        Exception error = Assert.Single(Log.Exceptions);
        Assert.Equal("Failed to call event callback for Int32", error.Message);
        Assert.IsType<FormatException>(error.InnerException);
    }

    [Fact]
    public void A_destroyed_object_loses_its_subscription_with_the_next_scene()
    {
        var watcher = new Node("watcher");
        watcher.Keep();
        _bus.Subscribe(watcher, First);
        // A subscription without an owner isn't tied to any object, so it outlives the scene
        // change.
        _bus.Subscribe(null, Second);
        watcher.Destroy();
        Step();
        _bus.Fire(1);
        Assert.Equal(["first 1", "second 1"], _calls);

        Scenes.Load("next");
        Step();
        _bus.Fire(2);
        Assert.Equal(["first 1", "second 1", "second 2"], _calls);
    }

    [Fact]
    public void A_bus_lives_no_longer_than_its_owner()
    {
        WeakReference bus = SubscribeToForgottenBus();
        GC.Collect();

        Assert.False(bus.IsAlive);
        Step(seconds: 6);
        Assert.Empty(Log.Records);
    }

    [Fact]
    public void Firing_costs_no_memory()
    {
        int sum = 0;
        for (int i = 0; i < 1000; i++)
        {
            // Lambdas over the loop variable itself would share one closure and be equal
            // delegates, so the bus would count them as one subscriber.
            int number = i;
            _bus.Subscribe(this, value => sum += value * number);
        }
        // Runs one round before measuring, so that one-time costs of the first firing aren't
        // counted.
        _bus.Fire(0);

        Assert.Equal(0, Allocated.By(() =>
        {
            sum = 0;
            _bus.Fire(2);
        }));
        // 2 × (0 + 1 + … + 999) = 2 × 499,500.
        Assert.Equal(999_000, sum);
    }

    /// <summary>
    /// Keeps the local reference to the bus in a stack frame that is gone before the collection.
    /// Inlined into the test, it could keep the bus alive.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference SubscribeToForgottenBus()
    {
        var bus = new EventBus();
        bus.Subscribe(this, () => { });
        return new WeakReference(bus);
    }

    private void First(int value) => _calls.Add($"first {value}");

    private void Second(int value) => _calls.Add($"second {value}");
}
