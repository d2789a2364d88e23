namespace Tillory.Tests;

/// <summary>Whoever is promised a gift for a film gets one answer, whatever happens to the film.</summary>
public sealed class ShowTests : AdSystemTest
{
    [Fact]
    public void A_film_that_was_seen_pays_and_the_next_may_begin_from_the_answer()
    {
        int shows = 0;
        Ads.OnRewardedVideoClosedEvent += _ =>
        {
            if (++shows < 3) Assert.True(ShowFilm());
        };
        Assert.True(ShowFilm());
        Assert.Equal((false, null), (Windows.IsClosableByBackButton, Windows.CloseTimer));
        // Nobody takes the window from a film, whose caller would wait for ever.
        AdUnit first = Windows.Shown!;
        Assert.False(ShowFilm());
        Assert.False(ShowCard());
        Ads.ForceShowInterstitial("card");
        Assert.Equal((first, true), (Windows.Shown, Ads.IsShowingAd));

        for (int film = 0; film < 3; film++) Windows.Close(CloseReason.Completed);
        Assert.Equal(["gift", "gift", "gift"], Heard);
        Assert.Equal((false, false), (Windows.IsShowing, Ads.IsShowingAd));
    }

    [Theory]
    [InlineData(CloseReason.Error_VideoError)]
    [InlineData(CloseReason.Error_VideoTimeout)]
    public void For_a_broken_film_a_postcard_pays_even_when_the_days_postcards_are_used_up(CloseReason reason)
    {
        for (int card = 0; card < 2; card++)
        {
            Assert.True(ShowCard());
            Windows.Close(CloseReason.Cancelled);
        }
        Assert.False(Ads.IsInterstitialReady());
        TakeHeard();

        Assert.True(ShowFilm());
        Windows.Close(reason);
        Assert.Equal((true, false, 8f), (Windows.Shown!.StaticAd != null, Windows.IsClosableByBackButton, Windows.CloseTimer));
        Assert.Empty(Heard);
        Windows.Close(CloseReason.Completed);
        Assert.Equal(["gift"], Heard);
        // The film counts, the postcard does not.
        Assert.Equal([2, 1], Ads.CollectDebugInfo().Limits.Select(limit => limit.CurrentDayWatched));
    }

    [Fact]
    public void Without_a_window_nothing_is_promised_and_without_a_postcard_the_answer_is_no()
    {
        Windows.IsBroken = true;
        Assert.False(ShowFilm());
        Windows.IsBroken = false;
        Embed(Config, picture: "another");
        Assert.True(ShowFilm());
        Windows.Close(CloseReason.Error_VideoError);
        Assert.Equal(["nothing"], TakeHeard());
        Assert.False(ShowCard());
        Assert.Empty(Heard);
        Assert.True(ShowFilm());
    }

    [Fact]
    public void A_postcard_that_is_missing_stands_in_the_way_of_the_next_only_once()
    {
        Embed(Config.Replace("\"card.png\" }", "\"card.png\" }, { \"Id\": \"next\", \"Image\": \"next.png\" }"), picture: "next");
        Ads.Init();
        for (int film = 0; film < 2; film++)
        {
            Assert.True(ShowFilm());
            Windows.Close(CloseReason.Error_VideoError);
        }
        Windows.Close(CloseReason.Completed);
        Assert.Equal(["nothing", "gift"], Heard);
    }

    [Fact]
    public void A_new_session_ends_the_one_before_it_and_answers_its_film()
    {
        Assert.True(ShowFilm());
        Ads.Init();
        Assert.Equal(["nothing"], TakeHeard());
        Step();
        Assert.Single(Scenes.FindAll("[AdSystemHelper]"));
        Ads.Destroy();
        Step();
        Assert.Empty(Scenes.FindAll("[AdSystemHelper]"));
    }

    /// <summary>Whoever closes the game on the last picture has earned it all the same.</summary>
    [Fact]
    public void A_gift_is_earned_as_soon_as_the_ad_can_be_closed()
    {
        var network = new ScriptedNetwork();
        foreach (bool isOfNetwork in (bool[])[false, true])
        {
            if (isOfNetwork) Ads = Create(network);
            Ads.Init();
            Ads.OnRewardedVideoSeenEvent += () => Heard.Add("earned");
            Assert.True(ShowFilm());
            if (isOfNetwork) network.See();
            else Windows.See();
            Assert.Equal(["earned"], TakeHeard());
            if (isOfNetwork) continue;
            Windows.Close(CloseReason.Error_VideoError);
            Windows.See();   // the postcard that stands in
            Assert.Equal(["earned"], TakeHeard());
            Windows.Close(CloseReason.Completed);
            Assert.True(ShowCard());
            Windows.See();
            Windows.Close(CloseReason.Completed);
            Assert.Equal(["gift", "closed"], TakeHeard());
        }
    }

    [Fact]
    public void A_caller_who_fails_harms_nobody()
    {
        Ads.OnRewardedVideoClosedEvent += _ => throw new InvalidOperationException("my fault");
        Assert.True(Ads.TryShowRewardedVideo("Gift", true, false, () => throw new InvalidOperationException("mine too"), null));
        Windows.Close(CloseReason.Completed);
        Assert.Equal(["gift"], Heard);
        Assert.True(ShowFilm());
        Assert.Equal(2, Log.Records.Count(record => record.Text.Contains("event handler exception")));
    }

    /// <summary>What the network says, what the player then does with an ad of ours, and the answer.</summary>
    [Theory]
    [InlineData(CloseReason.Completed, null, "gift")]
    [InlineData(CloseReason.Cancelled, null, "nothing")]
    [InlineData(CloseReason.NotAvailable, CloseReason.Completed, "gift")]
    [InlineData(CloseReason.Error_ErrorResponse, CloseReason.Completed, "gift")]
    public void When_the_network_has_nothing_our_own_film_is_shown(CloseReason answer, CloseReason? ownFilm, string heard)
    {
        var network = new ScriptedNetwork();
        Ads = Create(network);
        Ads.Init();
        Assert.True(ShowFilm());
        Assert.False(Windows.IsShowing);
        network.Answer(answer);
        Assert.Equal(ownFilm != null, Windows.IsShowing);
        if (ownFilm is { } reason) Windows.Close(reason);
        Assert.Equal([heard], Heard);
        // A network that answers twice is heard once.
        network.Answer(CloseReason.Completed);
        Assert.Single(Heard);
    }

    [Fact]
    public void Analytics_hear_what_was_shown_and_why()
    {
        Func<Dictionary<string, object?>> more = static () => new() { ["coins"] = 30, ["ad_placement"] = "mine" };
        Assert.True(Ads.TryShowRewardedVideo("Gift", true, false, more, new AdError("7", "no ads available")));
        Windows.Tap();
        Windows.Close(CloseReason.Completed);
        (string name, IReadOnlyDictionary<string, object?> properties) = Assert.Single(Events);
        Assert.Equal("ad_rewarded_video", name);
        Assert.Equal("""
            daily_watch_count=1 ad_type=RewardedVideo ad_placement=Gift creative_id=hen creative_type=Video ad_module=True ad_module_version=6.4.0 Click=True
            loading_error=False ad_config_version=home daily_count=1 weekly_count=1 ad_network_turn=True ad_network_state=AD_NETWORK_TURN
            ad_network_source=ad_module coins=30 is_error_code=7 is_error_description=no ads available
            """.ReplaceLineEndings(" "), string.Join(' ', properties.Select(property => $"{property.Key}={property.Value}")));
    }

    [Fact]
    public void A_picture_is_told_of_as_seen_without_a_network_whatever_it_stands_in_for()
    {
        IsOnline = false;
        Assert.True(ShowCard());
        Windows.Close(CloseReason.Completed);
        Assert.True(ShowFilm());
        Windows.Close(CloseReason.Error_VideoError);
        Windows.Close(CloseReason.Completed);

        var network = new ScriptedNetwork();
        Ads = Create(network);
        Ads.Init();
        IsOnline = true;
        Assert.True(ShowCard());
        IsOnline = false;
        network.Answer(CloseReason.Error_ErrorResponse);
        Windows.Close(CloseReason.Completed);
        Assert.Equal([true, true, true], Events.Where(static told => told.Name == "ad_interstitial").Select(static told => told.Properties["offline_mode"]));
    }

    private sealed class ScriptedNetwork : IAdNetwork
    {
        private AdFinishCallback? _asked;
        private Action? _onSeen;
        private string _placement = "";

        public bool IsReadyToUse => true;
        public string ServiceKey => "scripted";

        public void See() => _onSeen!();

        public void Answer(CloseReason reason) => _asked!(reason, AdData.ErrorForPlacement("RewardedVideo", _placement));

        public void ShowInterstitialAd(string placementName, AdFinishCallback onAdFinish) => (_placement, _asked) = (placementName, onAdFinish);

        public void ShowRewardedAd(string placementName, AdFinishCallback onAdFinish, Action? onSeen = null) =>
            (_placement, _asked, _onSeen) = (placementName, onAdFinish, onSeen);

        public bool IsServiceAvailable(bool force) => true;

        public void RegisterIAP(double price) { }

        public void RegisterDLC(string id) { }

        public void OverrideLanguage(SystemLanguage language) { }
    }
}
