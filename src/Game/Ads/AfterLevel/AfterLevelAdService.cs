namespace Tillory.Service.Loading;

/// <summary>Shows the ad after a level, and lets others wait until it has begun or is over.</summary>
public static class AfterLevelAdService
{
    /// <summary>Seconds. An ad that has not begun by then will not come.</summary>
    private const float StartTimeOut = 5;

    /// <summary>Null while no ad is on its way.</summary>
    private static bool? _isAdStarted;

    /// <summary>Whether the player has seen the ad. Null until that is known.</summary>
    private static bool? _answer;

    static AfterLevelAdService() => World.Cleared += static () => _isAdStarted = null;

    /// <summary>False when there is no ad. Then nobody is called back.</summary>
    /// <param name="adBlock">Keeps the player's taps from the scene until the ad has begun.</param>
    public static bool TryShowAfterLevelVideo(Node? adBlock, Action<bool>? onFinish, AdvertisementController ads)
    {
        if (!TryBegin(onFinish, ads)) return false;
        WaitAdFinish(adBlock, ads).Forget();
        return true;
    }

    /// <summary>Done when the ad is over. False when there was none.</summary>
    /// <inheritdoc cref="TryShowAfterLevelVideo"/>
    public static async Task<bool> TryShowAfterLevelVideoAsync(Node? adBlock, Action<bool>? onFinish, AdvertisementController ads) =>
        TryBegin(onFinish, ads) && await WaitAdFinish(adBlock, ads);

    /// <summary>An ad of another service covers the game, which is paused by it. One of our own has begun only when it is over.</summary>
    public static ValueTask WaitAdStarted() => Frames.Until(static () => _isAdStarted != false);

    private static bool TryBegin(Action<bool>? onFinish, AdvertisementController ads)
    {
        _isAdStarted = false;
        _answer = null;
        GamePauseWatcher.Instance.OnPause.Subscribe(typeof(AfterLevelAdService), OnPause);
        if (ads.TryShowAfterLevelInterstitial(Answer)) return true;
        End(null);
        return false;

        void Answer(bool isSeen)
        {
            _answer = isSeen;
            onFinish?.Invoke(isSeen);
        }
    }

    private static async Task<bool> WaitAdFinish(Node? adBlock, AdvertisementController ads)
    {
        double end = Time.UnscaledNow + StartTimeOut;   // a paused level must not wait for ever
        try
        {
            SetActive(adBlock, true);
            await Frames.Until(() => ads.IsShowingAd || _answer != null || Time.UnscaledNow >= end);
            if (!ads.IsShowingAd) return _answer == true;
            SetActive(adBlock, false);
            await Frames.Until(() => !ads.IsShowingAd);
            return true;
        }
        finally
        {
            End(adBlock);
        }
    }

    private static void End(Node? adBlock)
    {
        SetActive(adBlock, false);
        _isAdStarted = null;
        GamePauseWatcher.SafeInstance?.OnPause.Unsubscribe(OnPause);
    }

    private static void OnPause(bool isPaused) => _isAdStarted = true;

    private static void SetActive(Node? adBlock, bool isActive)
    {
        if (adBlock.IsAlive()) adBlock!.Active = isActive;
    }
}
