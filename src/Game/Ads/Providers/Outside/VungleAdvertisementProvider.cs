namespace Tillory.Core.Controller.Ads;

/// <summary>Films that the player asks for, where there is no other service.</summary>
/// <param name="sdk">Null where the platform has none. Then there are no films.</param>
public sealed class VungleAdvertisementProvider(IVungleSdk? sdk) : IAdvertisementProvider
{
    private readonly string _placementId = Configs.Current.VunglePlacementId;
    private ActiveAdContext? _active;

    public bool IsInitialized { get; private set; }
    public bool IsShowingAd => _active != null;

    public void Init()
    {
        if (sdk == null) return;
        Deinit();
        sdk.Initialized += OnInitialized;
        sdk.AdFinished += OnAdFinished;
        sdk.Init(Configs.Current.VungleAppId, isVerbose: !Configs.IsProd);
    }

    public void Deinit()
    {
        if (sdk == null) return;
        sdk.Initialized -= OnInitialized;
        sdk.AdFinished -= OnAdFinished;
    }

    public bool CanShowAd(AdType type) =>
        type == AdType.RewardAd && IsInitialized && !IsShowingAd && InternetConnection.IsAvailable && sdk!.IsAdAvailable(_placementId);

    public void ShowAd(AdType type, Action<bool>? onFinish, string source, AdvertisementWatchContext context)
    {
        if (!CanShowAd(type))
        {
            onFinish?.Invoke(false);
            return;
        }
        _active = new ActiveAdContext(type, onFinish, source, context);
        sdk!.PlayAd(_placementId);
    }

    private void OnInitialized(bool isInitialized)
    {
        IsInitialized = isInitialized;
        if (isInitialized) sdk!.LoadAd(_placementId);
    }

    private void OnAdFinished(string placementId, bool isCompleted)
    {
        if (placementId != _placementId || _active is not { } ad) return;
        _active = null;
        EventManager.Fire(AdvertisementWatched.FromOutside(ad.AdType, ad.Source, ad.AdWatchContext));
        ad.OnFinish?.Invoke(isCompleted);
    }
}
