/*
 * Checks a FigureView inside a running world: its clock, its visibility, followers on its bones
 * and its memory use. The constructor puts the view on a node, looping "rest", which leaves the
 * bones in their setup pose. Step moves the world and with it the figure; Draw decides whether the
 * view is visible.
 */
using System.Numerics;

namespace Tillory.Engine.Tests.Figures;

public class FigureViewTests : DrawingTest
{
    private readonly FigureView _view = new() { Figure = TestFigure.Create(), Animation = "rest", Loop = true };

    public FigureViewTests() => new Node("man").Add(_view);

    [Fact]
    public void It_plays_from_the_beginning_at_the_product_of_all_speeds_unless_somebody_else_moves_it()
    {
        FigureEntry entry = _view.Player.Current!;
        Assert.Equal(("rest", true), (entry.Name, entry.IsLooping));
        _view.TimeScale = 4;
        _view.Player.TimeScale = .5f;
        entry.TimeScale = 1.5f;
        Step(1, .25f);
        // 0.25 s * 4 * 0.5 * 1.5 = 0.75.
        Assert.Equal(.75f, entry.Time);

        _view.IsManual = true;
        Step(1, .25f);
        _view.Player.Advance(.5f);
        // The step adds nothing now. The call to Advance passes by the view's speed of 4, so it
        // adds 0.5 * 0.5 * 1.5 = 0.375.
        Assert.Equal(1.125f, entry.Time);

        _view.IsManual = false;
        _view.TimeScale = 0;
        Step(10, .25f);
        Assert.Equal(1.125f, entry.Time);
    }

    [Fact]
    public void A_follower_is_on_its_bone_in_the_frame_that_switches_it_on()
    {
        _view.Node.Position = new Vector3(1000, 0, 0);
        var plate = new Node("plate") { Position = new Vector3(0, 0, -7) };
        BoneFollower follower = plate.Add<BoneFollower>();
        follower.Figure = _view;
        follower.Bone = "hand";
        Step();
        // The hand at 60, 110 is moved by the figure's 1000; the depth of -7 stays the plate's
        // own.
        Assert.Equal(new Vector3(1060, 110, -7), plate.Position);

        follower.Enabled = false;
        _view.Node.Position = default;
        var switcher = new Node("switcher").Add<Late>();
        // Switches on in LateUpdate, late in the frame, and yet the plate must be on the arm after
        // this same step.
        switcher.Action = () =>
        {
            follower.Enabled = true;
            follower.Bone = "arm";
        };
        Step();
        Assert.Equal(new Vector3(20, 110, -7), plate.Position);
        // The follower stays enabled without its figure, and the switcher goes on setting it; two
        // more frames must pass without an exception.
        _view.Node.Destroy();
        Step(2);
    }

    [Fact]
    public void It_is_seen_where_any_of_its_animations_takes_it()
    {
        // The view is 100 high, so it begins at 210 here and at 150 below. At rest the man ends at
        // 150; it is "wave", which is not playing, that lifts his arm higher.
        Camera.Node.Position = new Vector3(0, 260, 0);
        Draw();
        Assert.False(_view.IsVisible);
        Camera.Node.Position = new Vector3(0, 200, 0);
        Draw();
        Assert.True(_view.IsVisible);
    }

    [Fact]
    public void Warm_frames_allocate_nothing()
    {
        _view.Player.Play("wave", true);
        BoneFollower follower = new Node("plate").Add<BoneFollower>();
        follower.Figure = _view;
        follower.Bone = "hand";
        // The first run fills caches and lists that are kept; the second one is measured. 200
        // frames are 3.3 s, so "wave" starts over several times in each.
        Run();
        Assert.Equal(0, Allocated.By(Run));

        void Run()
        {
            for (int i = 0; i < 200; i++)
            {
                World.Step(1 / 60f);
                Draw();
            }
        }
    }

    private sealed class Late : Component, ILateUpdate
    {
        public Action Action { get; set; } = () => { };

        public void LateUpdate() => Action();
    }
}
