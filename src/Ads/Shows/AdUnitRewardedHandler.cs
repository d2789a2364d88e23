namespace Quarnel.AdSystem;

/// <summary>Films can be closed when they are over.</summary>
internal sealed class AdUnitRewardedHandler(AdCommonSettings common, IInternalAdSystem system, AdShow show, Creative creative)
    : AdUnitHandler(common, system, show, creative)
{
    public override float? GetCloseAdButtonShowTimer(AdUnit adUnit) => null;

    public override bool IsClosableByBackButton(AdUnit adUnit) => false;

    public override void OnClose(AdUnit adUnit, CloseReason reason)
    {
        try
        {
            System.SendRewardedClosedAnalyticsEvents(Show, Creative, ClickCount, reason.IsLoadingError());
        }
        finally
        {
            System.CloseRewardedWindow(Show, reason == CloseReason.Completed, reason.IsLoadingError());
        }
    }
}
