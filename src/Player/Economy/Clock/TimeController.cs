namespace Tillory.Core.Controller;

/// <summary>The clock of the game, which every timer reads. Its times are UTC and stand still for the length of a frame.</summary>
public sealed class TimeController : RecordController<TimeControllerState>
{
    private readonly LocalTimeCtrl _local = new();

    /// <summary>Lasts as long as the program: a saved game from elsewhere must not bring its old time along.</summary>
    private BrainCloudTimeCtrl? _server;

    private ITimeCtrl _clock;
    private long _second;

    public TimeController(ISavedGame owner) : base(owner)
    {
        _clock = _local;
        UpdateTimes();
    }

    public override string Name => "time";

    /// <summary>The server's first answer has moved the time on by this much.</summary>
    public EventBus<TimeSpan> OnTimeTold { get; } = new();

    /// <summary>The server has not answered yet: it is as late as when the player left.</summary>
    public bool IsGuess { get; private set; }

    /// <summary>There is a time to go by.</summary>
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

    /// <summary>Where a server is going to tell the time, the game goes on from when it was last played: to set the clock ahead brings nothing.</summary>
    public override void PostLoad()
    {
        if (Configs.Current.EnableCloud && _server is not { IsAvailable: true })
        {
            _server?.Reset();
            _server = new BrainCloudTimeCtrl(Saved.LastServerTimeOnStart == DateTime.MinValue ? _local.InterpolatedTime : Saved.LastServerTimeOnStart);
        }
        ChooseClock();
        Listen<BrainCloudLoginSuccess>(_ => HearTime());
    }

    public override void Update()
    {
        if (_clock is BrainCloudTimeCtrl) Saved.LastServerTimeOnStart = _clock.InterpolatedTime;
        UpdateTimes();
        long second = InterpolatedTime.Ticks / TimeSpan.TicksPerSecond;
        IsNewSecond = second != _second;
        _second = second;
    }

    private void ChooseClock()
    {
        _clock = _server != null && (_server.IsAvailable || SystemInfo.MayReach(Configs.Current.BrainCloudAddress)) ? _server : _local;
        UpdateTimes();
    }

    private void HearTime()
    {
        (DateTime before, bool wasGuess) = (InterpolatedTime, IsGuess);
        ChooseClock();
        if (wasGuess && !IsGuess) OnTimeTold.Fire(InterpolatedTime - before);
    }

    private void UpdateTimes()
    {
        IsGuess = !_clock.IsAvailable;
        InterpolatedTime = _clock.InterpolatedTime + Saved.TimeCheatOffset.Span;
        TimeZoneTime = InterpolatedTime.AddHours(TimeZoneHoursOffset);
    }
}
