using System.Text.Json.Nodes;

namespace Tillory.Tests;

public sealed class EventTests : AdNetworkTest
{
    private readonly KnownCountry _country = new();

    [Theory]
    [InlineData("QA", false, "", true)]
    [InlineData("GooglePlay", false, "USA", false)]
    [InlineData("GooglePlay", true, "US", true)]
    [InlineData("GooglePlay", true, "DEU", false)]
    [InlineData("GooglePlay", true, "", null)]
    public void Events_go_where_they_are_wanted(string platform, bool sendsEvents, string country, bool? expected)
    {
        _country.CountryCode = country;
        var filter = new AmplitudeFilter(new AdNetworkSettings { Platform = platform, SendAmplitudeEvents = sendsEvents }, _country);
        Assert.Equal(expected, filter.CanSendEvent());
    }

    [Fact]
    public void What_is_undecided_waits_as_it_was()
    {
        Embed("""{"Apps":{"iOS":{"Name":"My App","DefaultRewardedPlacementKey":"gift"}}}""");
        AnalyticsHandler events = Create("iOS");
        events.SendRegisterDLCEvent("a");
        events.SendRegisterIAPEvent(2.5);
        events.SendAdFailedEvent(CloseReason.NotAvailable, AdData.ErrorForPlacement("", "") with { Url = "the secret way", Request = "secret" }, new RequestTimer(Common),
            isInBackground: false, isFromCache: false);
        Step(20);
        Assert.Empty(Bodies);
        _country.CountryCode = "USA";
        Step(20);
        StepUntil(() => Bodies.Length == 3);
        JsonNode first = Bodies.Single(static body => (string?)body["events"]![0]!["event_type"] == "RegisteredDLC");
        Assert.Equal("secret", (string?)first["api_key"]);
        JsonNode told = first["events"]![0]!;
        Assert.Equal("""{"id":"a"}""", told["event_properties"]!.ToJsonString());
        Assert.Equal("My App", (string?)told["user_properties"]!["project_name"]);
        Assert.Equal("0", (string?)told["user_properties"]!["session_index"]);
        Assert.Equal("$remote", (string?)told["ip"]);
        Assert.DoesNotContain(Log.Records, static record => $"{record}".Contains("secret", StringComparison.Ordinal));
    }

    [Fact]
    public void A_failure_is_told_in_pieces_that_the_service_takes()
    {
        AdCommonSettings common = Common;
        var timer = new RequestTimer(common);
        timer.Record(RequestTimer.AdRequest, .5f);
        AdData data = AdData.ErrorForPlacement("Interstitial", "") with
        {
            ErrorName = "", ErrorDetails = "a b", Response = string.Concat(Enumerable.Repeat(new string('x', 29) + "\n", 100)),
        };
        Create("QA").SendAdFailedEvent(CloseReason.Error_ErrorResponse, data, timer, isInBackground: true, isFromCache: false);
        StepUntil(() => Bodies.Length == 1);
        JsonObject told = Bodies[0]["events"]![0]!["event_properties"]!.AsObject();
        Assert.Equal("ad_type reason background from_cache url ad_network_source error_details response_0 response_1 response_2 exchange_request_time",
            string.Join(' ', told.Select(static part => part.Key)));
        Assert.Equal("""["ab"]""", told["error_details"]!.ToJsonString());
        Assert.Equal([1024, 1024, 852], new[] { 0, 1, 2 }.Select(index => ((string)told[$"response_{index}"]!).Length));
    }

    [Fact]
    public void The_first_start_is_told_once_for_each_player_and_starts_are_counted()
    {
        foreach ((string player, int installs) in new[] { ("ann", 1), ("ann", 1), ("bob", 2) })
        {
            AnalyticsHandler events = Create("QA");
            events.TrySendInitializationEvent(player).Forget();
            StepUntil(() => events.IsInitializedSuccessfully);
            StepUntil(() => Bodies.Count(static body => (string?)body["events"]![0]!["event_type"] == "install") >= installs);
            // The answer comes after the question.
            StepUntil(() => ProjectContextResolver.DeviceStorage.GetString("VentrixAdNetworkRuntimeState").Contains(player, StringComparison.Ordinal));
            Assert.Equal(installs, Bodies.Count(static body => (string?)body["events"]![0]!["event_type"] == "install"));
        }
        Assert.Equal("""{"Analytics":{"FirstStartUserId":"bob","IsFirstStartEventSent":true,"SessionIndex":2}}""",
            ProjectContextResolver.DeviceStorage.GetString("VentrixAdNetworkRuntimeState"));
        ProjectContextResolver.DeviceStorage.SetString("VentrixAdNetworkRuntimeState", "{");
        Assert.Equal(0, Create("QA").CurrentSessionIndex);
    }

    private JsonNode[] Bodies => [.. Server.Answers.Where(static answer => answer.Path == "ads/2/httpapi").Select(static answer => JsonNode.Parse(answer.RequestBody)!)];

    private AnalyticsHandler Create(string platform)
    {
        _ = Ads;
        AdCommonSettings common = Common;
        AdNetworkSettings settings = Settings with { Platform = platform, SendAmplitudeEvents = true, AmplitudeApiKeyProd = "secret" };
        AdNetworkHelper helper = AdNetworkHelper.Create(common);
        var apps = new AppConfigProvider(common, settings);
        var user = new UserDetector(settings, new AdvertisingIdResolver(common, settings, apps));
        var wrapper = new AmplitudeWrapper(common, settings, helper, user, new AmplitudeFilter(settings, _country), new Fetch(common, helper, settings.Servers));
        return new AnalyticsHandler(common, helper, wrapper, apps, new PersistantStateManager(common), new RuntimeState());
    }

    private sealed class KnownCountry : IGeoResolver
    {
        public string CountryCode { get; set; } = "";
    }
}
