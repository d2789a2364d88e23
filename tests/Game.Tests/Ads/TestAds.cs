namespace Tillory.Tests;

/// <summary>Ads that last until the test ends them.</summary>
internal class TestAds : IAdvertisementProvider
{
    private Action<bool>? _onFinish;

    public List<AdvertisementWatched> Shown { get; } = [];
    public bool HasAds { get; set; } = true;
    public bool IsInitialized => true;
    public bool IsShowingAd => _onFinish != null;

    public void Init() { }

    public void Deinit() { }

    public bool CanShowAd(AdType type) => HasAds;

    public virtual void ShowAd(AdType type, Action<bool>? onFinish, string source, AdvertisementWatchContext context)
    {
        Shown.Add(AdvertisementWatched.FromOutside(type, source, context));
        _onFinish = onFinish ?? (static _ => { });
    }

    /// <summary>The film is over, and stays on the screen.</summary>
    public static void See() => EventManager.Fire(new AdvertisementSeen());

    public void End(bool isWatched = true)
    {
        Action<bool> onFinish = _onFinish!;
        _onFinish = null;
        EventManager.Fire(Shown[^1]);
        onFinish(isWatched);
    }
}

/// <summary>Ads that the player has seen to their end at once.</summary>
internal sealed class WatchedAds : TestAds
{
    public override void ShowAd(AdType type, Action<bool>? onFinish, string source, AdvertisementWatchContext context)
    {
        base.ShowAd(type, onFinish, source, context);
        End();
    }
}
