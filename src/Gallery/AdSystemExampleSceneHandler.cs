namespace Tillory.Gallery;

/// <summary>The ad system without the game: shows its ads when asked, and what it knows.</summary>
public sealed class AdSystemExampleSceneHandler : Component, IUpdate
{
    private IAdSystem _adSystem = null!;
    private string _state = "";

    /// <summary>Where newer ads come from. Nowhere when it is empty.</summary>
    public string RemoteAssetUrl { get; set; } = "";

    /// <summary>Which app this is for the ad network, where the build knows one. None has no ads of others.</summary>
    public string Platform { get; set; } = "";

    /// <summary>What was watched is forgotten with the page. Otherwise it stays on this device.</summary>
    public bool UseCustomStateMethods { get; set; }

    public string InterstitialPlacementName { get; set; } = "test_interstitial";
    public string RewardedVideoPlacementName { get; set; } = "test_rewarded_video";
    public required Button InterstitialButton { get; set; }
    public required Button RewardedVideoButton { get; set; }
    public required Label StateText { get; set; }

    /// <summary>How the last ad ended.</summary>
    public required Label AnswerText { get; set; }

    public void Update()
    {
        DebugContainer info = _adSystem.CollectDebugInfo();
        string state = $"""
            Config type = '{info.ConfigType}'
            Config version = '{info.ConfigVersion}'
            ShouldShowNextInterstitial = {_adSystem.ShouldShowNextInterstitial()}
            ShouldShowNextRewardedVideo = {_adSystem.ShouldShowNextRewardedVideo()}
            TotalAdInterstitialWatchedCount = {_adSystem.TotalAdInterstitialWatchedCount}
            TotalAdRewardedWatchedCount = {_adSystem.TotalAdRewardedWatchedCount}
            IsAdNetworkReadyToUse = {_adSystem.IsAdNetworkReadyToUse}
            """;
        if (state != _state) StateText.Text = _state = state;
    }

    // Its films end with the farms' names, which are the game's texts.
    protected override void OnCreated() => TrialGame.Open();

    protected override void OnStarted()
    {
        var common = new AdCommonSettings
        {
            BackgroundMuteCallback = static isMuted => Mixer.SetVolume("MusicVolume", isMuted ? Mixer.Mute : 0),
            LogFormatCallback = static (type, format, arguments) => Log.TraceFormat(LogTag.Common, type, format, arguments),
        };
        var windows = new AdWindowManager(common, new AdWindowSettings());
        AdNetworkServers servers = AdSystemInitializer.FindNetworkServers(Configs.Current);
        IAdNetwork network = AdNetworkFactory.Create(common, new AdNetworkSettings
        {
            Platform = servers.Ads.Length > 0 ? Platform : "",
            Servers = servers,
            AlwaysResolveIp = true,
            SendAmplitudeEvents = true,
        }, windows);
        _adSystem = AdSystemFactory.Create(common, new AdSystemSettings
        {
            IsRemoteAssetDownloadEnabled = RemoteAssetUrl.Length > 0,
            RemoteUrlCallback = () => RemoteAssetUrl,
            SaveCallback = UseCustomStateMethods ? static _ => { } : null,
            IsAdNetworkEnabledCallback = static () => true,
        }, windows, network);
        _adSystem.OnInterstitialAdClosedEvent += () => AnswerText.Text = "Closed";
        _adSystem.OnRewardedVideoClosedEvent += isEarned => AnswerText.Text = isEarned ? "Here is your gift" : "No gift";
        InterstitialButton.Clicked += () => Tell(_adSystem.TryShowInterstitial(InterstitialPlacementName, true, false, null));
        RewardedVideoButton.Clicked += () => Tell(_adSystem.TryShowRewardedVideo(RewardedVideoPlacementName, true, false, null, null));
        _adSystem.Init();
        if (UseCustomStateMethods) _adSystem.LoadGlobalState("");
    }

    protected override void OnDestroyed() => _adSystem.Destroy();

    private void Tell(bool isShown) => AnswerText.Text = isShown ? "" : "There is nothing to show";
}
