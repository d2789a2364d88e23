namespace Tillory.Tests;

/// <summary>A server gives the running game new ads, and may fail in every way.</summary>
public sealed class DownloadTests : AdSystemTest
{
    private const string News = """{ "Version": "news", "RewardedVideos": [{ "Id": "goat", "Video": "goat.avi", "AppIcon": "goat.png" }] }""";

    [Fact]
    public void A_film_that_was_sent_is_shown_without_a_restart_though_the_server_dies_halfway()
    {
        Serve("ads/goat.avi", new string('g', 300_000));
        File.WriteAllBytes(Served["ads/goat.png"], Picture());
        Serve("ads/adconfig.json", News);
        Server.Break("ads/goat.avi", new Fault.Cut(100_000));
        // What an earlier run left behind when it was killed.
        Directory.CreateDirectory(this["AdSystem/Cache"]);
        File.WriteAllText(this["AdSystem/Cache/goat.avi.7.tmp.part"], "half");
        Connect();
        StepUntil(() => IsRemote && NewFile.RequestState.StartsWith("Response"));
        Assert.Equal(("news", false), (Ads.CollectDebugInfo().ConfigVersion, Ads.IsRewardedVideoReady()));

        Server.Mend("ads/goat.avi");
        StepUntil(() => Ads.IsRewardedVideoReady() && File.Exists(this["AdSystem/Cache/goat.png"]), 1);
        Assert.True(ShowFilm());
        Assert.Equal(300_000, new FileInfo(Windows.Shown!.VideoAd!.VideoUrl).Length);
        Assert.NotNull(Windows.Shown.AppMetadata.AppIcon);
        Assert.Equal(["goat.avi", "goat.png"], CachedFiles());
    }

    [Fact]
    public void A_config_that_has_not_changed_is_not_sent_again_and_one_that_fails_takes_nothing_away()
    {
        Serve("ads/goat.avi", "film");
        Serve("ads/adconfig.json", News);
        Connect();
        StepUntil(() => Ads.IsRewardedVideoReady() && IsRemote);

        // Within the hour nobody asks, then a broken answer comes, then the server says that nothing has changed.
        Server.Break("ads/adconfig.json", new Fault.Status(500));
        int asked = CountConfigs();
        Step(60, 59);
        Assert.Equal(asked, CountConfigs());
        Step(61);
        StepUntil(() => CountConfigs() > asked);
        Step(frames: 5);
        Assert.Equal((true, true), (IsRemote, Ads.IsRewardedVideoReady()));

        Ads.Init();
        Assert.Equal("home", Ads.CollectDebugInfo().ConfigVersion);
        Server.Mend("ads/adconfig.json");
        Step(901);
        StepUntil(() => IsRemote);
        Assert.Equal(304, Server.Answers.Last(answer => answer.Path == "ads/adconfig.json").Status);
        Assert.Equal("news", Ads.CollectDebugInfo().ConfigVersion);

        // The copy is damaged: it is asked for anew.
        File.WriteAllText(this["AdSystem/state.json"], File.ReadAllText(this["AdSystem/state.json"]).Replace("\"ConfigBase64\":\"", "\"ConfigBase64\":\"!"));
        Ads.Init();
        StepUntil(() => Ads.IsRewardedVideoReady() && Log.Records.Any(record => record.Text.Contains("failed to get cached config")));
        Step(901);
        StepUntil(() => IsRemote);
        Assert.Equal(200, Server.Answers.Last(answer => answer.Path == "ads/adconfig.json").Status);
    }

    [Fact]
    public void A_server_that_says_in_JSON_that_it_has_no_config_takes_no_film_away()
    {
        Serve("ads/adconfig.json", """{"message":"Not Found"}""");
        Connect();
        StepUntil(() => Log.Records.Any(static record => record.Text.Contains("failed to parse config")));
        Assert.Equal((false, true), (IsRemote, Ads.IsRewardedVideoReady()));
    }

    /// <summary>The server has sent a page about its troubles instead, and is well again.</summary>
    [Fact]
    public void A_film_that_cannot_be_shown_is_asked_for_anew()
    {
        Serve("ads/goat.avi", "<html>");
        Serve("ads/adconfig.json", News);
        Connect();
        StepUntil(() => IsRemote && Ads.IsRewardedVideoReady());
        Assert.True(ShowFilm());
        Serve("ads/goat.avi", "film");
        Windows.Close(CloseReason.Error_VideoError);
        Windows.Close(CloseReason.Completed);
        Assert.Equal(["gift"], Heard);
        StepUntil(() => Ads.IsRewardedVideoReady(), 1);
        Assert.True(ShowFilm());
        Assert.Equal("film", File.ReadAllText(Windows.Shown!.VideoAd!.VideoUrl));
    }

    [Fact]
    public void A_broken_film_pays_even_when_the_servers_postcards_are_missing()
    {
        Serve("ads/goat.avi", "film");
        Serve("ads/adconfig.json", """
            { "Interstitials": [{ "Id": "card", "Image": "lost.png" }], "RewardedVideos": [{ "Id": "goat", "Video": "goat.avi" }] }
            """);
        Connect();
        StepUntil(() => IsRemote && Ads.IsRewardedVideoReady());
        Assert.False(ShowCard());
        Assert.True(ShowFilm());
        Windows.Close(CloseReason.Error_VideoError);
        Assert.Empty(Heard);
        Windows.Close(CloseReason.Completed);
        Assert.Equal(["gift"], Heard);
    }

    [Theory]
    [InlineData("../save.xml")]
    [InlineData("..")]
    [InlineData("films/../../x.avi")]
    [InlineData("..\\\\save.xml")]
    public void No_config_reaches_a_file_outside_the_cache(string name)
    {
        File.WriteAllText(this["save.xml"], "my farm");
        Serve("ads/adconfig.json", $$"""{ "Version": "bad", "RewardedVideos": [{ "Id": "x", "Video": "{{name}}" }] }""");
        Connect();
        StepUntil(() => IsRemote);
        Step(frames: 20);
        Assert.Contains(Log.Records, record => record.Text.Contains("no plain file name"));
        Assert.Equal((false, "my farm"), (Ads.IsRewardedVideoReady(), File.ReadAllText(this["save.xml"])));
    }

    [Theory]
    [InlineData(99, false)]
    [InlineData(100, true)]
    public void Only_pictures_that_can_be_shown_are_kept(int side, bool isKept)
    {
        Serve("ads/adconfig.json", """{ "Interstitials": [{ "Id": "new", "Image": "new.png" }] }""");
        File.WriteAllBytes(Served["ads/new.png"], Picture(side));
        Connect();
        StepUntil(() => IsRemote && (NewFile.IsDownloaded == true || NewFile.RequestState == "Invalid downloaded file"));
        Assert.Equal((isKept, isKept ? 1 : 0), (ShowCard(), CachedFiles().Length));
    }

    [Fact]
    public void Without_a_server_nobody_complains_and_without_a_network_nobody_asks()
    {
        Step(1000, 10);
        Assert.DoesNotContain(Log.Records, record => record.Kind == ConsoleKind.Error);
        Serve("ads/adconfig.json", News);
        IsOnline = false;
        Connect();
        Step(1, 30);
        Assert.Empty(Server.Answers);
        IsOnline = true;
        Step(1, 2);
        Assert.Empty(Server.Answers);
        Step(1, 2);
        StepUntil(() => IsRemote);
    }

    [Fact]
    public void A_game_that_cannot_wait_for_ads_gets_the_first_ones_later()
    {
        Serve("ads/adconfig.json", News);
        ServerFolder = Server.Address + "/ads";
        Ads.Destroy();
        Ads = Create(isConfigWanted: false);
        Ads.Init();
        Step(1, 30);
        Assert.Empty(Server.Answers);
        IsOnline = false;
        Step(1, 2);
        IsOnline = true;
        Step(1, 5);
        StepUntil(() => IsRemote);
    }

    /// <summary>How often somebody asked for it.</summary>
    private int CountConfigs() => Server.Answers.Count(static answer => answer.Path == "ads/adconfig.json");

    private bool IsRemote => Ads.CollectDebugInfo().ConfigType == "remote";

    private AdUnitResourceState NewFile => Ads.CollectDebugInfo().AdUnits[^1].Resources[0];

    private string[] CachedFiles() => [.. Directory.GetFiles(this["AdSystem/Cache"]).Select(static path => Path.GetFileName(path)).Order()];

    private void Connect()
    {
        ServerFolder = Server.Address + "/ads";
        Ads.Init();
    }
}
