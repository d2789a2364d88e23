namespace Tillory.Core.Controller.Ads.AppLovin;

/// <summary>One kind of ad. What cannot be loaded is tried again, after longer and longer pauses.</summary>
internal sealed class AppLovinAdUnit(AdType type, string id)
{
    private const int LongestPauseAttempt = 6;

    private int _retryAttempt;
    private float? _retryTimer;

    public AdType Type => type;
    public string Id => id;

    /// <summary>Why the last one could not be shown.</summary>
    public AdError? Error { get; set; }

    public void OnLoaded()
    {
        _retryAttempt = 0;
        _retryTimer = null;
        Error = null;
    }

    public void OnLoadFailed() => _retryTimer = 1 << Math.Min(LongestPauseAttempt, ++_retryAttempt);

    /// <summary>True once for each pause.</summary>
    public bool IsRetryDue(float seconds)
    {
        _retryTimer -= seconds;
        if (_retryTimer is not <= 0) return false;
        _retryTimer = null;
        return true;
    }
}
