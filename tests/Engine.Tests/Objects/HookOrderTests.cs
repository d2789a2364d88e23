/*
 * Checks in which order a component's hooks run while nodes are switched, destroyed or fail.
 * Witness notes its hooks in the shared Log under its node's name, Thrower fails in two of them,
 * and the tests compare what was noted. Switching a node on runs its hooks at once, starting and
 * updating wait for a step, and destruction waits for the end of the frame.
 */
namespace Tillory.Engine.Tests.Objects;

public class HookOrderTests : WorldTest
{
    /// <summary>
    /// Static so that the nested Witness can reach it. The constructor empties it, as xUnit runs
    /// that before each test.
    /// </summary>
    private static readonly List<string> Log = [];

    public HookOrderTests() => Log.Clear();

    [Fact]
    public void Everybody_is_created_before_anybody_is_enabled_and_starts_before_the_first_update()
    {
        // Built while inactive, so that no hook runs before the whole tree stands.
        var root = new Node("root") { Active = false };
        root.Add<Witness>();
        new Node("child", root).Add<Witness>();

        root.Active = true;
        Assert.Equal(["root created", "child created", "root enabled", "child enabled"], Log);
        Step();
        Assert.Equal(["root started", "child started", "root updated", "child updated"], Log[4..]);
    }

    [Fact]
    public void Switching_off_and_on_runs_only_its_own_hooks()
    {
        var parent = new Node("parent");
        Witness witness = new Node("child", parent).Add<Witness>();
        Step();
        Log.Clear();

        parent.Active = false;
        Step();
        // The child is already off through its parent, so this brings no second disabled call. It
        // also keeps the child off when the parent returns.
        witness.Enabled = false;
        parent.Active = true;
        Step();
        Assert.Equal(["child disabled"], Log);
        witness.Enabled = true;
        Step();
        Assert.Equal(["child disabled", "child enabled", "child updated"], Log);
    }

    [Fact]
    public void What_is_destroyed_lives_until_the_frame_ends_and_is_disabled_first()
    {
        var root = new Node("root");
        Witness witness = new Node("child", root).Add<Witness>();
        Step();
        Log.Clear();

        root.Destroy();
        Assert.True(witness.IsAlive());
        // A step alone doesn't end the frame, so the destroyed child still gets its update here.
        World.Step(0.1f);
        Assert.True(witness.IsAlive());
        World.EndFrame();
        Assert.False(witness.IsAlive());
        Assert.False(root.IsAlive());
        Assert.Equal(["child updated", "child disabled", "child destroyed"], Log);
        Assert.Empty(Scenes.Active.Objects);
    }

    [Fact]
    public void One_that_throws_stops_neither_the_others_nor_the_next_frame()
    {
        new Node("bad").Add<Thrower>();
        new Node("good").Add<Witness>();
        Step(2);
        // Two frames give one failed start and two failed updates: a start that throws isn't
        // repeated and doesn't hold the updates back.
        Assert.Equal(["started", "update", "update"], TakeErrors());
        Assert.Equal(2, Log.Count(line => line == "good updated"));
    }

    [Fact]
    public void One_that_destroys_itself_while_it_is_created_never_works()
    {
        var node = new Node("late") { Active = false };
        // OnCreate can be set after Add because an inactive node hasn't run its created hook yet.
        node.Add<Witness>().OnCreate = node.Destroy;
        node.Active = true;
        World.EndFrame();
        Step();
        Assert.DoesNotContain("late updated", Log);
    }

    private sealed class Witness : Component, IUpdate
    {
        public Action? OnCreate { get; set; }

        public void Update() => Log.Add($"{Node.Name} updated");

        protected internal override void OnCreated()
        {
            Log.Add($"{Node.Name} created");
            OnCreate?.Invoke();
        }

        protected internal override void OnEnabled() => Log.Add($"{Node.Name} enabled");
        protected internal override void OnStarted() => Log.Add($"{Node.Name} started");
        protected internal override void OnDisabled() => Log.Add($"{Node.Name} disabled");
        protected internal override void OnDestroyed() => Log.Add($"{Node.Name} destroyed");
    }

    private sealed class Thrower : Component, IUpdate
    {
        public void Update() => throw new InvalidOperationException("update");

        protected internal override void OnStarted() => throw new InvalidOperationException("started");
    }
}
