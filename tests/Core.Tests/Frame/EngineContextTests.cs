/*
 * Tests the engine context, which runs registered callbacks each frame and passes on pause, quit
 * and destruction. It is created on first use of Instance, survives scene changes and is gone
 * after a quit. Most tests register Cook and Serve, step the world and compare the recorded calls.
 */
namespace Tillory.Tests.Frame;

public sealed class EngineContextTests : WorldTest
{
    private readonly List<string> _calls = [];

    [Fact]
    public void Callbacks_run_in_their_order_as_often_as_they_were_added()
    {
        EngineContext context = EngineContext.Instance;
        context.AddUpdateCallback(Cook);
        context.AddUpdateCallback(Serve);
        context.AddUpdateCallback(Cook);
        Step();
        // Takes away one of the two entries, the earlier one, so the second frame runs serve
        // before cook.
        context.RemoveUpdateCallback(Cook);
        Step();

        Assert.Equal(["cook", "serve", "cook", "serve", "cook"], _calls);
    }

    [Fact]
    public void Changes_during_a_frame_count_from_the_next_one()
    {
        EngineContext context = EngineContext.Instance;
        context.AddUpdateCallback(Change);
        context.AddUpdateCallback(Serve);
        Step();
        // Serve was removed before its turn but still runs in this frame, while Cook, just added,
        // has to wait.
        Assert.Equal(["serve"], _calls);
        Step();
        Assert.Equal(["serve", "cook"], _calls);

        void Change()
        {
            context.RemoveUpdateCallback(Change);
            context.RemoveUpdateCallback(Serve);
            context.AddUpdateCallback(Cook);
        }
    }

    [Fact]
    public void One_that_throws_ends_the_round_of_its_frame()
    {
        bool broken = true;
        EngineContext.AddUpdateCallbackSafe(Cook);
        EngineContext.AddUpdateCallbackSafe(() =>
        {
            if (broken) throw new FormatException();
        });
        EngineContext.AddUpdateCallbackSafe(Serve);
        Step();
        broken = false;
        Step();

        // The first frame stops at the exception, before Serve. The callback stays registered and
        // lets the second frame through.
        Assert.Equal(["cook", "cook", "serve"], _calls);
    }

    [Fact]
    public void Debug_pages_are_drawn_while_they_are_wanted()
    {
        using var game = new Headless();
        EngineContext.Instance.AddOnGuiCallback(Cook);
        game.Step();
        EngineContext.Instance.RemoveOnGuiCallback(Cook);
        game.Step();
        // The list was empty for a frame, and drawing must start again with the new callback.
        EngineContext.Instance.AddOnGuiCallback(Serve);
        game.Step();

        Assert.Equal(["cook", "serve"], _calls);
    }

    [Fact]
    public void The_context_tells_of_pauses_and_of_the_end_and_is_not_made_anew_to_forget_a_callback()
    {
        EngineContext context = EngineContext.Instance;
        context.OnPause.Subscribe(this, paused => _calls.Add($"paused {paused}"));
        context.OnQuit.Subscribe(this, () => _calls.Add("quit"));
        context.AddDestroyCallback(() => _calls.Add("destroyed"));
        App.SetPaused(true);
        App.SetPaused(false);
        World.Quit();
        // The context is gone by now, and this call must not create another just to remove
        // something from it.
        EngineContext.RemoveUpdateCallbackSafe(Cook);

        Assert.Equal(["paused True", "paused False", "quit", "destroyed"], _calls);
        // Must come before the next line, where reading Instance creates a new context.
        Assert.False(EngineContext.HasInstance);
        Assert.NotSame(context, EngineContext.Instance);
    }

    [Fact]
    public void There_is_one_and_it_stays_when_scenes_change()
    {
        EngineContext context = EngineContext.Instance;
        Scenes.Load("next");
        Step();

        Assert.Same(context, EngineContext.Instance);
        Assert.Equal("[EngineContext]", context.Node.Name);
    }

    private void Cook() => _calls.Add("cook");

    private void Serve() => _calls.Add("serve");
}
