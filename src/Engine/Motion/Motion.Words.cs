namespace Tillory.Engine;

// What a motion is told before it begins. Each word returns the motion, or the sequence it became part of, for the next one.
public abstract partial class Motion
{
    private Ease _ease;
    private double _delay;
    private float _speed = 1;
    private int _cycles = 1; // 0: without end
    private bool _backAndForth;
    private bool _kept;
    private Action? _done;

    /// <summary>For finding it among <see cref="Motions.All"/>.</summary>
    public string Id { get; private set; } = "";

    /// <summary>The motion ends quietly when its owner is destroyed.</summary>
    public EngineObject? Owner { get; private set; }

    public MotionClock Clock { get; private set; }

    /// <summary>May be changed while it plays.</summary>
    public float Speed
    {
        get => Whole._speed;
        set => Whole._speed = value;
    }

    /// <summary>An empty sequence.</summary>
    public static Motion Sequence(EngineObject? owner = null) => new Timeline(owner);

    /// <summary>Goes on with another motion at the end.</summary>
    public Motion Then(Motion next)
    {
        Timeline line = Line;
        return line.Put(line.Tip, next);
    }

    public Motion Then(Action call)
    {
        Timeline line = Line;
        return line.Put(line.Tip, call);
    }

    public Motion Wait(float seconds)
    {
        Timeline line = Line;
        return line.PutPause(line.Tip, seconds);
    }

    /// <summary>Begins together with what was put in last.</summary>
    public Motion With(Motion other)
    {
        Timeline line = Line;
        return line.Put(line.Latest, other);
    }

    /// <summary>Begins at a time counted from the beginning of the sequence.</summary>
    public Motion At(float seconds, Motion other) => Line.Put(seconds, other);

    public Motion At(float seconds, Action call) => Line.Put(seconds, call);

    /// <summary>On a sequence this is the ease of the whole, over those of its parts.</summary>
    public Motion Eased(Ease ease)
    {
        Free._ease = ease;
        return this;
    }

    public Motion Delayed(float seconds)
    {
        Free._delay = seconds;
        _clock = -seconds;
        return this;
    }

    /// <summary>Begins anew each time it ends.</summary>
    /// <param name="times">0 is without end.</param>
    public Motion Looped(int times = 0)
    {
        Free._cycles = times;
        return this;
    }

    /// <summary>Goes to its end, back, and so on. Callbacks are called on the way forth.</summary>
    /// <param name="times">Each way counts; 0 is without end.</param>
    public Motion BackAndForth(int times = 0)
    {
        Free._cycles = times;
        _backAndForth = true;
        return this;
    }

    /// <summary>Can be restarted after its end, until it is killed.</summary>
    public Motion Kept()
    {
        Free._kept = true;
        return this;
    }

    public Motion Named(string id)
    {
        Free.Id = id;
        return this;
    }

    public Motion OwnedBy(EngineObject? owner)
    {
        Free.Owner = owner;
        return this;
    }

    public Motion On(MotionClock clock)
    {
        Free.Clock = clock;
        return this;
    }

    public Motion AtSpeed(float speed)
    {
        Free._speed = speed;
        return this;
    }

    public Motion OnDone(Action call)
    {
        Free._done += call;
        return this;
    }

    private Motion Free => IsWhole ? this : throw new InvalidOperationException("A motion is told how to move before it becomes part of a sequence.");

    /// <summary>The sequence that this motion is, belongs to, or now begins.</summary>
    private Timeline Line => Whole as Timeline ?? new Timeline(Owner) { Id = Id, Clock = Clock, _kept = _kept }.Put(0, this);
}
