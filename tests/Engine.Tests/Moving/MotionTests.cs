/*
 * Checks what motions do to nodes, interface parts and sprites, which clock drives them and how
 * they join into sequences. One call sets a motion up and later steps move it, so the tests build
 * motions, let a known time pass and read where things are. The constructor gives every test a
 * fresh node under a parent of its own.
 */
using System.Numerics;

namespace Tillory.Engine.Tests.Moving;

public class MotionTests : WorldTest
{
    private readonly Node _node;

    /// <summary>
    /// The parent stands at x = 100, which tells world targets from local ones: a move to world x
    /// 201 has to read as 101 in LocalPosition.
    /// </summary>
    public MotionTests() => _node = new Node("moved", new Node("parent") { LocalPosition = new Vector3(100, 0, 0) }) { LocalPosition = new Vector3(1, 2, 3) };

    /// <summary>Motions of a second in even time, and where the object is at the quarters.</summary>
    public static TheoryData<string, Func<Node, Motion>, Func<Node, Vector3>, Vector3[]> Kinds => new()
    {
        { "move", n => n.MoveTo(new Vector2(201, 6), 1), n => n.LocalPosition, [new(26, 3, 3), new(51, 4, 3), new(76, 5, 3), new(101, 6, 3)] },
        { "move in depth", n => n.MoveLocallyTo(new Vector3(5, 2, 7), 1), n => n.LocalPosition, [new(2, 2, 4), new(3, 2, 5), new(4, 2, 6), new(5, 2, 7)] },
        { "bow", n => n.MoveInBowTo(new Vector2(101, 42), new Vector2(121, 42), 1), n => n.LocalPosition, [new(2.25f, 19.5f, 3), new(6, 32, 3), new(12.25f, 39.5f, 3), new(21, 42, 3)] },
        { "jumps", n => n.JumpLocallyTo(new Vector2(9, 2), 10, 1, 2), n => n.LocalPosition, [new(3, 12, 3), new(5, 2, 3), new(7, 12, 3), new(9, 2, 3)] },
        { "two turns", n => n.TurnTo(720, 1), n => new Vector3(n.LocalRotation), [new(180), new(360), new(540), new(720)] },
        { "turn further", n => n.TurnBy(90, .5f).Then(n.TurnBy(90, .5f).Eased(Ease.Linear)), n => new Vector3(MathF.Round(n.LocalRotation, 2)), [new(67.5f), new(90), new(135), new(180)] },
        { "punch", n => n.PunchScale(new Vector2(1, 0), 1, 2), n => new Vector3(n.LocalScale, 0), [new(1.7071f, 1, 0), new(2, 1, 0), new(1.5f, 1, 0), new(1, 1, 0)] },
        { "punch that swings", n => n.PunchScale(new Vector2(1, 0), 1, 4, .5f), n => new Vector3(n.LocalScale, 0), [new(2, 1, 0), new(1 - 1 / 3f, 1, 0), new(1 + 1 / 3f, 1, 0), new(1, 1, 0)] },
        { "shake", n => n.ShakePlace(new Vector2(9, 0), 1, 4, 0), n => n.LocalPosition, [new(10, 2, 3), new(-5, 2, 3), new(4, 2, 3), new(1, 2, 3)] },
        { "strong shake", n => n.ShakePlace(new Vector2(9.4f, 0), 1, 4, 0, true, false), n => n.LocalPosition, [new(10, 2, 3), new(-8, 2, 3), new(10, 2, 3), new(1, 2, 3)] },
    };

    /// <summary>
    /// Some rows need tracing. The bow is a quadratic curve pulled by its first point, so halfway x
    /// is 101 + .25 * 20 = 106, which is 6 locally. The fading shake swings by 9, -6, 3 and 0 about
    /// x = 1. The strong one doesn't fade and lands on whole numbers: 10.4 becomes 10 and -8.4
    /// becomes -8.
    /// </summary>
    [Theory]
    [MemberData(nameof(Kinds))]
    public void An_object_goes_its_way(string name, Func<Node, Motion> begin, Func<Node, Vector3> read, Vector3[] quarters)
    {
        Motion motion = begin(_node);
        // The row left out shows the default ease: its first turn has made 67.5 of 90 degrees at
        // half its time, where an even one would be at 45.
        if (name != "turn further") motion.Eased(Ease.Linear);
        foreach (Vector3 expected in quarters)
        {
            World.Step(.25f);
            Vector3 found = read(_node);
            Assert.True(Vector3.Distance(expected, found) < .001f, $"{expected} was expected, but {found} is there.");
        }
        // The four quarters fill the whole second, and a motion that isn't kept is over then.
        Assert.False(motion.IsActive);
    }

    [Fact]
    public void Interface_parts_and_looks_move_too()
    {
        UiRect rect = _node.AddRect();
        rect.SizeDelta = new Vector2(10, 10);
        Image image = _node.Add<Image>();
        SpriteView sprite = new Node().Add<SpriteView>();
        Slider slider = _node.Add<Slider>();
        rect.MoveTo(new Vector2(50, 60), 1).With(rect.SizeTo(new Vector2(30, 10), 1)).Then(rect.OffsetMinTo(new Vector2(0, 55), 1));
        image.FadeTo(.5f, 1).With(image.FillTo(.25f, 1));
        sprite.TintTo(new Color(.25f, .5f, .75f, 0), 1);
        slider.SlideTo(.75f, 1);
        World.Step(1);
        Assert.Equal((new Vector2(50, 60), new Vector2(30, 10)), (rect.AnchoredPosition, rect.Size));
        World.Step(1);
        // Only the lower left corner moves in the second part. The upper right one stays where the
        // first part left it, at 50 + 30 / 2 = 65 and 60 + 10 / 2 = 65.
        Assert.Equal((new Vector2(0, 55), new Vector2(65, 65)), (rect.OffsetMin, rect.OffsetMax));
        Assert.Equal((.5f, .25f, .75f), (image.Alpha, image.FillAmount, slider.Value));
        Assert.Equal(new Color(.25f, .5f, .75f, 0), sprite.Color);
    }

    [Fact]
    public void Each_motion_keeps_to_its_clock()
    {
        Node[] nodes = [.. Enum.GetValues<MotionClock>().Select(clock =>
        {
            var node = new Node();
            node.MoveTo(new Vector2(10, 0), 10).Eased(Ease.Linear).On(clock).Named($"Clock_{clock}");
            return node;
        })];
        // The nodes go one unit a second, so x reads as the time of their clock. At half scale the
        // step of two seconds is one for the game clock and two for the unscaled one; the manual
        // clock gets nothing from it and four from AdvanceManual.
        Time.Scale = .5f;
        World.Step(2);
        Motions.AdvanceManual(4);
        Assert.Equal([1, 2, 4], nodes.Select(node => node.Position.X));
        Assert.Equal(["Clock_Game", "Clock_Unscaled", "Clock_Manual"], Motions.Playing.Select(motion => motion.Id));
        Motions.All[0].Pause();
        nodes[1].Destroy();
        Step();
        // A paused motion still counts in All but not in Playing, and the destroyed node took its
        // motion along. That leaves the game and the manual one, of which the manual one plays.
        Assert.Equal((2, 1), (Motions.All.Length, Motions.Playing.Length));
        Motions.KillAll();
        Assert.Empty(Motions.All);
    }

    [Fact]
    public void A_motion_belongs_to_one_sequence_and_answers_for_it()
    {
        Motion part = _node.ScaleTo(2, 1);
        Motion whole = part.Then(_node.ScaleTo(3, 1));
        // A part can neither join a second sequence nor be looped by itself, and a sequence
        // refuses a part that loops without end.
        Assert.Throws<InvalidOperationException>(() => Motion.Sequence().Then(part));
        Assert.Throws<InvalidOperationException>(() => part.Looped());
        Assert.Throws<InvalidOperationException>(() => whole.Then(_node.TurnBy(90, 1).Looped()));
        // Then on a part extends the whole sequence, here to three seconds. After 2.5 of them the
        // part still says that it plays, though its own second is long over.
        part.Then(_node.ScaleTo(4, 1));
        Step(5, .5f);
        Assert.True(part.IsPlaying && whole.IsPlaying);
        part.Complete();
        Assert.Equal(4, _node.LocalScale.X);
        Assert.False(part.IsActive || whole.IsActive);
    }

    [Fact]
    public void Warm_motions_cost_no_memory()
    {
        int calls = 0;
        for (int i = 0; i < 100; i++)
        {
            var node = new Node();
            node.MoveTo(new Vector2(10, 0), .3f).Then(node.PunchScale(Vector2.One, .5f)).With(node.JumpTo(Vector2.One, 5, .4f)).Then(() => calls++).Looped();
            node.TurnTo(360, .7f).Eased(Ease.InOutSine).BackAndForth();
        }
        // The first hundred frames fill whatever is kept for reuse; only the second hundred are
        // measured.
        Step(100);
        Assert.Equal(0, Allocated.By(() => Step(100)));
        // A round lasts .3 + .5 seconds and ends in one call. More than 300 calls from 100 nodes
        // are more than three rounds each on average, so the motions weren't idle.
        Assert.True(calls > 300);
    }
}
