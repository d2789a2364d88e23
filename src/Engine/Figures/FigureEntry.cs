namespace Tillory.Engine;

/// <summary>One playing of an animation: waiting for its turn, playing, or over. What has been replaced tells nothing after <see cref="Ended"/>.</summary>
public sealed class FigureEntry
{
    private readonly FigurePlayer _player;
    private double _place;
    private int _nextEvent;
    private int _passes;
    private bool _isPassOver;
    private float _mixDuration;

    internal FigureEntry(FigurePlayer player, FigureAnimation animation, bool loop, float delay, float mixDuration)
    {
        _player = player;
        Animation = animation;
        IsLooping = loop && animation.Duration > 0;
        Delay = delay;
        _mixDuration = mixDuration;
    }

    /// <summary>It begins, after what played before has ended.</summary>
    public event Action? Started;

    /// <summary>It has played to its end. A loop tells it after every pass.</summary>
    public event Action? Completed;

    /// <summary>Something else takes its place, or the player was cleared. One that nothing follows holds its last pose and does not end.</summary>
    public event Action? Ended;

    public FigureAnimation Animation { get; }
    public string Name => Animation.Name;
    public float Duration => Animation.Duration;
    public bool IsLooping { get; }

    /// <summary>It has been played to its end at least once.</summary>
    public bool IsComplete => _passes > 0;

    /// <summary>Multiplies with the player's; 0 stands still.</summary>
    public float TimeScale
    {
        get;
        set => field = FigurePlayer.SpeedOf(value);
    } = 1;

    /// <summary>How many seconds it takes to melt out of the pose before it.</summary>
    public float MixDuration
    {
        get => _mixDuration;
        set
        {
            _mixDuration = value;
            _player.MarkMoved();
        }
    }

    /// <summary>
    /// Seconds of the animation since its beginning, all passes of a loop together. Setting it leaps there and tells nothing of what lies between.
    /// </summary>
    public float Time
    {
        get => (float)(IsLooping ? _passes * (double)Duration + Place : _place);
        set
        {
            _passes = IsLooping ? Math.Max(0, (int)Math.Ceiling(value / Duration) - 1) : 0;
            _place = Math.Clamp(value - _passes * (double)Duration, 0, Duration);
            _isPassOver = false;
            _nextEvent = Array.FindIndex(Animation.Events, notice => notice.Time >= _place);
            if (_nextEvent < 0) _nextEvent = Animation.Events.Length;
            _player.MarkMoved();
        }
    }

    /// <summary>What plays after it, and when: see <see cref="FigurePlayer.Queue"/>.</summary>
    internal FigureEntry? Next { get; set; }

    /// <summary>What plays after it is the first of its round.</summary>
    internal bool EndsRound { get; set; }

    internal float Delay { get; }

    /// <summary>Seconds since it began, whatever its own time scale.</summary>
    internal double Age { get; private set; }

    /// <summary>The second of the animation that it shows.</summary>
    internal double Place => _isPassOver && IsLooping ? 0 : _place;

    /// <summary>Seconds until it has something to tell.</summary>
    internal double UntilNotice
    {
        get
        {
            if (_isPassOver) return double.PositiveInfinity;
            return Until(_nextEvent < Animation.Events.Length ? Animation.Events[_nextEvent].Time : Duration);
        }
    }

    /// <summary>Seconds until it makes room for the next one.</summary>
    internal double UntilNext
    {
        get
        {
            if (Next is not { } next) return double.PositiveInfinity;
            if (next.Delay > 0) return Math.Max(0, next.Delay - Age);
            double untilEnd = _isPassOver ? 0 : Until(Duration);
            return Math.Max(0, untilEnd + next.Delay);
        }
    }

    internal void Move(double seconds)
    {
        if (seconds > 0 && (!_isPassOver || Age < _mixDuration)) _player.MarkMoved();
        Age += seconds;
        if (!_isPassOver) _place = Math.Min(_place + seconds * TimeScale, Duration);
    }

    /// <summary>One of a round has its turn again.</summary>
    internal void BeginAnew()
    {
        if (Age <= 0 && _passes == 0) return;
        _place = 0;
        _nextEvent = 0;
        _passes = 0;
        _isPassOver = false;
        Age = 0;
    }

    /// <summary>A loop that has told of its pass begins the next one.</summary>
    internal void GoRound()
    {
        if (!_isPassOver || !IsLooping) return;
        _isPassOver = false;
        _place = 0;
        _nextEvent = 0;
    }

    /// <summary>Takes what is to be told now.</summary>
    internal FigureNotice TakeNotice()
    {
        if (_nextEvent < Animation.Events.Length) return new FigureNotice(this, FigureNoticeKind.Event, Animation.Events[_nextEvent++].Name);
        _isPassOver = true;
        _passes++;
        return new FigureNotice(this, FigureNoticeKind.Completed);
    }

    internal void Tell(FigureNoticeKind kind)
    {
        if (kind == FigureNoticeKind.Started) Started?.Invoke();
        else if (kind == FigureNoticeKind.Completed) Completed?.Invoke();
        else if (kind == FigureNoticeKind.Ended) Ended?.Invoke();
    }

    private double Until(float place) => place <= _place ? 0 : (place - _place) / TimeScale;
}
