namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Says how the ad window behaves for one ad of the network, and hears what the player does.</summary>
internal sealed class AdNetworkAdUnitHandler(
    AdCommonSettings common, AdNetworkSettings settings, IAdWindowManager windows, IAdTracker tracker, CompleteAdResponse ad, RequestTimer timer,
    Action? onSeen)
    : IAdUnitHandler
{
    // Whoever hears of it may show the next ad, so the window must have done with this one.
    private readonly TaskCompletionSource<CloseReason> _closed = new(TaskCreationOptions.RunContinuationsAsynchronously);

    /// <summary>The first thing that ended the show. What comes later does not count.</summary>
    public Task<CloseReason> Closed => _closed.Task;

    public bool IsClicked { get; private set; }

    private string PageUrl => ad.RedirectUrl.Length > 0 ? ad.RedirectUrl : ad.ClickUrl;

    public float? GetCloseAdButtonShowTimer(AdUnit adUnit) => ad.IsRewardedAd ? null : settings.InterstitialCloseButtonShowDelay;

    public float GetLoadingDelay(AdUnit adUnit) => timer.Get(RequestTimer.FullRequest);

    public bool IsClosableByBackButton(AdUnit adUnit) => false;

    public bool HasAdUrl(AdUnit adUnit) => PageUrl.Length > 0;

    public bool IsRewarded(AdUnit adUnit) => ad.IsRewardedAd;

    public void OpenAdUrl(AdUnit adUnit)
    {
        IsClicked = true;
        // Where both are the same, opening the page tells of the click.
        if (ad.ClickUrl.Length > 0 && ad.ClickUrl != PageUrl) tracker.SendClickTrackingRequest(ad.ClickUrl).Forget();
        try
        {
            if (settings.CustomOpenUrlMethod is { } open) open(PageUrl);
            else Links.OpenPage(PageUrl);
        }
        catch (Exception exception)
        {
            common.Error("AdNetworkAdUnitHandler.OpenAdUrl: CustomOpenUrlMethod exception = '{0}'", exception);
            common.LogExceptionCallback(exception);
        }
    }

    public void OnSeen(AdUnit adUnit) => onSeen?.Invoke();

    public void OnClose(AdUnit adUnit, CloseReason reason)
    {
        if (_closed.TrySetResult(reason)) windows.ReleaseAdWindow();
        else common.Info("AdNetworkAdUnitHandler.OnClose: '{0}' comes too late", reason);
    }

    /// <summary>Nobody may have closed the ad: windows also go when the game begins anew.</summary>
    public void Release() => _closed.TrySetResult(CloseReason.Cancelled);
}
