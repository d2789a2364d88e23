namespace Tillory.Core.Controller;

/// <summary>The clock of the game, which every timer reads. Its times are UTC and stand still for the length of a frame.</summary>
public sealed class TimeController : RecordController<TimeControllerState>
{
    private ITimeCtrl _clock = new LocalTimeCtrl();
    private long _second;

    public TimeController(ISavedGame owner) : base(owner) => UpdateTimes();

    public override string Name => "time";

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
        bool isServerExpected = Configs.Current.EnableCloud && InternetConnection.IsAvailable;
        _clock = isServerExpected ? CreateServerClock() : new LocalTimeCtrl();
        UpdateTimes();
    }

    /// <summary>To be called after every login to the cloud.</summary>
    /// <inheritdoc cref="BrainCloudTimeCtrl.OnLogin"/>
    public void OnServerLogin(DateTime? serverTime)
    {
        BrainCloudTimeCtrl? server = _clock as BrainCloudTimeCtrl;
        if (server == null && serverTime != null) _clock = server = CreateServerClock();
        server?.OnLogin(serverTime);
    }

    public override void Update()
    {
        if (_clock is BrainCloudTimeCtrl) Saved.LastServerTimeOnStart = _clock.InterpolatedTime;
        UpdateTimes();
        long second = InterpolatedTime.Ticks / TimeSpan.TicksPerSecond;
        IsNewSecond = second != _second;
        _second = second;
    }

    private BrainCloudTimeCtrl CreateServerClock() =>
        new(Saved.LastServerTimeOnStart == DateTime.MinValue ? new LocalTimeCtrl().InterpolatedTime : Saved.LastServerTimeOnStart);

    private void UpdateTimes()
    {
        InterpolatedTime = _clock.InterpolatedTime + Saved.TimeCheatOffset.Span;
        TimeZoneTime = InterpolatedTime.AddHours(TimeZoneHoursOffset);
    }
}
