using System.Numerics;

namespace Tillory.Tests.Ui;

public class AnimationTests : WorldTest
{
    private static readonly Color Red = new(1, 0, 0), Green = new(0, 1, 0), Blue = new(0, 0, 1);

    private readonly Node _node;

    public AnimationTests() => _node = new Node("Animated") { LocalPosition = new Vector3(5, 5, 0), LocalScale = new Vector2(2) };

    [Fact]
    public void A_shaken_pan_stands_still_with_its_level_and_comes_back_to_its_place()
    {
        float speed = 1;
        ManualTweenUpdater.Instance.LevelTime = () => Time.Delta * speed;
        LocalShakeAnim shake = _node.Add(new LocalShakeAnim { AnimRoot = _node, Offset = new Vector2(8, 0), Duration = .8f, PlayOnEnable = true });
        Step(0.1f, 2);
        Assert.Equal(13, _node.LocalPosition.X, 1e-4);
        speed = 0;
        Step(0.1f, 3);
        Assert.Equal(13, _node.LocalPosition.X, 1e-4);
        speed = 1;
        Step(0.1f, 4);
        Assert.Equal(-3, _node.LocalPosition.X, 1e-4);
        shake.StopAnim(true);
        Step(0.1f, 3);
        Assert.Equal(5, _node.LocalPosition.X);
    }

    [Fact]
    public void A_punch_that_is_cut_short_leaves_the_size_as_it_was()
    {
        LocalPunchScaleAnim punch = _node.Add(new LocalPunchScaleAnim { Target = _node, Loop = true, Strength = .5f, Duration = 1 });
        punch.PlayAnim();
        Step(0.03f, 2);
        Vector2 struck = _node.LocalScale;
        Assert.NotEqual(new Vector2(2), struck);
        punch.PlayAnim();
        Assert.Equal(struck, _node.LocalScale);
        punch.StopAnim();
        Step(0.1f, 3);
        Assert.Equal(new Vector2(2), _node.LocalScale);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_colour_that_is_stopped_ends_where_it_was_going_or_where_it_came_from(bool reset)
    {
        var sprite = _node.Add<SpriteView>();
        var tint = _node.Add(new SpriteRendererColorAnim { SpriteRenderer = sprite, Duration = 1, StartColor = Red, EndColor = Blue });
        tint.PlayAnim();
        Step(0.1f, 3);
        Assert.NotEqual(Red, sprite.Color);
        tint.StopAnim(reset);
        Step(0.1f, 3);
        Assert.Equal(reset ? Red : Blue, sprite.Color);
    }

    [Fact]
    public void Colours_go_round_as_fast_as_their_owner_moves_them()
    {
        var sprite = _node.Add<SpriteView>();
        var cycle = _node.Add(new SpriteRendererColorCycleAnim { SpriteRenderer = sprite, Duration = 1, Colors = { Red, Green, Blue } });
        cycle.UpdateAnim(.5f);
        Assert.Equal(Red, sprite.Color);
        cycle.PlayAnim();
        cycle.UpdateAnim(.5f);
        Assert.Equal(new Color(.5f, .5f, 0), sprite.Color);
        foreach (Color color in (Color[])[Green, Blue, Red])
        {
            cycle.UpdateAnim(1);
            Assert.Equal(color, sprite.Color);
        }
    }

    [Fact]
    public void A_flight_keeps_to_the_curve_that_it_began_with_and_lets_no_other_begin()
    {
        var path = new BezierCurvePath();
        foreach (Vector3 place in (Vector3[])[new(0, 0, 7), new(0, 100, 7), new(100, 100, 7), new(100, 0, 7)])
            path.CurvePoints.Add(new Node("Point") { Position = place }.Add<BezierCurvePathPoint>());
        var anim = new BezierMoveAnim(path);
        Promise arrival = anim.MovePromise(_node, 1);
        path.CurvePoints[3].Node.Position = Vector3.Zero;
        Assert.Equal((null, PromiseState.Rejected), (anim.MoveTween(_node, 1, Ease.Linear), anim.MovePromise(_node, 1).State));
        Step(0.1f, 5);
        Assert.Equal((new Vector3(50, 75, 0), PromiseState.Pending), (_node.Position, arrival.State));
        Step(0.1f, 6);
        Assert.Equal((new Vector3(100, 0, 0), PromiseState.Resolved), (_node.Position, arrival.State));
        Assert.NotNull(anim.MoveTween(_node, 1, Ease.Linear, shouldSkipStartPos: true));
        Assert.Equal(new Vector3(100, 0, 0), _node.Position);
    }

    [Fact]
    public void A_light_runs_over_a_picture_once_each_time_it_is_played()
    {
        var image = _node.Add<Image>();
        var shiny = _node.Add(new ShinyAnim { Image = image, Duration = 1, Delay = .45f, PlayOnEnable = true });
        for (int time = 0; time < 2; time++)
        {
            Step(0.1f, 5);
            Assert.True(image.Shine!.Value.Position is 0 or 1);
            Step(0.1f, 5);
            Assert.Equal(.5f, image.Shine!.Value.Position, 1e-4);
            Step(0.1f, 6);
            Assert.Equal((1, false), (image.Shine!.Value.Position, shiny.IsActive));
            shiny.PlayAnim();
        }
    }

    [Fact]
    public void Curves_move_only_the_directions_they_are_drawn_for()
    {
        UiRect rect = _node.AddRect();
        rect.AnchoredPosition = new Vector2(30, 40);
        var rise = new RectTransformAncPosAnim
        {
            RectTransform = _node,
            YCurve = new Curve(new CurveKey(1, 100), new CurveKey(3, 300)),
            IgnoreEmptyCurves = true,
        };
        Motion motion = rise.GetTween();
        Step(1);
        Assert.Equal(new Vector2(30, 200), rect.AnchoredPosition);
        Step(1);
        Assert.Equal(new Vector2(30, 300), rect.AnchoredPosition);
        Assert.False(motion.IsActive);
        Assert.Equal((0, 0),
            (new CanvasGroupAlphaAnim { CanvasGroup = _node.Add<CanvasGroup>() }.MinTime, new RectTransformSizeDeltaAnim { RectTransform = _node }.MaxTime));
    }
}
