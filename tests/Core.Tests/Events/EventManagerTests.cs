/*
 * Tests the static event manager, which hands an event to the subscribers of its type. Leaving
 * doesn't remove a type's watchers at once: that happens in a clean-up, either called directly or
 * reached by letting time pass.
 */
namespace Tillory.Tests.Events;

public sealed class EventManagerTests : WorldTest
{
    private readonly List<object> _seen = [];

    [Fact]
    public void Events_reach_those_who_wait_for_their_type()
    {
        EventManager.Subscribe<LevelStarted>(this, Add);
        EventManager.Fire(new LevelStarted(3));
        EventManager.Fire(new LevelLost());

        // Record structs compare by value, so a new instance with the same level matches the one
        // received.
        Assert.Equal([new LevelStarted(3)], _seen);
        Assert.False(EventManager.HasWatchers<LevelLost>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_left_counts_until_the_next_clean_up(bool wait)
    {
        EventManager.Subscribe<LevelStarted>(this, Add);
        EventManager.Unsubscribe<LevelStarted>(Add);
        // Nobody subscribed to this type, and leaving it must do no harm.
        EventManager.Unsubscribe<LevelLost>(_ => { });
        Assert.True(EventManager.HasWatchers<LevelStarted>());

        if (wait) Step(seconds: 11);
        else EventManager.CleanUp();
        Assert.False(EventManager.HasWatchers<LevelStarted>());
    }

    [Fact]
    public void A_clean_up_during_a_round_skips_nobody()
    {
        // Leave stands before Add, so the clean-up shrinks the list while Add is still waiting for
        // its turn.
        EventManager.Subscribe<LevelStarted>(this, Leave);
        EventManager.Subscribe<LevelStarted>(this, Add);
        EventManager.Fire(new LevelStarted(1));

        Assert.Single(_seen);
    }

    private void Leave(LevelStarted level)
    {
        EventManager.Unsubscribe<LevelStarted>(Leave);
        EventManager.CleanUp();
    }

    private void Add(LevelStarted level) => _seen.Add(level);

    private readonly record struct LevelStarted(int Level);

    private readonly record struct LevelLost;
}
