using System.Net;

namespace Tillory.Tests;

public sealed class IdentityTests : AdNetworkTest
{
    public static TheoryData<Phone?, string, bool?, string> Phones => new()
    {
        { null, "", true, "" },
        { new Phone { Id = "g" }, "", true, "g" },
        { new Phone { Id = "g", Fault = "GooglePlayServicesNotAvailableException" }, "", true, "" },
        { new Phone { Id = "a" }, "Amazon", true, "a" },
        { new Phone { Id = "a", IsLimited = true }, "Amazon", true, "device" },
        { new Phone { Id = "i", IsIos = true }, "", true, "i" },
        { new Phone { Id = "i", IsIos = true }, "", false, "device" },
        { new Phone { Id = "i", IsIos = true }, "", null, "" },
        { new Phone { Id = "i", IsIos = true, Fault = "no" }, "", true, "" },
    };

    [Theory, MemberData(nameof(Phones))]
    public void Players_are_known_as_they_wish(Phone? phone, string store, bool? mayTrack, string expected)
    {
        var settings = new AdNetworkSettings
        {
            Platform = "QA",
            OverrideAppStore = store,
            Android = phone is { IsIos: false } ? phone : null,
            Ios = phone is { IsIos: true } ? phone : null,
            IsAdvertisingTrackingEnabledCallback = () => mayTrack,
        };
        List<string> answers = [];
        new AdvertisingIdResolver(Common, settings, new AppConfigProvider(Common, settings)).DetectAdvertisingId(answers.Add);
        Assert.Equal([expected == "device" ? SystemInfo.DeviceId : expected], answers);
    }

    [Fact]
    public void The_public_address_is_asked_for_once_and_the_country_until_it_is_known()
    {
        Serve("ip", " 10.0.0.7\n");
        Serve("self", "1;US");
        (IpResolver ip, GeoResolver country) = AskWhereWeAre();
        StepUntil(() => ip.IP != null && Count("self") == 1);
        Assert.Equal(IPAddress.Parse("10.0.0.7"), ip.IP);
        Serve("self", "1;US;USA;United States");
        for (int i = 0; i < 20; i++, Thread.Sleep(1)) Step(61);
        Assert.Equal((1, 1, ""), (Count("ip"), Count("self"), country.CountryCode));
        for (int i = 0; i < 20; i++, Thread.Sleep(1)) Step(61);
        StepUntil(() => country.CountryCode == "USA");
        Step(3600, frames: 3);
        Assert.Equal(2, Count("self"));
    }

    /// <summary>As networks do whose guests have to agree to something first.</summary>
    [Fact]
    public void A_page_instead_of_the_public_address_or_the_country_is_no_answer()
    {
        Serve("ip", "<html>");
        Serve("self", "<p>Dear guest&nbsp;&mdash;&nbsp;please agree.</p>");
        (IpResolver ip, GeoResolver country) = AskWhereWeAre();
        StepUntil(() => Count("ip") == 1 && Count("self") == 1);
        Serve("ip", "10.0.0.7");
        Serve("self", "1;US;USA;United States");
        StepUntil(() => ip.IP != null && country.CountryCode.Length > 0, 60);
        Assert.Equal("USA", country.CountryCode);
    }

    /// <param name="server">One that the settings name.</param>
    [Theory]
    [InlineData("https://ads.example", "https://a.example/x https://8.8.8.8/x https://[2001:4860::1]/x")]
    [InlineData("http://127.0.0.1:8080", "https://a.example/x https://8.8.8.8/x https://[2001:4860::1]/x http://127.0.0.1:80/x https://2130706433/x")]
    [InlineData("https://192.168.0.7", "https://a.example/x https://8.8.8.8/x https://[2001:4860::1]/x https://192.168.0.7/x")]
    public void Only_safe_addresses_are_asked_and_near_ones_only_where_the_settings_name_a_server(string server, string expected)
    {
        string[] addresses =
        [
            "https://a.example/x", "https://8.8.8.8/x", "https://[2001:4860::1]/x", "http://127.0.0.1:80/x", "https://2130706433/x", "https://192.168.0.7/x",
            "https://192.168.0.1/x", "https://10.1.2.3/x", "https://172.20.0.1/x", "https://169.254.1.1/x", "https://[::1]/x", "https://[fe80::1]/x",
            "https://[::ffff:192.168.0.1]/x", "https://localhost/x", "https://router/x", "https://printer.local./x",
            "http://a.example/x", "file:///etc/passwd", "/etc/passwd", "ftp://a.example", "x",
        ];
        AdCommonSettings common = Common;
        var fetch = new Fetch(common, AdNetworkHelper.Create(common), new AdNetworkServers { Ads = server });
        Assert.Equal(expected, string.Join(' ', addresses.Where(fetch.MayAsk)));
    }

    private (IpResolver Ip, GeoResolver Country) AskWhereWeAre()
    {
        AdCommonSettings common = Common;
        AdNetworkHelper helper = AdNetworkHelper.Create(common);
        AdNetworkSettings settings = Settings with { Servers = new AdNetworkServers { Ip = Server.Address + "/ip", Country = Server.Address } };
        var fetch = new Fetch(common, helper, settings.Servers);
        return (new IpResolver(common, settings, helper, fetch), new GeoResolver(common, settings, helper, fetch));
    }

    private int Count(string path) => Server.Answers.Count(answer => answer.Path == path);

    public sealed class Phone : IAndroidIds, IIosIds
    {
        public string Id { get; init; } = "";
        public string Fault { get; init; } = "";
        public bool IsIos { get; init; }
        public bool IsLimited { get; init; }

        public string GetAdvertisingIdInfoId() => Fault.Length == 0 ? Id : throw new InvalidOperationException(Fault);

        public int GetSecureInt(string name) => name == "limit_ad_tracking" && IsLimited ? 1 : 0;

        public string GetSecureString(string name) => name == "advertising_id" ? Id : "";

        public void RequestAdvertisingIdentifier(Action<string, bool, string> callback) => callback(Id, true, Fault);
    }
}
