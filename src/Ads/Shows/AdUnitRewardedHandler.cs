namespace Quarnel.AdSystem;

/// <summary>Films can be closed when they are over.</summary>
internal sealed class AdUnitRewardedHandler(AdCommonSettings common, IInternalAdSystem system, AdShow show, Creative creative)
    : AdUnitHandler(common, system, show, creative)
{
    public override float? GetCloseAdButtonShowTimer(AdUnit adUnit) => null;

    public override bool IsClosableByBackButton(AdUnit adUnit) => false;

    protected override void Report(bool isLoadingError) => System.SendRewardedClosedAnalyticsEvents(Show, Creative, ClickCount, isLoadingError);

    protected override void Close(CloseReason reason) => System.CloseRewardedWindow(Show, reason == CloseReason.Completed, reason.IsLoadingError());
}
