namespace Tillory.Tests;

/// <summary>How often a player sees our ads, and which.</summary>
public sealed class RuleTests : AdSystemTest
{
    /// <summary>o is an ad from outside, w one of our own; after each the answer to "is it our turn?".</summary>
    [Theory]
    [InlineData(3, 5, "ooo", "-xx")]
    [InlineData(1, 1, "wow", "xxx")]
    [InlineData(3, 5, "oowooooo", "-x----xx")]
    public void Our_turn_comes_after_so_many_ads_from_outside(int first, int next, string watched, string turns)
    {
        Embed(Config.Replace("\"FirstShowCount\": 1", $"\"FirstShowCount\": {first}").Replace("\"NextShowCount\": 1", $"\"NextShowCount\": {next}"));
        Ads.Init();
        Assert.Equal(first == 1, Ads.ShouldShowNextRewardedVideo());
        string answers = "";
        foreach (char ad in watched)
        {
            if (ad == 'o') Ads.TrackThirdPartyRewardedWatched("Gift");
            else WatchFilm();
            answers += Ads.ShouldShowNextRewardedVideo() ? 'x' : '-';
        }
        Assert.Equal(turns, answers);
        IsOnline = false;
        Assert.True(Ads.ShouldShowNextRewardedVideo());
    }

    [Fact]
    public void Limits_count_a_day_and_a_week_and_a_saved_game_keeps_them()
    {
        // From Monday on: four a day, six a week.
        int[] watched = new int[9];
        for (int day = 0; day < watched.Length; day++, Clock.Now = Clock.Now.AddDays(1))
        {
            for (; Ads.IsRewardedVideoReady(); watched[day]++) WatchFilm();
            Assert.False(ShowFilm());
            string saved = Saved;
            Ads = Create();
            Ads.Init();
            Ads.LoadGlobalState(saved);
        }
        Assert.Equal([4, 2, 0, 0, 0, 0, 0, 4, 2], watched);
        Assert.Equal(12, Ads.TotalAdRewardedWatchedCount);

        // The next player of this device begins anew.
        Ads.LoadGlobalState("");
        Assert.Equal(12, Ads.TotalAdWatchedCount);
        Ads.LoadGlobalState("{}");
        Assert.Equal(0, Ads.TotalAdWatchedCount);
        Ads.MigrateUserProperties(3, 4, 10);
        Assert.Equal((17, 3, 4), (Ads.TotalAdWatchedCount, Ads.TotalAdInterstitialWatchedCount, Ads.TotalAdRewardedWatchedCount));
    }

    [Fact]
    public void Whoever_has_spent_much_sees_only_ours_and_without_limits()
    {
        Embed(Config.Replace("\"Version\"", "\"WhaleRevenue\": 50, \"Version\"").Replace("\"FirstShowCount\": 1", "\"FirstShowCount\": 9"));
        Ads.Init();
        MoneySpent = 50;
        Assert.False(Ads.ShouldShowNextRewardedVideo());
        MoneySpent = 50.5f;
        Assert.True(Ads.ShouldShowNextRewardedVideo());
        for (int film = 0; film < 8; film++) WatchFilm();
        Assert.Equal((true, "whale"), (Ads.IsRewardedVideoReady(), Ads.CollectDebugInfo().PlayerPayingType));
    }

    [Fact]
    public void The_film_that_was_seen_least_is_next()
    {
        List<string> seen = [];
        for (int film = 0; film < 4; film++) seen.Add(WatchFilm());
        Assert.Equal(["hen", "cow", "hen", "cow"], seen);
        Assert.Equal([false, true, false], Ads.CollectDebugInfo().AdUnits.Select(ad => ad.ShouldBeNext && ad.Type == "rewarded_video"));
    }

    [Theory]
    [InlineData("""{ "Interstitials": null, "RewardedVideos": [null, { "Video": "hen.avi", "Url": null }], "RewardedRules": { "Normal": null } }""", true)]
    [InlineData("{}", false)]
    [InlineData("no config", false)]
    public void Whatever_a_config_leaves_out_has_a_sound_value(string config, bool hasFilm)
    {
        Ads.Destroy();
        Embed(config);
        Ads = Create();
        Ads.Init();
        Assert.Equal((hasFilm, false), (Ads.IsRewardedVideoReady(), Ads.IsInterstitialReady()));
    }

    private string WatchFilm()
    {
        Assert.True(ShowFilm());
        string film = Windows.Shown!.VideoAd!.VideoClip!.Play;
        Windows.Close(CloseReason.Completed);
        return film;
    }
}
