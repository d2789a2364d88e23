namespace QN.Backend;

/// <summary>The time that the backend told at the last login, carried on by seconds that no player can change.</summary>
public sealed class BrainCloudTimeController
{
    /// <summary>No clock that is right tells a later one. At the end of all dates the game's timers would leave them.</summary>
    private static readonly long LatestTime = TimeUtils.ConvertToUnixMsTimestamp(new DateTime(2200, 1, 1));

    private double _lastRequest;
    private double _lastAnswer;

    public BrainCloudTimeController() : this(TimeUtils.GetOriginTime()) { }

    /// <param name="begin">Counts until the first login.</param>
    public BrainCloudTimeController(DateTime begin)
    {
        ServerTime = begin;
        EventManager.Subscribe<BrainCloudLoginSuccess>(this, OnLoginSuccess);
        EventManager.Subscribe<BrainCloudLoginFailure>(this, OnLoginFailure);
    }

    public DateTime ServerTime { get; private set; }

    public DateTime InterpolatedTime => ServerTime.AddSeconds(Time.Real - _lastAnswer);

    /// <summary>A login has told the time.</summary>
    public bool IsAvailable => _lastAnswer > 0;

    /// <summary>There was a login, and it told no time.</summary>
    public bool IsUnavailable => !IsAvailable && _lastRequest > 0;

    public void Reset()
    {
        EventManager.Unsubscribe<BrainCloudLoginSuccess>(OnLoginSuccess);
        EventManager.Unsubscribe<BrainCloudLoginFailure>(OnLoginFailure);
    }

    private void OnLoginSuccess(BrainCloudLoginSuccess login)
    {
        _lastRequest = Time.Real;
        // An answer without a time must not throw all timers back to 1970.
        if (login.UserInfo.server_time <= 0 || login.UserInfo.server_time > LatestTime) return;
        ServerTime = TimeUtils.ConvertFromUnixMsTimestamp(login.UserInfo.server_time);
        _lastAnswer = Time.Real;
    }

    private void OnLoginFailure(BrainCloudLoginFailure login) => _lastRequest = Time.Real;
}
