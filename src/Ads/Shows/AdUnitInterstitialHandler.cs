namespace Quarnel.AdSystem;

internal sealed class AdUnitInterstitialHandler(AdCommonSettings common, IInternalAdSystem system, AdShow show, Creative creative)
    : AdUnitHandler(common, system, show, creative)
{
    public override float? GetCloseAdButtonShowTimer(AdUnit adUnit) => Show.AsRewardedVideoFallback
        ? System.GetCloseRewardedVideoFallbackDelay(Show.IsFallbackConfigUsed)
        : System.GetCloseInterstitialButtonShowDelay(Show.IsFallbackConfigUsed);

    public override bool IsClosableByBackButton(AdUnit adUnit) => !Show.AsRewardedVideoFallback;

    public override void OnClose(AdUnit adUnit, CloseReason reason)
    {
        try
        {
            System.SendInterstitialAdClosedAnalyticsEvents(Show, Creative, ClickCount, reason.IsLoadingError());
        }
        finally
        {
            System.CloseInterstitialWindow(Show, reason.IsLoadingError(), Show.AsRewardedVideoFallback && reason == CloseReason.Completed);
        }
    }
}
