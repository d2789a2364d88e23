using System.Numerics;

namespace Tillory.Engine;

/// <summary>
/// Plays the animations of a figure one after the other. Notices come at the moment they are due, so one long step tells the same as many short ones,
/// and whoever gets one may play something else at once, which then takes the rest of the step.
/// Bones and slots are worked out when somebody looks at them: a figure that nobody sees costs next to nothing.
/// </summary>
public sealed class FigurePlayer
{
    private const double SameMoment = 1e-5;

    // Only animations without length that start each other without end get there; they go on in the next frame.
    private const int MostNoticesOfAMoment = 100;

    private const float MostSpeed = 1000;

    private static readonly FigureAnimation Empty = Missing("");

    private readonly Queue<FigureNotice> _untold = new();
    private FigurePose? _pose;
    private string _skin = "";
    private bool _isMirrored;
    private bool _isBlending;
    private bool _hasMoved = true;
    private bool _isTelling;

    public event Action<FigureEntry>? Started;

    /// <summary>An animation, or a pass of a loop, has played to its end.</summary>
    public event Action<FigureEntry>? Completed;

    public event Action<FigureEntry>? Ended;

    /// <summary>The animation reached one of the moments that its author named: "step", "egg" …</summary>
    public event Action<string>? EventReached;

    /// <summary>Another figure stands in its setup pose until something is played. It keeps the skin if it has one of that name.</summary>
    public FigureData? Data
    {
        get => _pose?.Data;
        set
        {
            if (value == Data) return;
            _pose = value == null ? null : new FigurePose(value, this) { Skin = value.FindSkin(_skin) };
            Clear();
        }
    }

    /// <summary>Empty for the figure as it was drawn.</summary>
    public string Skin
    {
        get => _skin;
        set
        {
            _skin = value;
            MarkMoved();
            if (_pose is not { } pose) return;
            pose.Skin = pose.Data.FindSkin(value);
            if (pose.Skin == null && value.Length > 0) Report.ErrorOnce($"The figure {pose.Data.Address} has no skin \"{value}\".");
        }
    }

    /// <summary>Multiplies with those of the entry and of the component; 0 stands still.</summary>
    public float TimeScale
    {
        get;
        set => field = SpeedOf(value);
    } = 1;

    /// <summary>Left and right are swapped around the figure's pivot.</summary>
    public bool IsMirrored
    {
        get => _isMirrored;
        set
        {
            _isMirrored = value;
            MarkMoved();
        }
    }

    /// <summary>Called when the figure no longer stands as somebody has seen it.</summary>
    internal Action? Moved { get; init; }

    /// <summary>What plays, or holds its last pose.</summary>
    public FigureEntry? Current { get; private set; }

    /// <summary>
    /// Plays an animation now, in place of what plays and waits. One that the figure does not have is
    /// reported and over at once, so that whoever waits for its end goes on.
    /// </summary>
    public FigureEntry Play(string animation, bool loop = false) => Start(Make(Find(animation), loop, 0, Current));

    /// <summary>Shows the setup pose now, in place of what plays and waits. It is over at once.</summary>
    public FigureEntry PlayEmpty(float mixDuration = 0) => Start(new FigureEntry(this, Empty, false, 0, mixDuration));

    /// <summary>Plays an animation after all that plays and waits.</summary>
    /// <param name="delay">
    /// Above 0: seconds after the beginning of the one before. Otherwise it follows the end of the one before, or of a loop's pass, so many seconds earlier.
    /// </param>
    public FigureEntry Queue(string animation, bool loop = false, float delay = 0) => Append(Make(Find(animation), loop, delay, Last()));

    /// <summary>Plays animations in turn, again and again, in place of what plays and waits.</summary>
    public void PlayRound(IReadOnlyList<string> animations) => Start(MakeRound(animations, Current));

    /// <summary>Plays animations in turn, again and again, after all that plays and waits.</summary>
    public void QueueRound(IReadOnlyList<string> animations) => Append(MakeRound(animations, Last()));

    /// <summary>Shows the setup pose after all that plays and waits.</summary>
    /// <param name="delay">As for <see cref="Queue"/>.</param>
    public FigureEntry QueueEmpty(float mixDuration = 0, float delay = 0) => Append(new FigureEntry(this, Empty, false, delay, mixDuration));

    /// <summary>Nothing plays and nothing waits: the figure stands in its setup pose, and what comes next begins without blending.</summary>
    public void Clear()
    {
        FigureEntry? old = Current;
        Current = null;
        _isBlending = false;
        MarkMoved();
        if (old == null) return;
        _untold.Enqueue(new FigureNotice(old, FigureNoticeKind.Ended));
        TellNotices();
    }

    /// <summary>None, after a report, when the figure has no slot of this name.</summary>
    public PosedSlot? Slot(string name)
    {
        if (_pose is not { } pose) return null;
        if (pose.Data.FindSlot(name) is >= 0 and int index) return pose.Slots[index];
        Report.ErrorOnce($"The figure {pose.Data.Address} has no slot \"{name}\".");
        return null;
    }

    /// <summary>From the space of a bone, with its joint at 0 0, to that of the figure's object. An unknown bone is reported and stands on the pivot.</summary>
    public Matrix3x2 Bone(string name)
    {
        if (_pose is not { } pose) return Matrix3x2.Identity;
        if (pose.Data.FindBone(name) is >= 0 and int index) return Posed(pose).Bones[index];
        Report.ErrorOnce($"The figure {pose.Data.Address} has no bone \"{name}\".");
        return Matrix3x2.Identity;
    }

    /// <summary>How long an animation is. 0 for one that the figure does not have.</summary>
    public float SecondsOf(string animation) => Data?.FindAnimation(animation)?.Duration ?? 0;

    /// <summary>Lets seconds pass.</summary>
    public void Advance(float seconds)
    {
        double left = float.IsFinite(seconds) ? Math.Max(0, seconds) : 0;
        for (int notices = 0; Current is { } entry && notices < MostNoticesOfAMoment; notices++)
        {
            double untilNext = entry.UntilNext;
            if (untilNext <= SameMoment && entry.UntilNotice > SameMoment)
            {
                Start(entry.Next!);
                continue;
            }
            entry.GoRound();
            bool isNoticeFirst = entry.UntilNotice <= untilNext + SameMoment;
            double step = isNoticeFirst ? entry.UntilNotice : untilNext, way = left * TimeScale;
            if (step > way)
            {
                entry.Move(way);
                return;
            }
            entry.Move(step);
            if (step > 0)
            {
                left -= step / TimeScale;
                notices = 0;
            }
            if (!isNoticeFirst) continue;
            _untold.Enqueue(entry.TakeNotice());
            TellNotices();
        }
    }

    /// <summary>Adds the figure's pictures, furthest back first.</summary>
    /// <param name="world">From the space of the figure's object to the world's.</param>
    public void Draw(DrawList list, in Matrix3x2 world, Color color)
    {
        if (_pose is { } pose) Posed(pose).Draw(list, world, color);
    }

    /// <summary>What came out of a division by zero is no speed: then it is the normal one.</summary>
    internal static float SpeedOf(float value) => float.IsFinite(value) ? Math.Clamp(value, 0, MostSpeed) : 1;

    /// <summary>What a component was authored with.</summary>
    internal void Begin(string skin, string animation, bool loop)
    {
        if (skin.Length > 0) Skin = skin;
        if (animation.Length > 0) Play(animation, loop);
    }

    internal void MarkMoved()
    {
        if (_hasMoved) return;
        _hasMoved = true;
        Moved?.Invoke();
    }

    /// <summary>Brings a pose up to date, unless it is that of an earlier figure.</summary>
    internal FigurePose Posed(FigurePose pose)
    {
        if (!_hasMoved || pose != _pose) return pose;
        _hasMoved = false;
        float share = _isBlending && Current is { } entry && entry.Age < entry.MixDuration ? Ease.InOutSine.At((float)entry.Age / entry.MixDuration) : 1;
        pose.Take(Current?.Animation ?? Empty, (float)(Current?.Place ?? 0), share, _isMirrored);
        return pose;
    }

    private static FigureAnimation Missing(string name) => new() { Name = name, Duration = 0, Bones = [], Alphas = [], Pictures = [], Events = [] };

    private FigureAnimation Find(string name)
    {
        if (Data is not { } data) return Missing(name);
        if (data.FindAnimation(name) is { } found) return found;
        Report.ErrorOnce($"The figure {data.Address} has no animation \"{name}\".");
        return Missing(name);
    }

    private FigureEntry? Last()
    {
        FigureEntry? last = Current;
        while (last is { EndsRound: false, Next: { } next }) last = next;
        return last;
    }

    private FigureEntry Make(FigureAnimation animation, bool loop, float delay, FigureEntry? before) =>
        new(this, animation, loop, delay, before == null ? 0 : Data?.MixBetween(before.Animation, animation) ?? 0);

    private FigureEntry Append(FigureEntry entry)
    {
        if (Current == null && entry.Delay <= 0) return Start(entry);
        FigureEntry last = Last() ?? PlayEmpty();
        last.Next = entry;
        last.EndsRound = false;
        return entry;
    }

    private FigureEntry MakeRound(IReadOnlyList<string> animations, FigureEntry? before)
    {
        FigureEntry first = Make(Find(animations[0]), animations.Count == 1, 0, before), last = first;
        if (first.IsLooping) return first;
        for (int i = 1; i < animations.Count; i++) last = last.Next = Make(Find(animations[i]), false, 0, last);
        last.Next = first;
        last.EndsRound = true;
        return first;
    }

    private FigureEntry Start(FigureEntry entry)
    {
        FigureEntry? old = Current;
        // Nobody has seen an entry that was replaced in the moment it began: the pose before it stays the one to melt out of.
        if (old is { Age: > 0 } && _pose is { } pose)
        {
            Posed(pose).Keep();
            _isBlending = true;
        }
        Current = entry;
        entry.BeginAnew();
        MarkMoved();
        if (old != null) _untold.Enqueue(new FigureNotice(old, FigureNoticeKind.Ended));
        _untold.Enqueue(new FigureNotice(entry, FigureNoticeKind.Started));
        TellNotices();
        return entry;
    }

    // Whoever is told may change what plays. What comes of that is told after everybody knows the first thing.
    private void TellNotices()
    {
        if (_isTelling) return;
        _isTelling = true;
        try
        {
            while (_untold.TryDequeue(out FigureNotice notice))
            {
                notice.Entry.Tell(notice.Kind);
                if (notice.Kind == FigureNoticeKind.Event) EventReached?.Invoke(notice.Event);
                else ListenersOf(notice.Kind)?.Invoke(notice.Entry);
            }
        }
        finally
        {
            _isTelling = false;
        }
    }

    private Action<FigureEntry>? ListenersOf(FigureNoticeKind kind) => kind switch
    {
        FigureNoticeKind.Started => Started,
        FigureNoticeKind.Completed => Completed,
        _ => Ended,
    };
}
