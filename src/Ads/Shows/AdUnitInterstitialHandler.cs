namespace Quarnel.AdSystem;

internal sealed class AdUnitInterstitialHandler(AdCommonSettings common, IInternalAdSystem system, AdShow show, Creative creative)
    : AdUnitHandler(common, system, show, creative)
{
    public override float? GetCloseAdButtonShowTimer(AdUnit adUnit) => Show.AsRewardedVideoFallback
        ? System.GetCloseRewardedVideoFallbackDelay(Show.IsFallbackConfigUsed)
        : System.GetCloseInterstitialButtonShowDelay(Show.IsFallbackConfigUsed);

    public override bool IsClosableByBackButton(AdUnit adUnit) => !Show.AsRewardedVideoFallback;

    protected override void Report(bool isLoadingError) => System.SendInterstitialAdClosedAnalyticsEvents(Show, Creative, ClickCount, isLoadingError);

    protected override void Close(CloseReason reason) =>
        System.CloseInterstitialWindow(Show, reason.IsLoadingError(), Show.AsRewardedVideoFallback && reason == CloseReason.Completed);
}
