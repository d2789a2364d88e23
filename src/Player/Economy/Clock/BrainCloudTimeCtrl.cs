namespace Tillory.Core.Controller;

/// <summary>The time that the server told at the last login, carried on by seconds that no player can change.</summary>
/// <param name="begin">Counts until the first login.</param>
public sealed class BrainCloudTimeCtrl(DateTime begin) : ITimeCtrl
{
    private double _toldAt = Time.Real;

    public bool IsAvailable { get; private set; }

    public bool IsUnavailable { get; private set; }

    public DateTime ServerTime { get; private set; } = begin;

    public DateTime InterpolatedTime => ServerTime.AddSeconds(Time.Real - _toldAt);

    /// <param name="serverTime">Null when the login failed or told no time. A time told earlier still counts then.</param>
    public void OnLogin(DateTime? serverTime)
    {
        IsAvailable |= serverTime != null;
        IsUnavailable = !IsAvailable;
        if (serverTime is not { } told) return;
        ServerTime = told;
        _toldAt = Time.Real;
    }
}
