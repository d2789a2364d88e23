using Tillory.Service.Loading;
using Tillory.Tests.Economy;

namespace Tillory.Tests.Ads;

/// <summary>Whom the game shows ads, and what it remembers of them.</summary>
public sealed class AdvertisementTests : EconomyTest
{
    private const string Defs = Lives + """
        <advertisement>
          <meta_ad reset_time='8h' max_daily_sets='2'><set><step soft='1'/><step soft='2'/></set><set><step soft='3'/></set><set><step soft='4'/></set></meta_ad>
          <after_level_ads start_level='3' start_time='1d' step_count='3'/>
        </advertisement>
        """;

    private const string Places = """
        <root>
          <interstitials><placement name='AfterLevel' analytics_name='after'/></interstitials>
          <rewarded>
            <placement name='Always' analytics_name='life' payer_enabled='true'/><placement name='Delayed' analytics_name='life' delay='true'/>
            <placement name='Never' analytics_name='never'/>
          </rewarded>
        </root>
        """;

    private readonly TestAds _ads = new();

    [Theory]
    [InlineData("", "Always Delayed Never")]
    [InlineData("America", "Always Delayed")]
    [InlineData("Sunny", "Always")]
    public void Whoever_has_paid_sees_fewer_ads(string farmAfterPurchase, string places)
    {
        GameState state = OpenWithAds();
        if (farmAfterPurchase.Length > 0)
        {
            state.ShopController.Note([new PaymentInfo("coins", ProductType.SoftPack, 1, Noon, null)]);
            state.PayerStatusController.PostLoad();
            for (int levels = farmAfterPurchase == "Sunny" ? 3 : 1; levels > 0; levels--) Play(state);
        }
        Assert.Equal(places, string.Join(' ', new[] { "Always", "Delayed", "Never", "Nowhere" }.Where(state.AdvertisementController.CanShowRewardedAd)));
        Assert.Equal("Couldn't find rewarded ad placement info for name 'Nowhere'", Assert.Single(Log.Records).Text);
    }

    /// <param name="days">Since the player's first visit.</param>
    [Theory]
    [InlineData(1, 1, LevelIdType.Regular, true, false, "", true)]
    [InlineData(0, 1, LevelIdType.Regular, true, false, "", false)]
    [InlineData(1, 0, LevelIdType.Regular, true, false, "", false)]
    [InlineData(1, 0, LevelIdType.Endless, true, false, "", true)]
    [InlineData(1, 1, LevelIdType.Regular, true, true, "", false)]
    [InlineData(1, 1, LevelIdType.Regular, true, true, "InterstitialsAfterDoubleReward", true)]
    [InlineData(1, 1, LevelIdType.Regular, false, false, "InterstitialsAfterDoubleReward", false)]
    [InlineData(1, 1, LevelIdType.Regular, false, false, "AfterLevelAd_AfterLosing", true)]
    [InlineData(1, 1, LevelIdType.StrikeEvent, true, false, "", false)]
    [InlineData(1, 1, LevelIdType.StrikeEvent, true, false, "AfterLevelAd_AfterStrikeEvent", true)]
    public void When_an_ad_follows_a_level(int days, int level, LevelIdType type, bool isWon, bool isDoubled, string feature, bool isDue)
    {
        GameState state = OpenWithAds();
        if (feature.Length > 0) state.DefsController.SetFeatureOverride(feature, true);
        Pass(TimeSpan.FromDays(days));
        Assert.Equal(isDue, state.AdvertisementController.NeedShowAfterLevelAd(new LevelId("America", level, type), isWon, isDoubled));
    }

    [Fact]
    public void Watched_ads_are_counted_for_the_day_and_for_ever()
    {
        AdvertisementController ads = OpenWithAds().AdvertisementController;
        Watch(ads, "Always", isWatched: true);
        Watch(ads, "Delayed", isWatched: false);   // the same name for analytics
        Watch(ads, "Nowhere", isWatched: true);
        Assert.Equal((2, 3, 2), (ads.GetTotalDailyAdWatchesForPlacement("Always"), ads.TotalRewardedAdWatched, ads.Saved.TotalAdWatchedCounts["life"]));
        ads = OpenWithAds().AdvertisementController;
        Pass(TimeSpan.FromDays(1));
        Assert.Equal((0, 3, 2), (ads.GetTotalDailyAdWatchesForPlacement("Always"), ads.TotalRewardedAdWatched, ads.Saved.TotalAdWatchedCounts["life"]));
    }

    /// <summary>Analytics hear once of an ad from outside, whether the ad system is on and tells them, or the game does.</summary>
    [Theory]
    [InlineData("AdSystem", "ad_module")]
    [InlineData("AfterLevelAd", "fake")]
    public void Analytics_hear_of_an_ad_once(string feature, string toldBy)
    {
        AdvertisementController ads = OpenWithAds(feature).AdvertisementController;
        var told = new List<IAnalyticsEvent>();
        EventManager.Subscribe<IAnalyticsEvent>(this, told.Add);
        ads.ShowRewardedVideo("Always", static _ => { }, new RewardInfo { Soft = 5 });
        _ads.End();
        IAnalyticsEvent ad = Assert.Single(told, static told => told.EventName == "ad_rewarded_video");
        Assert.Equal(("life", 5, false), (ad.EventProperties!["ad_placement"], ad.EventProperties["soft_added"], ad.EventProperties[toldBy]));
    }

    /// <summary>The configs have fewer films than the player has seen, or one that is shorter.</summary>
    [Theory]
    [InlineData(5, 0)]
    [InlineData(2, 1)]
    public void The_films_of_the_town_go_on_when_there_are_fewer(int set, int step)
    {
        GameState state = OpenWithAds();
        (state.AdvertisementController.Saved.MetaAdCurSetIndex, state.AdvertisementController.Saved.MetaAdCurStepIndex) = (set, step);
        state.Save();
        AdvertisementController ads = OpenWithAds().AdvertisementController;
        var seen = new List<(int, int, int)>();
        for (int film = 0; film < 4; film++)
        {
            seen.Add((ads.MetaAdvertisementCurSetInfo.StepInfos[ads.MetaAdvertisementCurStepIndex].RewardInfo.Soft, ads.MetaAdvertisementCurSetIndex, ads.MetaAdDailySetCount));
            ads.AdvanceMetaAd();
        }
        Assert.Equal([(1, 0, 0), (2, 0, 0), (3, 1, 1), (4, 2, 2)], seen);
    }

    /// <param name="hours">Below 0: the clock was wrong the first time.</param>
    [Theory]
    [InlineData(7, false)]
    [InlineData(8, true)]
    [InlineData(-48, true)]
    public void The_town_has_new_presents_every_eight_hours(int hours, bool areNew)
    {
        GameState state = OpenWithAds(FeatureNames.MetaAd);
        DateTime next = state.AdvertisementController.MetaAdNextResetTime;
        state.Save();
        Clock.Now += TimeSpan.FromHours(hours);
        Assert.Equal(areNew, OpenWithAds(FeatureNames.MetaAd).AdvertisementController.MetaAdNextResetTime != next);
    }

    /// <summary>Whatever the player before has watched.</summary>
    [Fact]
    public void A_new_player_has_watched_nothing()
    {
        GameState state = OpenWithAds("AdSystem");
        state.AdvertisementController.AdSystem.TrackThirdPartyRewardedWatched("life");
        Assert.Equal(1, state.AdvertisementController.TotalRewardedAdWatched);
        state.Save();
        state.Reload();
        Assert.Equal(1, state.AdvertisementController.TotalRewardedAdWatched);
        state.ResetProfile();
        state.Reload();
        Assert.Equal(0, state.AdvertisementController.TotalRewardedAdWatched);
    }

    [Fact]
    public void Films_are_remembered_by_a_game_that_shows_none()
    {
        GameState state = OpenWithAds("AdSystem");
        state.AdvertisementController.AdSystem.TrackThirdPartyRewardedWatched("life");
        state.Save();
        state = OpenWithAds();
        state.DefsController.SetFeatureOverride("AdSystem", true);
        state.AdvertisementController.AdSystem.TrackThirdPartyRewardedWatched("life");
        Assert.Equal(2, state.AdvertisementController.TotalRewardedAdWatched);
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]   // The service that shows it ends in the middle of the last picture.
    [InlineData(false, true)]   // Not every service says when a film has been seen.
    public void What_a_film_brings_is_earned_once_and_before_it_closes(bool tells, bool endsWell)
    {
        AdvertisementController ads = OpenWithAds().AdvertisementController;
        var told = new List<string>();
        ads.ShowRewardedVideo("Always", isWatched => told.Add($"closed {isWatched}"), onEarned: () => told.Add("earned"));
        if (tells) TestAds.See();
        Assert.Equal(tells ? ["earned"] : [], told);
        _ads.End(endsWell);
        TestAds.See();
        Assert.Equal(["earned", "closed True"], told);
    }

    [Fact]
    public void The_menu_is_covered_until_the_ad_has_begun()
    {
        AdvertisementController ads = OpenWithAds().AdvertisementController;
        var cover = new Node("Cover") { Active = false };
        Time.Scale = 0;   // a level is paused

        Task<bool> show = Begin();
        Assert.Equal((true, false, false), (ads.IsShowingAd, cover.Active, show.IsCompleted));
        _ads.End();
        Step();
        Assert.True(show is { IsCompleted: true, Result: true });

        // This one never begins.
        var silent = new SilentAds();
        ads.ActiveProvider = silent;
        show = Begin();
        Step(1, 4);
        Assert.Equal((true, false), (cover.Active, show.IsCompleted));
        Step(1, 2);
        Assert.True(show is { IsCompleted: true, Result: false });
        Assert.False(cover.Active);

        // And this one's picture is missing: nobody waits for it.
        ads.ActiveProvider = new MissingAds();
        show = Begin();
        Assert.True(show is { IsCompleted: true, Result: false });
        Assert.False(cover.Active);

        Attendance.IsUnattended = true;
        Assert.False(AfterLevelAdService.TryShowAfterLevelVideo(cover, null, ads));
        Assert.True(AfterLevelAdService.WaitAdStarted().IsCompleted);

        // In a frame, as the game does: what is awaited goes on there too.
        Task<bool> Begin()
        {
            Task<bool>? begun = null;
            MainThread.Post(() => begun = AfterLevelAdService.TryShowAfterLevelVideoAsync(cover, null, ads));
            Step();
            return begun!;
        }
    }

    private GameState OpenWithAds(string feature = "AfterLevelAd")
    {
        EmbedGame(defs: Defs, feature: feature, more: ("Configs/Main/AdPlacementsConfig", Places));
        GameState state = Open();
        state.AdvertisementController.ActiveProvider = _ads;
        return state;
    }

    private void Watch(AdvertisementController ads, string place, bool isWatched)
    {
        bool? answer = null;
        ads.ShowRewardedVideo(place, earned => answer = earned);
        _ads.End(isWatched);
        Assert.Equal(isWatched, answer);
    }

    /// <summary>Take every order, and do nothing.</summary>
    private sealed class SilentAds : TestAds
    {
        public override void ShowAd(AdType type, Action<bool>? onFinish, string source, AdvertisementWatchContext context) { }
    }

    /// <summary>Cannot show what they had promised.</summary>
    private sealed class MissingAds : TestAds
    {
        public override void ShowAd(AdType type, Action<bool>? onFinish, string source, AdvertisementWatchContext context) => onFinish?.Invoke(false);
    }
}
