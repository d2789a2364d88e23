using System.Text.Json.Nodes;

namespace Tillory.Tests;

public sealed class ExchangeTests : AdNetworkTest
{
    private const string Film = "<VAST><Ad><InLine><Creatives><Creative><Linear><MediaFiles><MediaFile><![CDATA[SERVER/ads/files/a/film.avi]]></MediaFile>"
        + "</MediaFiles></Linear></Creative></Creatives></InLine></Ad></VAST>";

    [Theory]
    [InlineData("", CloseReason.NotAvailable)]
    [InlineData("""{"nbr":8}""", CloseReason.Error_InvalidResponse)]
    [InlineData("""{"seatbid":[{"bid":[]},{"bid":[BANNER]}]}""", CloseReason.Error_InvalidResponse)]
    [InlineData("""{"seatbid":[{"bid":[{"ext":{"clickUrl":"x","creativeFormat":2}}]}]}""", CloseReason.Error_InvalidResponse)]
    [InlineData("""{"seatbid":[{"bid":[{"ext":{"clickUrl":"x","renderUrl":"x","creativeFormat":51}}]}]}""", CloseReason.Error_InvalidCreativeFormat)]
    [InlineData("""{"seatbid":[{"bid":[{"cid":"?","ext":{"clickUrl":"x","renderUrl":"x","imageUrl":"SERVER/ads/files/a/postcard.png","creativeFormat":2}}]}]}""",
        CloseReason.Error_NoMetadataCreativeFound)]
    [InlineData("""{"seatbid":[{"bid":[BANNER]}]}""", CloseReason.Completed)]
    [InlineData("""{"seatbid":[{"bid":[BANNER,VIDEO]}]}""", CloseReason.Cancelled)]
    public void Each_bid_becomes_an_ad_or_a_reason(string answer, CloseReason reason)
    {
        string banner = Bid("banner", 2, ""), video = Bid("video", 4, Film);
        Serve("europe/tests", answer.Replace("BANNER", banner).Replace("VIDEO", video).Replace("SERVER", Server.Address));
        Serve("quarnel-ads-qa/appMetadata.json", """
            {"apps":{"farm":{"appIcon":"icon.png","appName":"Farm"}},"creatives":[{"companyId":"c","creativeId":"a","appId":"farm"}]}
            """);
        File.WriteAllBytes(Served["quarnel-ads-qa/icon.png"], Picture());
        _ = Ads;
        EnterGame();
        IAdNetwork network = AdNetworkFactory.CreateAtExchange(Common, Settings with { IsPreloadEnabled = false }, Windows);
        Assert.Equal("aroscop", network.ServiceKey);
        StepUntil(() => network.IsServiceAvailable(force: false));
        // The one that ends as cancelled is a film.
        List<string> answers = Show(network, isRewarded: false, onShown: () =>
        {
            Assert.Equal("Farm", Windows.Shown!.AppMetadata.AppTitle);
            Windows.Close(Windows.Shown.VideoAd == null ? CloseReason.Completed : CloseReason.Cancelled);
        });
        Assert.Equal([$"{reason} Interstitial AfterLevel"], answers);
        JsonNode request = JsonNode.Parse(Server.Answers.Last(static told => told is { Path: "europe/tests", Method: "POST" }).RequestBody)!;
        Assert.Equal("banner video", string.Join(' ', request["imp"]!.AsArray().Select(static part => (string?)part!["id"])));
        Assert.Equal(2000, (int)request["tmax"]!);
        Assert.Equal("{}", request["source"]!.ToJsonString());
    }

    [Fact]
    public void Asked_to_explain_itself_it_gives_no_ads()
    {
        Serve("europe/tests", """{"seatbid":[{"bid":[BANNER]}]}""".Replace("BANNER", Bid("banner", 2, "")));
        _ = Ads;
        EnterGame();
        int questions = 0;
        AdNetworkSettings settings = Settings with { IsPreloadEnabled = false, IsDebugModeCallback = () => questions++ == 0 };
        IAdNetwork network = AdNetworkFactory.CreateAtExchange(Common, settings, Windows);
        StepUntil(() => network.IsServiceAvailable(force: false));
        Assert.Equal([$"{CloseReason.NotAvailable} Interstitial AfterLevel"], Show(network, isRewarded: false));
        Assert.Equal("TRUE", Server.Answers.Single(static told => told is { Path: "europe/tests", Method: "POST" }).RequestHeaders["KRITTER-DEBUG-SYSTEM"]);
        Server.Break("europe/tests", new Fault.Status(500));
        Show(network, isRewarded: false);
        Assert.Contains(Log.Records, record => $"{record}".Contains($"url = '{Server.Address}/europe/tests', protocol error (500)", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData("", "Europe")]
    [InlineData("DEU", "Europe")]
    [InlineData("USA", "America")]
    [InlineData("AUS", "Asia")]
    [InlineData("ATA", "Europe")]
    public void The_nearest_place_is_asked(string country, string place)
    {
        AdNetworkSettings settings = Settings with { Servers = new AdNetworkServers { ExchangeEurope = "Europe", ExchangeAmerica = "America", ExchangeAsia = "Asia" } };
        var region = new RegionDetector(Common, new KnownCountry(country));
        Assert.Equal(place + "/tests", new EndpointManager(Common, settings, region, new AppConfigProvider(Common, settings)).CreateRequestUrl());
    }

    [Theory]
    [InlineData("<VAST/>")]
    [InlineData("<VAST><Ad>")]
    [InlineData("<!DOCTYPE VAST [<!ENTITY a \"aaaa\"><!ENTITY b \"&a;&a;\">]>" + Film)]
    [InlineData("<VAST><Ad><InLine><Creatives><Creative/><Creative/></Creatives></InLine></Ad></VAST>")]
    [InlineData("<VAST><Ad><InLine><Creatives><Creative><Linear><MediaFiles><MediaFile> https://ads.example/film.mp4 </MediaFile></MediaFiles>"
        + "</Linear></Creative></Creatives></InLine></Ad></VAST>")]
    public void A_list_with_anything_but_one_film_is_of_no_use(string list) => Assert.Null(new VastParser(Common).TryParse(list));

    [Fact]
    public void Boxes_within_boxes_are_no_film()
    {
        string film = Film.Replace("SERVER", "http://localhost");
        string boxes = string.Concat([.. Enumerable.Repeat("<a>", 1000), .. Enumerable.Repeat("</a>", 1000)]);
        Assert.NotNull(new VastParser(Common).TryParse(film));
        Assert.Null(new VastParser(Common).TryParse(film.Replace("<![CDATA[", boxes + "<![CDATA[")));
    }

    [Theory]
    [InlineData(1000, 1, "390 390 220")]
    [InlineData(4, 7000, "2 2")]
    [InlineData(1, 16000, "")]
    public void A_long_text_is_logged_in_parts(int lines, int length, string parts)
    {
        var counts = new List<int>();
        var common = new AdCommonSettings { LogFormatCallback = (_, _, arguments) => counts.Add($"{arguments[3]}".Split('\n').Length) };
        common.LogWithoutTruncation(TraceType.Log, "Request", string.Join('\n', Enumerable.Repeat(new string('a', length), lines)));
        Assert.Equal(parts, string.Join(' ', counts));
    }

    private static string Bid(string id, int format, string markup) => new JsonObject
    {
        ["impid"] = id,
        ["adm"] = markup,
        ["cid"] = "c",
        ["adid"] = "a",
        ["ext"] = new JsonObject { ["clickUrl"] = "SERVER/ads/clicked/a", ["renderUrl"] = "SERVER/ads/shown/a", ["imageUrl"] = "SERVER/ads/files/a/postcard.png", ["creativeFormat"] = format },
    }.ToJsonString();

    private sealed record KnownCountry(string CountryCode) : IGeoResolver;
}
