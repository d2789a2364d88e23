namespace Tillory.Core.Controller;

/// <summary>The clock of the game, which every timer reads. Its times are UTC and stand still for the length of a frame.</summary>
public sealed class TimeController : RecordController<TimeControllerState>
{
    /// <summary>
    /// For how many seconds the game waits for a server's time, and longer while a login's first call is under way: it is tried again and again. After that,
    /// and at once without network, the device's clock counts. It may be wrong, and what it ends is gone for good.
    /// </summary>
    private const double Patience = 5;

    private readonly LocalTimeCtrl _local = new();

    /// <summary>Lasts as long as the program: a saved game from elsewhere must not bring its old time along.</summary>
    private BrainCloudTimeCtrl? _server;

    private ITimeCtrl _clock;
    private long _second;

    /// <summary>By how many seconds the device's clock was ahead of the game's when this one was chosen.</summary>
    private int _lead;

    private double _latestAnswer;
    private Func<bool> _isLoginUnderWay = static () => false;

    public TimeController(ISavedGame owner) : base(owner)
    {
        _clock = _local;
        UpdateTimes();
    }

    public override string Name => "time";

    /// <summary>
    /// It is known how late it is, or the clock was set back. Whoever is asked then says how much later something has begun than the game thought:
    /// its end moves by as much, and so it lasts as long as it should. Zero for everything that <see cref="NoteBegin"/> does not know.
    /// </summary>
    public EventBus<Func<string, TimeSpan>> OnTimeTold { get; } = new();

    /// <summary>
    /// There is a time to go by. Until then the game goes on from when the player left: what is over is over, but nobody knows what the days since
    /// have brought.
    /// </summary>
    public bool IsAvailable => _clock.IsAvailable;

    public bool IsUnavailable => _clock.IsUnavailable;

    /// <summary>The time of this frame.</summary>
    public DateTime InterpolatedTime { get; private set; }

    /// <summary>True for one frame of every second. For what does not need to look at the clock more often.</summary>
    public bool IsNewSecond { get; private set; }

    /// <summary>The time of this very moment, which no tester has moved.</summary>
    public DateTime CleanInterpolatedTime => _clock.InterpolatedTime;

    public DateTime ServerTime => _clock.ServerTime + Saved.TimeCheatOffset.Span;

    /// <summary>The time of this frame where the player is, to the hour.</summary>
    public DateTime TimeZoneTime { get; private set; }

    public static int TimeZoneHoursOffset => (int)MathF.Round((float)Time.Calendar.GetLocalNow().Offset.TotalHours);

    /// <summary>Days since 1970-01-01.</summary>
    public int InterpolatedDay => TimeUtils.GetDateTimeDay(InterpolatedTime);

    /// <inheritdoc cref="InterpolatedDay"/>
    public int TimeZoneInterpolatedDay => TimeUtils.GetDateTimeDay(TimeZoneTime);

    private bool IsAnswerAwaited =>
        SystemInfo.MayReach(Configs.Current.BrainCloudAddress)
            && Time.UnscaledNow <= _latestAnswer + (_isLoginUnderWay() ? BackendSettings.CallLimit.TotalSeconds : 0);

    /// <summary>Those who ask the server come after this one.</summary>
    public void Watch(Func<bool> isLoginUnderWay) => _isLoginUnderWay = isLoginUnderWay;

    /// <summary>Where a server is going to tell the time, the game goes on from when it was last played: to set the clock ahead brings nothing.</summary>
    public override void PostLoad()
    {
        if (_server is { IsAvailable: true })
        {
            // What came along with a farm from elsewhere was guessed there.
            Saved.Begun.Clear();
        }
        else if (Configs.Current.EnableCloud)
        {
            _server?.Reset();
            _server = new BrainCloudTimeCtrl(Saved.LastServerTimeOnStart == DateTime.MinValue ? _local.InterpolatedTime : Saved.LastServerTimeOnStart);
        }
        // Also without network: what has begun on a guess has to hear of the device's clock before it counts.
        _clock = (ITimeCtrl?)_server ?? _local;
        UpdateTimes();
        _lead = (int)(_local.InterpolatedTime - _clock.InterpolatedTime).TotalSeconds;
        _latestAnswer = Time.UnscaledNow + Patience;
        Listen<BrainCloudLoginSuccess>(_ =>
        {
            if (_server is { IsAvailable: true }) ChangeTo(_server);
        });
    }

    public override void Update()
    {
        if (!IsAvailable && !IsAnswerAwaited) ChangeTo(_local);
        if (_server != null) Saved.LastServerTimeOnStart = _clock.InterpolatedTime;
        DateTime last = InterpolatedTime;
        UpdateTimes();
        // The machine's clock was set back: whoever waits must not wait for as much longer.
        if (InterpolatedTime < last) OnTimeTold.Fire(static _ => TimeSpan.Zero);
        long second = InterpolatedTime.Ticks / TimeSpan.TicksPerSecond;
        IsNewSecond = second != _second;
        _second = second;
    }

    /// <summary>Something begins now that lasts for a while. Call it whenever its end is set anew.</summary>
    public void NoteBegin(string name)
    {
        if (_server is { IsAvailable: false }) Saved.Begun[name] = _lead;
    }

    private void ChangeTo(ITimeCtrl clock)
    {
        DateTime guess = InterpolatedTime;
        _clock = clock;
        UpdateTimes();
        TimeSpan jump = InterpolatedTime - guess;
        // One save: what has moved must not move again.
        using UnsaveGroup group = Owner.BeginUnsaveGroup(saveAnyways: false);
        OnTimeTold.Fire(name => FindDelay(name, jump));
        if (clock == _server && Saved.Begun.Count > 0)
        {
            Saved.Begun.Clear();
            // The login has sent the times of before, and other machines cannot tell what was a guess.
            Owner.UploadSoon();
        }
        foreach (string name in Saved.Begun.Keys.ToArray()) Saved.Begun[name] = 0;
        _lead = 0;
    }

    /// <summary>
    /// What has begun since the game was opened moves along with the time. For what is older, some of the jump is time that has passed since. Only the
    /// device's clock knows how much, and it may be wrong.
    /// </summary>
    private TimeSpan FindDelay(string name, TimeSpan jump)
    {
        if (!Saved.Begun.TryGetValue(name, out int lead)) return TimeSpan.Zero;
        TimeSpan passed = TimeSpan.FromSeconds((long)_lead - lead);
        return new TimeSpan(Math.Min(jump.Ticks, Math.Max(0, (jump - passed).Ticks)));
    }

    private void UpdateTimes()
    {
        InterpolatedTime = _clock.InterpolatedTime + Saved.TimeCheatOffset.Span;
        TimeZoneTime = InterpolatedTime.AddHours(TimeZoneHoursOffset);
    }
}
