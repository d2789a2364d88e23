using System.Text;

namespace Tillory.Tests;

/// <summary>A game with an ad network, and the server that gives the ads.</summary>
public abstract class AdNetworkTest : ServerTest
{
    private const string Apps = """
        {"Apps":{"QA":{"Name":"My App","Bundle":"tests","ExchangeId":"tests","DefaultInterstitialPlacementKey":"between-levels","DefaultRewardedPlacementKey":"gift"}}}
        """;

    private readonly TempFolder _folder = new();
    private bool _knowsAddress;

    protected AdNetworkTest()
    {
        AppPaths.Data = _folder.Path;
        Time.Calendar = Clock;
        ProjectContextResolver.DeviceStorage.DeleteAll();
        Embed(Apps);
        Links.Opener = address => Opened.Add(address.AbsoluteUri);
        foreach (string name in (string[])["postcard.png", "icon.png"]) File.WriteAllBytes(Served[name], Picture());
        File.WriteAllText(Served["film.avi"], "a film");
    }

    internal ScriptedWindows Windows { get; } = new();
    protected AdService Ads => field ??= AddService();
    protected TestClock Clock { get; } = new(new DateTime(2026, 3, 2, 12, 0, 0));
    protected List<string> Opened { get; } = [];
    protected string CacheFolder => _folder["VentrixAdNetwork/Cache"];
    protected bool IsOnline { get; set; } = true;

    internal AdCommonSettings Common => new() { InternetReachabilityCallback = () => IsOnline ? Reachability.LocalNetwork : Reachability.None };

    internal AdNetworkSettings Settings => new()
    {
        Platform = "QA",
        Servers = new AdNetworkServers
        {
            Ads = Server.Address,
            Content = Server.Address,
            Ip = Server.Address + "/ads/ip",
            Country = Server.Address + "/ads/country",
            Events = Server.Address + "/ads",
            ExchangeEurope = Server.Address + "/europe",
        },
        // Frames pass much faster here than servers answer.
        WebRequestTimeOut = 600,
        LongestWait = 600,
        BackgroundWebRequestTimeOut = 600,
        UserIdCallback = static () => "player",
        OnIpResolved = _ => _knowsAddress = true,
    };

    public override void Dispose()
    {
        base.Dispose();
        _folder.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static void Embed(string apps)
    {
        Assets.Close();
        string folder = Directory.CreateDirectory(Path.Combine(AppPaths.Data, "content")).FullName;
        BundleFile.Write(Path.Combine(folder, "resources.bundle"), "resources", [],
            [(AssetKind.Text, "VentrixAdNetwork/adNetworkRuntimeConfig", Encoding.UTF8.GetBytes(apps))]);
        Assets.Open(folder);
    }

    /// <summary>Ready to show ads.</summary>
    internal IAdNetwork Open(AdNetworkSettings? settings = null)
    {
        EnterGame();
        _ = Ads;
        IAdNetwork network = AdNetworkFactory.Create(Common, settings ?? Settings, Windows);
        StepUntil(() => network.IsServiceAvailable(force: false) && _knowsAddress);
        return network;
    }

    /// <summary>What the test starts between two frames comes back to the frames, not to the threads of the test runner.</summary>
    protected static void EnterGame() => MainThread.Enter();

    protected static byte[] Picture(int side = 4)
    {
        byte[] pixels = new byte[side * side * 4];
        Array.Fill(pixels, (byte)200);
        return new Pixels(side, side, pixels).ToPng();
    }

    /// <summary>Asks for an ad, and lets the test decide what becomes of it once it is seen.</summary>
    protected List<string> Show(IAdNetwork network, bool isRewarded, Action? onShown = null)
    {
        List<string> answers = [];
        AdFinishCallback note = (reason, data) => answers.Add($"{reason} {data.AdType} {data.PlacementName}{(data.IsClicked ? " clicked" : "")}");
        if (isRewarded) network.ShowRewardedAd("Gift", note, () => answers.Add("earned"));
        else network.ShowInterstitialAd("AfterLevel", note);
        StepUntil(() => answers.Count > 0 || Windows.IsShowing);
        if (Windows.IsShowing) onShown?.Invoke();
        StepUntil(() => answers.Any(static answer => answer != "earned"));
        return answers;
    }

    protected void Until(string note) => StepUntil(() => Ads.Notes.Any(told => told.What.StartsWith(note, StringComparison.Ordinal)));

    private AdService AddService()
    {
        var service = new AdService(Served.Path);
        Server.Services.Insert(0, service);
        return service;
    }
}
