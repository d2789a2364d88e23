using System.Numerics;

namespace Tillory.Tests.Startup;

public class SceneComponentTests : WorldTest
{
    [Fact]
    public void Components_get_their_starter_once_in_their_order()
    {
        Station first = new Node().Add<Station>(), second = new Node().Add<Station>();
        Station machine = new Node().Add<Machine>(), newerMachine = new Node().Add<Machine>();
        Assert.Equal([newerMachine, machine, first, second], BaseGameComponent<Starter>.Instances);

        first.Enabled = false;
        second.Init(new Starter());
        second.Enabled = false;
        second.Enabled = true;
        second.Init(new Starter());
        Assert.Equal([newerMachine, machine, second], BaseGameComponent<Starter>.Instances);
        Assert.Equal((1, true, 0, false), (second.Inits, second.IsInit, first.Inits, first.IsInit));
    }

    [Fact]
    public void A_manager_stays_with_its_scene_gone_and_lets_no_other_in()
    {
        Assert.Null(Conductor.Instance);
        Conductor first = new Node("Orchestra").Add<Conductor>();
        Scenes.Load("Next");
        Step();
        Conductor second = new Node("Orchestra").Add<Conductor>();
        Assert.False(second.IsActiveAndEnabled);
        Step();
        Assert.Equal((first, false, true), (Conductor.Instance, first.IsDestroyed, second.Node.IsDestroyed));
    }

    [Theory]
    [InlineData("Loading_dots", true)]
    [InlineData("", false)]
    public void After_a_scene_nothing_goes_on_moving_except_the_loading_screen(string id, bool plays)
    {
        Motion loading = Motion.Sequence().Wait(9).Named("Loading_bar"), other = Motion.Sequence().Wait(9).Named(id);
        TweenHelper.CheckSequences("Loading_");
        Assert.Equal((plays, plays), (loading.IsPlaying, other.IsPlaying));
    }

    [Fact]
    public void Motions_of_a_level_stand_still_with_it()
    {
        float speed = 0;
        Node dish = new("Dish");
        dish.MoveTo(new Vector2(10, 0), 1).Eased(Ease.Linear).On(MotionClock.Manual);
        ManualTweenUpdater.Instance.LevelTime = () => Time.Delta * speed;
        Step(0.5f, frames: 2);
        Assert.Equal(0, dish.Position.X);
        speed = 0.5f;
        Step(0.5f, frames: 2);
        Assert.Equal(5, dish.Position.X, 0.01f);
        ManualTweenUpdater.Instance.LevelTime = null;
        Step(0.5f);
        Assert.Equal(10, dish.Position.X, 0.01f);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(2, 2)]
    public async Task A_function_is_asked_once_a_frame_until_it_says_yes(int no, int frames)
    {
        int asked = 0;
        ValueTask<bool> wait = AsyncUtils.WaitFunction(() => asked++ == no);
        Step(frames: frames);
        Assert.True(wait.IsCompletedSuccessfully);
        Assert.Equal((true, no + 1), (await wait, asked));
    }

    [Fact]
    public async Task A_cancelled_wait_never_asks()
    {
        var cancelled = new CancellationToken(canceled: true);
        Assert.False(await AsyncUtils.WaitFunction(() => throw new InvalidOperationException("asked"), cancelled));
        Assert.Equal((true, false),
            ((await AsyncUtils.WaitPromise(new Promise(), cancelled)).Success, (await AsyncUtils.WaitPromise(new Promise(), cancelled)).Value));
    }

    [Fact]
    public async Task A_promise_that_is_rejected_ends_the_wait_with_its_error()
    {
        Assert.True((await AsyncUtils.WaitPromise(Promise.Resolved())).Value);
        Assert.IsType<ArgumentNullException>((await AsyncUtils.WaitPromise(null)).Exception);

        var promise = new Promise();
        ValueTask<Result<bool>> wait = AsyncUtils.WaitPromise(promise);
        Step(frames: 3);
        Assert.False(wait.IsCompleted);
        promise.Reject(new IOException("no network"));
        Step();
        Assert.Equal("no network", (await wait).Exception?.Message);
    }

    private sealed class Starter;

    private class Station : BaseGameComponent<Starter>
    {
        public int Inits { get; private set; }

        protected override void InitInternal(Starter starter) => Inits++;
    }

    private sealed class Machine : Station
    {
        protected override bool HighInitPriority => true;
    }

    private sealed class Conductor : ImmortalSingleton<Conductor>;
}
