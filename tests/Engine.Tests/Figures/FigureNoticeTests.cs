/*
 * Records what a FigurePlayer tells about its entries and compares it with written plans. The
 * constructor hooks Tell to the player's four notices, so _told holds them in order, each with the
 * moment in _now. Every plan runs twice, in steps of a hundredth and in one long step, and both
 * runs must tell the same. Two further tests start animations from within a notice.
 */
using System.Globalization;

namespace Tillory.Engine.Tests.Figures;

public class FigureNoticeTests : WorldTest
{
    private readonly FigurePlayer _player = new() { Data = TestFigure.Create() };
    private readonly List<string> _told = [];
    /// <summary>
    /// Moved by the stepping loop alone, so what a plan causes by its own calls to Advance is noted
    /// at 0.
    /// </summary>
    private float _now;

    public FigureNoticeTests()
    {
        _player.Started += entry => Tell("start", entry.Name);
        _player.Completed += entry => Tell("complete", entry.Name);
        _player.Ended += entry => Tell("end", entry.Name);
        _player.EventReached += name => Tell("event", name);
    }

    /// <summary>work lasts 1 s and hits at 0.3, wait lasts 0.5 s and ticks at its beginning, rest lasts 2 s.</summary>
    public static TheoryData<string, Action<FigurePlayer>, float, string> Plans => new()
    {
        { "once", player => player.Play("work"), 3, "0 start work, 0.3 event hit, 1 complete work" },
        { "a loop completes every pass", player => player.Play("wait", true), 1.25f, "0 start wait, 0 event tick, 0.5 complete wait, 0.5 event tick, 1 complete wait, 1 event tick" },
        {
            "a queue, the last one loops", player =>
            {
                // Without a delay each entry waits for the end of the one before it: rest begins
                // at 1 and wait at 1 + 2 = 3.
                player.Play("work");
                player.Queue("rest");
                player.Queue("wait", true);
            },
            3.6f, "0 start work, 0.3 event hit, 1 complete work, 1 end work, 1 start rest, 3 complete rest, 3 end rest, 3 start wait, 3 event tick, 3.5 complete wait, 3.5 event tick"
        },
        {
            "a round begins again after its last animation, until something is queued", player =>
            {
                // The 1.6 s passed here are noted as 0. They hold one round of 1.5 s and 0.1 s of
                // the next work, so its hit comes 0.2 s later and its end 0.9 s later. The queued
                // rest then waits for the whole round, up to 1.4.
                player.PlayRound(["work", "wait"]);
                player.Advance(1.6f);
                player.Queue("rest");
            },
            2, "0 start work, 0 event hit, 0 complete work, 0 end work, 0 start wait, 0 event tick, 0 complete wait, 0 end wait, 0 start work, 0.2 event hit, 0.9 complete work, 0.9 end work, 0.9 start wait, 0.9 event tick, 1.4 complete wait, 1.4 end wait, 1.4 start rest"
        },
        {
            "a round of one is a loop", player => player.QueueRound(["wait"]), .75f, "0 start wait, 0 event tick, 0.5 complete wait, 0.5 event tick"
        },
        {
            "a delay counts from the beginning, even of a loop or a short one", player =>
            {
                // Each delay counts from the beginning of the entry before it: work begins at 1.25
                // in the middle of a pass, and rest at 1.25 + 0.5 = 1.75. Both are cut short, so
                // neither that pass nor work completes.
                player.Play("wait", true);
                player.Queue("work", delay: 1.25f);
                player.Queue("rest", delay: .5f);
            },
            2, "0 start wait, 0 event tick, 0.5 complete wait, 0.5 event tick, 1 complete wait, 1 event tick, 1.25 end wait, 1.25 start work, 1.55 event hit, 1.75 end work, 1.75 start rest"
        },
        {
            "a loop that is left at the end of a pass tells of that pass and begins no other", player =>
            {
                // A pass now takes 0.5 * 1.4 = 0.7 s, so the delay falls exactly on the end of the
                // second pass, where a third tick could slip in.
                player.Play("wait", true).TimeScale = 1 / 1.4f;
                player.Queue("rest", delay: 1.4f);
            },
            1.5f, "0 start wait, 0 event tick, 0.7 complete wait, 0.7 event tick, 1.4 complete wait, 1.4 end wait, 1.4 start rest"
        },
        {
            "without delay the running pass is played out, with a negative one not quite", player =>
            {
                // 0.75 s is the middle of the second pass, so work waits another 0.25 s. Its own
                // end would be at 1.25, and -0.5 brings rest forward to 0.75.
                player.Play("wait", true);
                player.Advance(.75f);
                player.Queue("work", delay: 0);
                player.Queue("rest", delay: -.5f);
            },
            1, "0 start wait, 0 event tick, 0 complete wait, 0 event tick, 0.25 complete wait, 0.25 end wait, 0.25 start work, 0.55 event hit, 0.75 end work, 0.75 start rest"
        },
        {
            "an entry's own speed moves its end but not a delay after its beginning", player =>
            {
                // At double speed work ends at 0.5. Rest needs 2 / 4 = 0.5 s and completes at 1,
                // yet wait comes a full second after rest began, at 1.5.
                player.Play("work").TimeScale = 2;
                player.Queue("rest").TimeScale = 4;
                player.Queue("wait", delay: 1);
            },
            1.6f, "0 start work, 0.15 event hit, 0.5 complete work, 0.5 end work, 0.5 start rest, 1 complete rest, 1.5 end rest, 1.5 start wait, 1.5 event tick"
        },
        {
            "an empty one takes no time and comes when it is due", player =>
            {
                // The 0.2 is a time for mixing, not a length: wait follows at 0. The second empty
                // entry has its delay of 0.75 counted from the beginning of wait.
                player.PlayEmpty(.2f);
                player.Queue("wait", true);
                player.QueueEmpty(0, .75f);
            },
            1, "0 start , 0 complete , 0 end , 0 start wait, 0 event tick, 0.5 complete wait, 0.5 event tick, 0.75 end wait, 0.75 start , 0.75 complete "
        },
        {
            "what is replaced does not complete, and what waited is forgotten", player =>
            {
                // The second Play ends work before its completion at 1 and drops the waiting wait,
                // which was never started and so is not told of.
                player.Play("work");
                player.Queue("wait");
                player.Advance(.5f);
                player.Play("rest");
            },
            2.1f, "0 start work, 0 event hit, 0 end work, 0 start rest, 2 complete rest"
        },
        {
            "a delay on an idle figure", player => player.Queue("rest", delay: .5f),
            1, "0 start , 0 complete , 0.5 end , 0.5 start rest"
        },
        {
            "a set time leaps over events, and a set end still completes", player =>
            {
                // The jump from 0 to 0.5 passes the hit at 0.3 silently. Advance(0) lets the
                // player take note of that time before the second jump to the end.
                player.Play("work").Time = .5f;
                player.Advance(0);
                player.Current!.Time = 1;
            },
            1, "0 start work, 0 complete work"
        },
        {
            "clear", player =>
            {
                player.Play("work");
                player.Queue("rest");
                player.Clear();
            },
            1, "0 start work, 0 end work"
        },
    };

    [Theory]
    [MemberData(nameof(Plans))]
    public void Notices_come_in_order_and_time_and_one_long_step_tells_the_same(string rule, Action<FigurePlayer> plan, float seconds, string expected)
    {
        // The first run: 100 steps a second, with _now moved before Advance so that a notice
        // carries the moment its step reaches.
        plan(_player);
        for (int step = 1; step <= seconds * 100; step++)
        {
            _now = step / 100f;
            _player.Advance(.01f);
        }
        string told = string.Join(", ", _told);
        Assert.True(told == expected, $"{rule}: {told}");

        string[] inSteps = [.. _told.Select(WithoutTime)];
        // Clear may itself tell of an end, so the list is emptied after it and not before.
        _player.Clear();
        _told.Clear();
        plan(_player);
        // One step over the whole time must still visit each event and change of entry in between.
        // The moments are left out of the comparison, since _now does not move here.
        _player.Advance(seconds);
        Assert.Equal(inSteps, _told.Select(WithoutTime));
    }

    [Fact]
    public void Whoever_is_told_of_an_end_may_play_the_next_animation_at_once()
    {
        void Next()
        {
            // Subscribes to the new entry and not to the player, so each entry calls Next for
            // itself. The count stops the chain: it is 4 and then 8 at the two completions within
            // 1.2 s.
            if (_told.Count < 9) _player.Play("wait").Completed += Next;
        }
        Action<FigureEntry> once = null!;
        once = entry =>
        {
            // Leaves the list of listeners while that list is being called; the others must still
            // be told, and this one not again.
            _player.Completed -= once;
            _told.Add("once");
        };
        _player.Completed += once;
        Next();
        _player.Advance(1.2f);
        // The player's own listeners hear of a completion before the entry's, so "once" stands
        // before the end that Next causes by playing again.
        Assert.Equal("start wait, event tick, complete wait, once, end wait, start wait, event tick, complete wait, end wait, start wait, event tick", string.Join(", ", _told).Replace("0 ", ""));
        // Two passes of 0.5 s are used up, and the remaining 0.2 s go to the third entry within
        // the same Advance.
        Assert.Equal(.2f, _player.Current!.Time, .001f);
    }

    [Fact]
    public void Animations_without_length_that_start_each_other_do_not_hold_up_the_frame()
    {
        int plays = 0;
        void Next()
        {
            plays++;
            // An unknown name gives an entry without length, which completes without using up
            // time. Each completion plays another, so Advance has to stop by a limit of its own.
            _player.Play("nonsense", true).Completed += Next;
        }
        Next();
        _player.Advance(1);
        // At least one restart must happen, and the number must stay bounded; the missing
        // animation is still reported a single time.
        Assert.InRange(plays, 2, 1000);
        Assert.Equal(["The figure man has no animation \"nonsense\"."], TakeErrors());
    }

    // To a twentieth of a second: a notice comes in the step that passes its moment.
    private void Tell(string what, string name) => _told.Add(string.Create(CultureInfo.InvariantCulture, $"{Math.Round(_now * 20) / 20} {what} {name}"));

    /// <summary>
    /// Keeps the space before the words, which does no harm as both sides of the comparison are cut
    /// the same way.
    /// </summary>
    private static string WithoutTime(string notice) => notice[notice.IndexOf(' ')..];
}
