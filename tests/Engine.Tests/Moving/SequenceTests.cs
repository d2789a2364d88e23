/*
 * Checks how sequences lay tweens, waits and calls on one timeline, and how they answer when they
 * are killed, completed, paused, restarted, looped or awaited. The tests build a sequence with
 * Then, With, At and Wait, step the world by chosen seconds and compare the calls noted in _log or
 * the places reached. Scripts are carried out word by word by Do, which also serves the calls that
 * change their own sequence. The log, the node and the value are new for each test, as xUnit makes
 * an instance for every one.
 */
using System.Globalization;
using System.Numerics;

namespace Tillory.Engine.Tests.Moving;

public class SequenceTests : WorldTest
{
    private readonly List<string> _log = [];
    private readonly Node _node;
    /// <summary>
    /// Tweened through a getter and a setter beside the node's x, so that overlapping parts can be
    /// seen to keep the same time.
    /// </summary>
    private float _value;

    public SequenceTests() => _node = new Node("moved");

    /// <summary>
    /// x goes from 0 to 10 in the first second and to 20 in the next; the value goes from 0 to 1 between 0.5 and 1.5.
    /// A number is a frame of so many seconds, everything else is asked of the motion.
    /// </summary>
    [Theory]
    [InlineData("0.25", "", 2.5f, 0, "playing")]
    [InlineData("0.75", "half", 7.5f, .25f, "playing")]
    [InlineData("0.75 0.75", "half late", 15, 1, "playing")]
    [InlineData("2", "half late end done", 20, 1, "over")]
    [InlineData("100", "half late end done", 20, 1, "over")]
    [InlineData("0.75 kill 5 complete restart 5", "half", 7.5f, .25f, "over")]
    [InlineData("0.75 complete", "half late end done", 20, 1, "over")]
    [InlineData("0.75 completeSilently 5", "half", 20, 1, "over")]
    [InlineData("complete", "half late end done", 20, 1, "over")]
    [InlineData("completeSilently kill", "", 20, 1, "over")]
    [InlineData("0.75 pause 5", "half", 7.5f, .25f, "paused")]
    [InlineData("0.75 pause 5 resume 0.25", "half", 10, .5f, "playing")]
    [InlineData("1.25 restart 0.75", "half half", 7.5f, .25f, "playing")]
    [InlineData("kept 3", "half late end done", 20, 1, "paused")]
    [InlineData("kept 3 move restart 0.75", "half late end done half", 7.5f, .25f, "playing")]
    [InlineData("kept 3 restart 3 kill", "half late end done half late end done", 20, 1, "over")]
    [InlineData("delayed 0.25 0.25", "", 2.5f, 0, "playing")]
    [InlineData("delayed 2 restart 0.25", "half late", 0, 0, "playing")]
    [InlineData("looped 2.75", "half late end half", 7.5f, .25f, "playing")]
    [InlineData("looped 7", "half late end half late end half late end half", 10, .5f, "playing")]
    [InlineData("looped 2.75 complete", "half late end half late end done", 20, 1, "over")]
    [InlineData("back 2.75", "half late end", 12.5f, .75f, "playing")]
    [InlineData("back 3.75 0.5 0.5", "half late end half", 7.5f, .25f, "playing")]
    [InlineData("fast 1", "half late end done", 20, 1, "over")]
    public void A_sequence_does_what_it_is_asked(string script, string calls, float x, float value, string state)
    {
        // The call for late is added before the one for half and still comes after it: time
        // decides, not the order of adding. No call is made on the way back: "back 2.75" stands at
        // 2 - .75 = 1.25 seconds, with x at 12.5, and has passed late again in silence. Rounds end
        // without done, which comes only when the whole motion is over.
        Motion motion = _node.MoveTo(new Vector2(10, 0), 1).Eased(Ease.Linear)
            .Then(_node.MoveTo(new Vector2(20, 0), 1).Eased(Ease.Linear))
            .At(.5f, Motion.To(null, () => _value, value => _value = value, 1, 1).Eased(Ease.Linear))
            .At(1.5f, () => _log.Add("late"))
            .At(.5f, () => _log.Add("half"))
            .Then(() => _log.Add("end"))
            .OnDone(() => _log.Add("done"));
        // One frame may span everything, as 100 does, and the calls still come in order. After
        // kill the later words change nothing. Restart brings the delay back as well: in "delayed
        // 2 restart 0.25" the last frame only uses up the delay, so x is 0.
        foreach (string word in script.Split(' ')) Do(motion, word);
        Assert.Equal(calls, string.Join(' ', _log));
        Assert.Equal((x, value), (_node.Position.X, _value));
        // A kept motion that has come to its end is active without playing, so it reads as paused
        // here, like one that was told to pause.
        Assert.Equal(state, motion.IsPlaying ? "playing" : motion.IsActive ? "paused" : "over");
    }

    [Fact]
    public void Parts_and_calls_of_several_sequences_come_in_the_order_of_their_times()
    {
        // Each such part takes .6 seconds, with a call at .2 and a scaling that is done at .6.
        Motion Part(string name) =>
            Motion.Sequence().Wait(.2f).Then(() => Log(name)).Then(_node.ScaleTo(2, .4f).Eased(Ease.Linear).OnDone(() => Log(name + " scaled")));
        // With begins where the part last added by Then begins, so the wait of .5 counts from 1.
        // The wait of .4 counts from 1.6, where the longer of the two ends, which puts the last
        // call at 2.
        Motion.Sequence()
            .Then(_node.MoveTo(new Vector2(10, 0), 1).Eased(Ease.Linear)) // 0 to 1
            .With(Part("together")) // 0.2, 0.6
            .At(.1f, Part("inserted")) // 0.3, 0.7
            .Then(Part("after")) // 1.2, 1.6
            .With(Motion.Sequence().Wait(.5f).Then(() => Log("with the last"))) // 1.5
            .Wait(.4f)
            .Then(() => Log("at the end")); // 2
        World.Step(5);
        // A single step covers all of it, yet each line holds x as it was at the moment of the
        // call: 2 at .2 seconds, 6 at .6. If x were set just once a frame, every line would say
        // 10.
        Assert.Equal(["together 2", "inserted 3", "together scaled 6", "inserted scaled 7", "after 10", "with the last 10", "after scaled 10", "at the end 10"],
            _log);

        void Log(string name) => _log.Add($"{name} {MathF.Round(_node.Position.X, 3)}");
    }

    [Fact]
    public void An_ease_a_loop_or_a_speed_of_its_own_stays_with_an_inner_sequence()
    {
        // Two seconds at double speed make one, gone forth and back, so this fills the time from 1
        // to 3 in the outer sequence.
        Motion inner = Motion.Sequence()
            .Then(_node.MoveTo(new Vector2(10, 0), 1).Eased(Ease.Linear))
            .Then(_node.MoveTo(new Vector2(20, 0), 1).Eased(Ease.Linear))
            .At(1, () => _log.Add("middle"))
            .Eased(Ease.InQuad).BackAndForth(2).AtSpeed(2);
        Motion.Sequence().Wait(1).Then(inner).Then(() => _log.Add("end"));
        var places = new List<float>();
        for (int i = 0; i < 14; i++)
        {
            World.Step(.25f);
            places.Add(_node.Position.X);
        }
        // The ease bends the inner time as a whole: a quarter of the way gives .25 * .25 * 20 =
        // 1.25, half gives 5 and three quarters give 11.25. The call in the middle comes on the
        // way forth only.
        Assert.Equal([0, 0, 0, 0, 1.25f, 5, 11.25f, 20, 11.25f, 5, 1.25f, 0, 0, 0], places);
        Assert.Equal(["middle", "end"], _log);
    }

    [Fact]
    public void Nothing_happens_before_the_first_tween_phase()
    {
        // Even motions with nothing to wait for hold still until the world steps, so OnDone can be
        // attached to a finished chain without missing its call.
        Motion empty = Motion.Sequence(_node).OnDone(() => _log.Add("empty"));
        Motion sudden = _node.MoveTo(new Vector2(5, 0), 0).OnDone(() => _log.Add("sudden"));
        Motion.Sequence(_node).At(0, () => _log.Add("begins")).Then(_node.ScaleTo(3, 0));
        Assert.Empty(_log);
        Assert.Equal(0, _node.Position.X);
        // A step of no seconds is enough to end motions of no length, in the order they were made.
        World.Step(0);
        Assert.Equal(["empty", "sudden", "begins"], _log);
        Assert.Equal((5, 3), (_node.Position.X, _node.LocalScale.X));
        Assert.False(empty.IsActive || sudden.IsActive);
    }

    /// <summary>What a call in the middle of a sequence asks of it counts at once, and nothing is called twice.</summary>
    [Theory]
    [InlineData("kill", "half", 5)]
    [InlineData("complete", "half late end done", 20)]
    [InlineData("completeSilently", "half", 20)]
    [InlineData("restart", "half half late end done", 20)]
    [InlineData("pause", "half", 5)]
    public void A_call_may_change_its_own_sequence(string word, string calls, float x)
    {
        // The call below captures this variable before it gets its motion, which works because no
        // call comes before the first step.
        Motion motion = null!;
        bool asked = false;
        motion = _node.MoveTo(new Vector2(20, 0), 2).Eased(Ease.Linear)
            .At(.5f, () =>
            {
                _log.Add("half");
                // Asking just once lets the restarted round run past .5 to its end.
                if (!asked) Do(motion, word);
                asked = true;
            })
            .At(2, () => _log.Add("late")).Then(() => _log.Add("end")).OnDone(() => _log.Add("done"));
        // This step is longer than the sequence. After kill or pause the rest of it must be
        // dropped, which leaves x at .5 * 10 = 5. The second step would bring to light any call
        // that is made twice.
        World.Step(3);
        World.Step(3);
        Assert.Equal(calls, string.Join(' ', _log));
        Assert.Equal(x, _node.Position.X);
    }

    [Fact]
    public void An_awaited_motion_tells_whether_it_came_to_its_end()
    {
        using var cancel = new CancellationTokenSource();
        var owner = new Node("owner");
        // The motions end in different ways: 0 plays out, 1 is killed, 2 completed, 3 completed
        // silently, 4 delayed until its owner goes, and 5 cancelled. Only 0 and 2 give true; a
        // silent completion counts as not having come to the end, though it sets the final values.
        Motion[] motions = [.. Enumerable.Range(0, 6).Select(_ => Motion.Sequence(owner).Wait(1))];
        Promise<bool>[] waits = [.. motions.Select((motion, i) => motion.WhenOver(i == 5 ? cancel.Token : default))];
        motions[1].Kill();
        motions[2].Complete();
        motions[3].CompleteSilently();
        motions[4].Delayed(5);
        cancel.Cancel();
        // Cancel itself settles nothing. The next step does: it fails the wait with the caller's
        // token and ends the motion too.
        Assert.True(waits[5].IsPending);
        Step(1, 1);
        Assert.Equal([true, false, true, false], waits[..4].Select(wait => wait.Value));
        Assert.True(waits[4].IsPending);
        Assert.Equal(cancel.Token, Assert.IsType<OperationCanceledException>(waits[5].Error).CancellationToken);
        Assert.False(motions[5].IsActive);
        // Asked after its end, a motion answers at once.
        Assert.True(motions[0].WhenOver().Value);
        owner.Destroy();
        Step(2);
        Assert.False(waits[4].Value);
        Assert.Empty(Motions.All);
    }

    [Fact]
    public void A_kept_motion_can_be_awaited_each_time_it_plays()
    {
        using var cancel = new CancellationTokenSource();
        int left = 2;
        Motion motion = Motion.Sequence().Wait(1).Kept();
        // The first end takes left from 2 to 1 and restarts, the second takes it to 0 and kills.
        // Restarting within the call keeps the wait pending, and killing there doesn't turn its
        // answer to false, since the end was reached.
        motion.OnDone(() =>
        {
            if (--left > 0) motion.Restart();
            else motion.Kill();
        });
        Promise<bool> first = motion.WhenOver(cancel.Token);
        Step(1, 1);
        Assert.True(first.IsPending);
        Step(1, 1);
        Assert.True(first.Value);

        motion = Motion.Sequence().Wait(1).Kept();
        _ = motion.WhenOver(cancel.Token);
        Step(1, 1);
        motion.Restart();
        Promise<bool> second = motion.WhenOver();
        // This token belongs to a wait that was over with the first round, so cancelling it must
        // leave the second round and its wait alone.
        cancel.Cancel();
        Step(1, 1);
        Assert.True(second.Value);
    }

    [Fact]
    public void What_fails_ends_alone_and_is_reported_once()
    {
        // The drive would throw in frame after frame if it went on. It ends at its first error,
        // which gives one report, and the sequence still gets to its last call.
        Motion.Sequence()
            .Then(Motion.Drive(null, 1, _ => throw new InvalidOperationException("step")))
            .At(.2f, () => throw new InvalidOperationException("call"))
            .Then(() => _log.Add("end"));
        Step(8, .25f);
        Assert.Equal(["end"], _log);
        Assert.Equal(["step", "call"], TakeErrors());
    }

    /// <summary>
    /// Carries out one word of a script. What isn't listed is read as seconds, so a misspelt word
    /// throws a FormatException instead of going unnoticed. The invariant culture reads 0.25 alike
    /// on machines that write decimals with a comma.
    /// </summary>
    private void Do(Motion motion, string word)
    {
        switch (word)
        {
            case "kill": motion.Kill(); break;
            case "complete": motion.Complete(); break;
            case "completeSilently": motion.CompleteSilently(); break;
            case "pause": motion.Pause(); break;
            case "resume": motion.Resume(); break;
            case "restart": motion.Restart(); break;
            case "kept": motion.Kept(); break;
            case "delayed": motion.Delayed(.25f); break;
            case "looped": motion.Looped(); break;
            case "back": motion.BackAndForth(); break;
            case "fast": motion.Speed = 2; break;
            // Puts both values far off their way, so a restart has to bring back the remembered
            // start and can't go on from what it finds.
            case "move": (_node.Position, _value) = (new Vector3(99, 0, 0), 99); break;
            default: World.Step(float.Parse(word, CultureInfo.InvariantCulture)); break;
        }
    }
}
