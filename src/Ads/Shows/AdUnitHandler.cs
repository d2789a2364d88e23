namespace Quarnel.AdSystem;

/// <summary>Looks after one show of our own ads while it is in the window.</summary>
internal abstract class AdUnitHandler(AdCommonSettings common, IInternalAdSystem system, AdShow show, Creative creative) : IAdUnitHandler
{
    protected IInternalAdSystem System => system;
    protected AdShow Show => show;
    protected Creative Creative => creative;
    protected int ClickCount { get; private set; }

    public abstract float? GetCloseAdButtonShowTimer(AdUnit adUnit);

    public float GetLoadingDelay(AdUnit adUnit) => 0;

    public abstract bool IsClosableByBackButton(AdUnit adUnit);

    public bool HasAdUrl(AdUnit adUnit) => creative.Config.Url.Length > 0;

    public bool IsRewarded(AdUnit adUnit) => show.Type == AdType.RewardedVideo;

    public void OpenAdUrl(AdUnit adUnit)
    {
        system.ConsumeAdUnit(creative);
        ClickCount++;
    }

    public void OnSeen(AdUnit adUnit) => system.TellSeen(show);

    public void OnClose(AdUnit adUnit, CloseReason reason)
    {
        if (reason == CloseReason.Error_VideoError) system.ForgetFilm(creative);
        try
        {
            Report(reason.IsLoadingError());
        }
        finally
        {
            Close(reason);
        }
    }

    public void Release()
    {
        common.Info("Quarnel.AdSystem.{0}.Release: called", GetType().Name);
        system.ChangeBackgroundSoundMute(false);
    }

    /// <summary>For analytics. Its troubles are not the player's.</summary>
    protected abstract void Report(bool isLoadingError);

    protected abstract void Close(CloseReason reason);
}
