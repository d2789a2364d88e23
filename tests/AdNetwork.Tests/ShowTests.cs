using System.Text;

namespace Tillory.Tests;

public sealed class ShowTests : AdNetworkTest
{
    [Fact]
    public void An_ad_is_there_before_it_is_wanted_and_the_next_one_after_it()
    {
        IAdNetwork network = Open();
        StepUntil(() => Ads.Notes.Count(static note => note.What == "event ad_cached") == 2);
        int before = Ads.Notes.Count;
        List<string> answers = Show(network, isRewarded: false, onShown: () =>
        {
            Assert.DoesNotContain(Ads.Notes.Skip(before), static note => note.What.StartsWith("fetched", StringComparison.Ordinal));
            Assert.Equal("Test ad", Windows.Shown!.AppMetadata.AppTitle);
            Assert.Equal(10, Windows.CloseTimer);
            Assert.False(Windows.IsClosableByBackButton);
            Windows.Tap();
            Windows.Close(CloseReason.Completed);
        });
        Assert.Equal(["Completed Interstitial AfterLevel clicked"], answers);
        Assert.Equal([Server.Address + "/ads/page"], Opened);
        Until("event ad_watched");
        Until("shown");
        Until("clicked");
        StepUntil(() => Ads.Notes.Count(static note => note.What == "asked for by between-levels") == 2);
    }

    [Fact]
    public void A_film_is_played_from_its_file_and_has_a_last_picture()
    {
        IAdNetwork network = Open();
        // The first gift is a picture, the second a film.
        for (int i = 0; i < 3 && Windows.Shown?.VideoAd == null; i++)
        {
            StepUntil(() => Ads.Notes.Count(static note => note.What == "event ad_cached") > i + 1);
            Show(network, isRewarded: true, onShown: () =>
            {
                if (Windows.Shown!.VideoAd is not { } film)
                {
                    Windows.Close(CloseReason.Completed);
                    return;
                }
                Assert.Equal("a film", File.ReadAllText(film.VideoUrl));
                Assert.StartsWith(CacheFolder, film.VideoUrl, StringComparison.Ordinal);
                Assert.NotNull(Windows.Shown.EndCard!.Sprite);
                Assert.Null(Windows.CloseTimer);
                Windows.Close(CloseReason.Error_VideoError);
            });
            if (Ads.Notes.Any(static note => note.What.EndsWith("Error_VideoError", StringComparison.Ordinal))) return;
        }
        Until("event ad_failed Error_VideoError");
    }

    [Theory]
    [InlineData("""{"Apps":{}}""", null, CloseReason.NotSupported)]
    [InlineData("""{"Apps":{"QA":{"Name":" ","DefaultRewardedPlacementKey":"gift"}}}""", null, CloseReason.NotSupported)]
    [InlineData(null, """{"is_enabled":false}""", CloseReason.DisabledByConfig)]
    [InlineData(null, """{"is_enabled":true,"start_session":1}""", CloseReason.DisabledByConfig)]
    [InlineData(null, "a login page", CloseReason.DisabledByConfig)]
    public void Whoever_has_no_ads_says_so_at_once(string? apps, string? remoteSwitch, CloseReason reason)
    {
        if (apps != null) Embed(apps);
        if (remoteSwitch != null) Ads.Switch = remoteSwitch;
        IAdNetwork network = AdNetworkFactory.Create(Common, Settings, Windows);
        if (apps == null) StepUntil(() => Server.Answers.Any(static answer => answer.Path.EndsWith("My_App.json", StringComparison.Ordinal)));
        Step(frames: 10);
        List<CloseReason> answers = [];
        network.ShowRewardedAd("Gift", (told, _) => answers.Add(told));
        Assert.Equal([reason], answers);
        Assert.False(network.IsServiceAvailable(force: false));
    }

    [Fact]
    public void A_second_wish_does_not_take_the_place_of_the_first()
    {
        IAdNetwork network = Open();
        List<CloseReason> second = [];
        List<string> first = Show(network, isRewarded: false, onShown: () =>
        {
            network.ShowRewardedAd("Gift", (reason, _) => second.Add(reason));
            Windows.Close(CloseReason.Completed);
        });
        Assert.Equal([CloseReason.NotAvailable], second);
        Assert.Single(first);
    }

    [Fact]
    public void Nobody_waits_for_ever_when_each_answer_comes_in_time()
    {
        IAdNetwork network = Open(Settings with { IsPreloadEnabled = false, LongestWait = 7 });
        Server.Answered += static _ =>
        {
            double end = Time.UnscaledNow + 4;
            SpinWait.SpinUntil(() => Time.UnscaledNow >= end, TimeSpan.FromSeconds(20));
        };
        double begin = Time.UnscaledNow;
        Assert.Equal(["Error_AppIconRequestError Interstitial AfterLevel"], Show(network, isRewarded: false, onShown: () => Windows.Close(CloseReason.Completed)));
        Assert.InRange(Time.UnscaledNow - begin, 6, 9);
        Step(seconds: 1, frames: 10);
    }

    /// <summary>The game begins anew, with all its windows: another farm came from the cloud.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_ad_whose_window_has_gone_is_over_and_the_next_one_can_come(bool isStillLoading)
    {
        IAdNetwork network = Open(Settings with { IsPreloadEnabled = false });
        Windows.IsDestroyed = isStillLoading;
        Assert.Equal(["Cancelled Interstitial AfterLevel"], Show(network, isRewarded: false, onShown: Windows.DestroyAllWindows));
        Windows.IsDestroyed = false;
        Assert.Equal(["Completed Interstitial AfterLevel"], Show(network, isRewarded: false, onShown: () => Windows.Close(CloseReason.Completed)));
        StepUntil(() => Ads.Notes.Contains(new AdNote("ad-2", "shown")));
        Assert.Equal(!isStillLoading, Ads.Notes.Contains(new AdNote("ad-1", "shown")));
    }

    [Fact]
    public void A_window_that_fails_is_answered_and_forgotten()
    {
        IAdNetwork network = Open();
        Windows.Fault = new InvalidOperationException("no window");
        Assert.Equal(["Error_UnexpectedException RewardedVideo Gift"], Show(network, isRewarded: true));
        Windows.Fault = null;
        Assert.Equal(["Completed RewardedVideo Gift"], Show(network, isRewarded: true, onShown: () =>
        {
            Windows.Fault = new InvalidOperationException("it does not close");
            Assert.Throws<InvalidOperationException>(() => Windows.Close(CloseReason.Completed));
            Windows.Fault = null;
        }));
        Assert.Equal(["earned", "Completed RewardedVideo Gift"], Show(network, isRewarded: true, onShown: () =>
        {
            Windows.See();
            Windows.Close(CloseReason.Completed);
        }));
    }

    [Theory]
    [InlineData("", CloseReason.NotAvailable)]
    [InlineData("null", CloseReason.Error_ErrorResponse)]
    [InlineData("<html>Please log in", CloseReason.Error_ErrorResponse)]
    [InlineData("""{"type":"Native","icons":[]}""", CloseReason.Error_ErrorResponse)]
    [InlineData("""{"type":"native"}""", CloseReason.Error_InvalidResponse)]
    [InlineData("""{"TYPE":"native","images":[{"url":"SERVER/ads/files/a/postcard.png"}],"icons":[{"url":" "}]}""", CloseReason.Error_InvalidResponse)]
    [InlineData("""{"type":"native","images":[],"icons":[{"url":"SERVER/ads/files/a/icon.png"}],"beacons":[{"type":"click","url":"x"}]}""",
        CloseReason.Error_InvalidResponse)]
    [InlineData("""{"type":"native","images":[],"icons":[{"url":"file:///etc/hostname"}],"beacons":[{"type":"impression","url":"x"}]}""",
        CloseReason.Error_AppIconRequestError)]
    [InlineData("""{"type":"native","images":[],"icons":[{"url":"SERVER/ads/files/a/film.avi"}],"beacons":[{"type":"impression","url":"x"}]}""",
        CloseReason.Error_AppIconRequestError)]
    [InlineData("""{"type":"native","images":[],"videos":[],"icons":[{"url":"SERVER/ads/files/a/icon.png"}],"beacons":[{"type":"impression","url":"x"}]}""",
        CloseReason.Error_InvalidResponse)]
    public void A_server_that_answers_nonsense_costs_nobody_the_game(string answer, CloseReason reason)
    {
        Ads.AnswerFor = _ => answer.Replace("SERVER", Server.Address, StringComparison.Ordinal);
        List<string> answers = Show(Open(), isRewarded: false);
        Assert.Equal([$"{reason} Interstitial AfterLevel"], answers);
        Assert.False(Windows.IsShowing);
    }

    /// <summary>The address of a request holds the player's own, and players send their log to others.</summary>
    [Fact]
    public void A_fault_is_logged_without_who_asked()
    {
        IAdNetwork network = Open(Settings with { IsPreloadEnabled = false });
        Server.Break("ads-api-native", new Fault.Status(500));
        Assert.Equal([$"{CloseReason.Error_ErrorResponse} Interstitial AfterLevel"], Show(network, isRewarded: false));
        string log = string.Join('\n', Log.Records);
        Assert.Contains($"HandleRequestResult: protocol error = 500, url = '{Server.Address}/ads-api-native'", log, StringComparison.Ordinal);
        Assert.DoesNotContain("clientIp", log, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("<html>10.0.0.7 is not welcome")]
    [InlineData("""{"type":"native","images":[],"icons":[{"url":"SERVER/gone.png?ip=10.0.0.7"}],"beacons":[{"type":"impression","url":"x"}]}""")]
    [InlineData("""{"type":"native","images":[{"url":"SERVER/gone.png?ip=10.0.0.7"}],"icons":[{"url":"SERVER/ads/files/a/icon.png"}],"beacons":[{"type":"impression","url":"x"}]}""")]
    public void What_a_server_says_of_who_asked_is_not_logged_either(string answer)
    {
        Ads.AnswerFor = _ => answer.Replace("SERVER", Server.Address, StringComparison.Ordinal);
        Show(Open(Settings with { IsPreloadEnabled = false }), isRewarded: false);
        Assert.DoesNotContain("10.0.0.7", string.Join('\n', Log.Records), StringComparison.Ordinal);
    }

    [Fact]
    public void The_server_learns_for_which_place_and_what_kind_of_machine()
    {
        Clock.Offset = TimeSpan.FromHours(-9.5);
        var common = Common;
        AdNetworkHelper helper = AdNetworkHelper.Create(common);
        var ids = new AdvertisingIdResolver(common, Settings, new AppConfigProvider(common, Settings));
        var known = new KnownIp();
        var queries = new EpomQueryBuilder(common, helper, known, ids);
        Assert.Equal(HashUtility.ComputeSHA1(""), Find(queries, "dpidsha1"));
        Step();
        Assert.Equal("key clientIp clientUa tz didsha1 didmd5 dpidsha1 dpidmd5 model devicetype clientOs apn",
            string.Join(' ', queries.CreateQueryParams("gift")!.Select(static part => part.Key)));
        Assert.Equal("-9", Find(queries, "tz"));
        Assert.Equal(Convert.ToHexString(System.Security.Cryptography.MD5.HashData(Encoding.UTF8.GetBytes("player"))), Find(queries, "dpidmd5"));
        Assert.Equal("https://ads.example:8443/ads-api-native?a%20b=x%26y",
            new UriBuilder("https://ads.example:8443") { Path = "ads-api-native" }.AddQueryParams([("a b", "x&y")]).Uri.AbsoluteUri);
        known.IP = null;
        Assert.Null(queries.CreateQueryParams("gift"));
    }

    [Fact]
    public void Switched_off_it_leaves_no_trace()
    {
        bool isEnabled = false;
        var network = new LazyAdNetwork(() => isEnabled, () => AdNetworkFactory.Create(Common, Settings, Windows));
        List<CloseReason> answers = [];
        network.ShowRewardedAd("Gift", (reason, _) => answers.Add(reason));
        network.RegisterIAP(1);
        Step(frames: 20);
        Assert.Equal([CloseReason.DisabledByConfig], answers);
        Assert.False(network.IsReadyToUse || network.IsServiceAvailable(force: true));
        Assert.Empty(Server.Answers);
        Assert.False(ProjectContextResolver.DeviceStorage.HasKey("VentrixAdNetworkRuntimeState"));
        isEnabled = true;
        Assert.True(network.IsReadyToUse);
    }

    private static string Find(EpomQueryBuilder queries, string key) => queries.CreateQueryParams("gift")!.Single(part => part.Key == key).Value;

    private sealed class KnownIp : IIpResolver
    {
        public event Action<System.Net.IPAddress>? OnIpResolved;

        public System.Net.IPAddress? IP { get; set; } = System.Net.IPAddress.Loopback;

        public void Tell() => OnIpResolved?.Invoke(IP!);
    }
}
