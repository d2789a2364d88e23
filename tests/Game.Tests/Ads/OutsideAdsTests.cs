using Quarnel.AdSystem;
using Tillory.Analytics.Adjust;
using Tillory.Core.Controller.Ads.AgRu;
using Tillory.Core.Controller.Ads.AppLovin;

namespace Tillory.Tests.Ads;

/// <summary>Services that only phones and portals have, played by the test.</summary>
public sealed class OutsideAdsTests : GameTest
{
    private const string Film = "film", Picture = "picture";

    private readonly List<string> _heard = [];

    public OutsideAdsTests()
    {
        Environment.SetEnvironmentVariable("TILLORY_AppLovinRewardedVideoAdUnitId", Film);
        Environment.SetEnvironmentVariable("TILLORY_AppLovinInterstitialAdUnitId", Picture);
        Start();
        EventManager.Subscribe<AdvertisementWatched>(this, ad => _heard.Add("watched " + ad.Source));
    }

    [Fact]
    public void The_mediation_tries_again_after_longer_and_longer_pauses()
    {
        (AppLovinAdvertisementProvider ads, Mediation service) = OpenMediation();
        foreach (int pause in new[] { 2, 4, 8 })
        {
            service.Calls.Clear();
            ads.OnLoadFailed(Film);
            Step(pause - .5f);
            Assert.Empty(service.Calls);
            Step(1);
            Assert.Equal(["load film"], service.Calls);
        }
        ads.OnLoaded(Film);
        ads.OnLoadFailed(Film);
        service.Calls.Clear();
        Step(2.5f);
        Assert.Equal(["load film"], service.Calls);
    }

    [Fact]
    public void An_ad_of_the_mediation_is_answered_once_and_the_next_one_can_come()
    {
        (AppLovinAdvertisementProvider ads, Mediation service) = OpenMediation();
        Show(ads, "a");
        Assert.False(ads.CanShowAd(AdType.Interstitial));
        ads.OnDisplayed(Film);
        ads.OnRewardReceived(Film);
        ads.OnHidden(Film);

        Show(ads, "b");
        ads.OnDisplayFailed(Film, new AdError("7", "no film"));
        Assert.Equal("no film", ads.RewardedVideoLoadError!.Description);

        service.IsReadyNow = false;
        Show(ads, "c");
        service.IsReadyNow = true;
        Show(ads, "d");
        ads.OnHidden(Film);
        Assert.Equal(["watched a", "a True", "b False", "c False", "d False"], _heard);
    }

    [Fact]
    public void What_ads_earn_is_added_up()
    {
        (AppLovinAdvertisementProvider ads, _) = OpenMediation();
        AdvertisementController controller = GameState.Instance.AdvertisementController;
        var adjust = new Adjust();
        GameAnalytics.Instance.Open(null, null, adjust);
        foreach ((string unit, double dollars) in new[] { (Film, .095), (Picture, .01), (Film, .4), (Picture, .09) })
            ads.OnRevenuePaid(unit, new AppLovinAdInfo("", "", "", "", "", dollars, "", "", ""));
        Assert.Equal((.495f, .1f, .595f),
            (controller.LifetimeRewardedAdRevenue, controller.LifetimeInterstitialAdRevenue, MathF.Round(controller.LifetimeTotalAdRevenue, 4)));
        Assert.Equal(["revenue_10cents", "revenue_10cents", "revenue_50cents"], adjust.Events);
    }

    [Fact]
    public void Who_brought_the_player_is_known_when_the_service_says_so()
    {
        var adjust = new Adjust();
        GameAnalytics.Instance.Open(null, null, adjust);
        adjust.OnAttributionChanged!(new AdjustAttribution("spring", "cooks", "Network", """{"campaign_name":"summer","adgroup_name":"farmers"}"""));
        Assert.Null(AdjustCampaignService.UaInfo);
        World.Step(.1f);
        Assert.Equal(("summer", "farmers", "Facebook"), (AdjustCampaignService.Campaign, AdjustCampaignService.AdGroup, AdjustCampaignService.Network));
    }

    [Theory]
    [InlineData(true, "watched a,a True")]
    [InlineData(false, "watched a,a False")]
    public void A_film_service_tells_whether_the_film_was_seen(bool isSeen, string heard)
    {
        var service = new FilmService();
        var ads = new VungleAdvertisementProvider(service);
        ads.Init();
        Show(ads, "before it is ready");
        service.Start();
        Show(ads, "a");
        service.End(isSeen);
        Assert.Equal("before it is ready False," + heard, string.Join(',', _heard));
    }

    [Theory]
    [InlineData(AdType.RewardAd, """{"type":"rewarded","reward":true}""", "watched a,a True")]
    [InlineData(AdType.RewardAd, """{"type":"rewarded","reward":false}""", "a False")]
    [InlineData(AdType.RewardAd, """{"type":"default","reward":true}""", "a False")]
    [InlineData(AdType.Interstitial, """{"type":"default"}""", "watched a,a True")]
    [InlineData(AdType.RewardAd, "", "a False")]
    [InlineData(AdType.RewardAd, "{", "a False")]
    [InlineData(AdType.RewardAd, null, "a False")]
    public void A_portal_answers_in_its_own_words(AdType type, string? answer, string heard)
    {
        var portal = new Portal();
        var ads = new AgRuAdvertisementProvider(portal);
        ads.Init();
        var mutes = new List<bool>();
        EventManager.Subscribe<VideoAdMuteChanged>(this, change => mutes.Add(change.IsMuted));
        ads.ShowAd(type, isEarned => _heard.Add($"a {isEarned}"), "a", new AdvertisementWatchContext());
        Assert.True(ads.IsShowingAd);
        if (answer == null) portal.Handler!.OnAdShowError("no ad");
        else portal.Handler!.OnAdShowComplete(answer);
        Assert.Equal(heard, string.Join(',', _heard));
        Assert.Equal([true, false], mutes);
        Assert.True(ads.CanShowAd(type));
    }

    [Fact]
    public void Without_a_service_there_are_no_ads_and_no_errors()
    {
        using var log = new LogWatch();
        AdvertisementController controller = GameState.Instance.AdvertisementController;
        IAdvertisementProvider[] all =
        [
            new AppLovinAdvertisementProvider(controller, GameState.Instance.DefsController, null), new VungleAdvertisementProvider(null),
            new AgRuAdvertisementProvider(null),
        ];
        foreach (IAdvertisementProvider ads in all)
        {
            ads.Init();
            Show(ads, "a");
            ads.Deinit();
        }
        Assert.Equal(["a False", "a False", "a False"], _heard);
        Assert.Empty(log.Records);
    }

    private static (AppLovinAdvertisementProvider Ads, Mediation Service) OpenMediation()
    {
        var service = new Mediation();
        var ads = new AppLovinAdvertisementProvider(GameState.Instance.AdvertisementController, GameState.Instance.DefsController, service);
        ads.Init();
        ads.OnInitialized();
        Assert.Equal(["load picture", "load film"], service.Calls);
        return (ads, service);
    }

    private void Show(IAdvertisementProvider ads, string source) =>
        ads.ShowAd(AdType.RewardAd, isEarned => _heard.Add($"{source} {isEarned}"), source, new AdvertisementWatchContext());

    private sealed class Mediation : IAppLovinSdk
    {
        public List<string> Calls { get; } = [];
        public bool IsReadyNow { get; set; } = true;
        public IAppLovinListener? Listener { get; set; }

        public void Initialize(string sdkKey, bool isVerbose) { }

        public bool IsReady(string adUnitId) => IsReadyNow;

        public void Load(string adUnitId) => Calls.Add("load " + adUnitId);

        public void Show(string adUnitId) => Calls.Add("show " + adUnitId);
    }

    private sealed class FilmService : IVungleSdk
    {
        private string _placement = "";

        public event Action<bool>? Initialized;
        public event Action<string, bool>? AdFinished;

        public void Start() => Initialized!(true);

        public void End(bool isSeen) => AdFinished!(_placement, isSeen);

        public void Init(string appId, bool isVerbose) { }

        public bool IsAdAvailable(string placementId) => true;

        public void LoadAd(string placementId) { }

        public void PlayAd(string placementId) => _placement = placementId;
    }

    private sealed class Portal : IAgRuManager
    {
        public IAgRuSdkAdResponseHandler? Handler { get; private set; }
        public bool IsInitialized => true;
        public bool IsAuthorized => false;
        public AgRuPlayerInfo? CurPlayerInfo => null;

        public void Authorize() { }

        public void PrintSdkOptions() { }

        public void ShowAd(string campaign) { }

        public void RegisterSdkAdResponseHandler(IAgRuSdkAdResponseHandler handler) => Handler = handler;

        public void ResetSdkAdResponseHandler() => Handler = null;
    }

    private sealed class Adjust : IAdjustSdk
    {
        public Action<AdjustAttribution>? OnAttributionChanged { get; private set; }
        public List<string> Events { get; } = [];
        public bool IsEnabled => true;

        public void Start(string appToken, bool isSandbox, Action<AdjustAttribution> onAttributionChanged) => OnAttributionChanged = onAttributionChanged;

        public string GetEventToken(string eventName) => eventName;

        public void TrackEvent(AdjustEvent adjustEvent) => Events.Add(adjustEvent.Token);

        public void TrackAdRevenue(AdjustAdRevenue revenue) { }
    }
}
