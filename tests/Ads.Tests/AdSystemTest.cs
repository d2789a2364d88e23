using System.Numerics;
using System.Text;

namespace Tillory.Tests;

/// <summary>An ad system with two films and a postcard, in a game that notes what it hears.</summary>
public abstract class AdSystemTest : ServerTest
{
    protected const string Config = """
        {
            "Version": "home",
            "InterstitialRules": { "FirstShowCount": 1, "Normal": { "NextShowCount": 1, "DailyLimit": 2 }, "CloseButtonShowDelay": 3 },
            "RewardedRules": { "FirstShowCount": 1, "Normal": { "NextShowCount": 1, "DailyLimit": 4, "WeeklyLimit": 6 }, "FallbackShowDelay": 8 },
            "Interstitials": [{ "Id": "card", "Image": "card.png" }],
            "RewardedVideos": [{ "Id": "hen", "Video": "hen.avi" }, { "Id": "cow", "Video": "cow.avi", "AppId": "cows" }]
        }
        """;

    private readonly TempFolder _folder = new();

    protected AdSystemTest()
    {
        AppPaths.Data = _folder.Path;
        Embed(Config);
        Time.Calendar = Clock;
        Ads = Create();
        Ads.Init();
    }

    internal ScriptedWindows Windows { get; } = new();
    internal IAdSystem Ads { get; set; }

    /// <summary>What the game was told, in order.</summary>
    protected List<string> Heard { get; } = [];

    protected List<(string Name, IReadOnlyDictionary<string, object?> Properties)> Events { get; } = [];

    /// <summary>A Monday.</summary>
    protected TestClock Clock { get; } = new(new DateTime(2026, 3, 2, 12, 0, 0));

    protected string Saved { get; private set; } = "";
    protected bool IsOnline { get; set; } = true;
    protected float MoneySpent { get; set; }
    protected string ServerFolder { get; set; } = "";

    protected string this[string file] => _folder[file];

    public override void Dispose()
    {
        base.Dispose();
        _folder.Dispose();
        GC.SuppressFinalize(this);
    }

    internal IAdSystem Create(IAdNetwork? network = null, bool isConfigWanted = true)
    {
        var common = new AdCommonSettings
        {
            InternetReachabilityCallback = () => IsOnline ? Reachability.LocalNetwork : Reachability.None,
            LogFormatCallback = (type, format, arguments) => QN.Utils.Logger.Log.TraceFormat(LogTag.Common, type, format, arguments),
        };
        IAdSystem ads = AdSystemFactory.Create(common, new AdSystemSettings
        {
            IsPlayerPayerCallback = () => MoneySpent > 0,
            TotalMoneySpentCallback = () => MoneySpent,
            AmplitudeLogEventCallback = (name, properties) => Events.Add((name, properties)),
            SendInternalAdWatchEvents = true,
            SendThirdPartyAdWatchEvents = true,
            SaveCallback = json => Saved = json,
            IsAdNetworkEnabledCallback = () => network != null,
            IsRemoteAssetDownloadEnabled = true,
            DownloadRemoteConfigImmediately = isConfigWanted,
            RemoteUrlCallback = () => ServerFolder,
        }, Windows, network);
        ads.OnInterstitialAdClosedEvent += () => Heard.Add("closed");
        ads.OnRewardedVideoClosedEvent += isEarned => Heard.Add(isEarned ? "gift" : "nothing");
        return ads;
    }

    /// <summary>Comes with the game.</summary>
    /// <param name="picture">The postcard's file.</param>
    protected static void Embed(string config, string picture = "card")
    {
        var sprite = new MemoryStream();
        new Sprite(new Texture(1, 1) { Name = "page" }, new Rect(0, 0, 1, 1)) { Size = Vector2.One, Area = new Rect(0, 0, 1, 1), Pivot = default }
            .Write(new BinaryWriter(sprite));
        Assets.Close();
        string folder = Directory.CreateDirectory(Path.Combine(AppPaths.Data, "content")).FullName;
        BundleFile.Write(Path.Combine(folder, "resources.bundle"), "resources", [],
        [
            (AssetKind.Text, "AdSystem/adconfig", Encoding.UTF8.GetBytes(config)),
            (AssetKind.Texture, "page", PackedPixels.Pack(1, 1, [new byte[4]])),
            (AssetKind.Sprite, "AdSystem/" + picture, sprite.ToArray()),
            (AssetKind.Record, "AdSystem/hen", "<VideoClip play='hen' length='9'/>"u8.ToArray()),
            (AssetKind.Record, "AdSystem/cow", "<VideoClip play='cow' length='9'/>"u8.ToArray()),
        ]);
        Assets.Open(folder);
    }

    protected static byte[] Picture(int side = 100)
    {
        byte[] pixels = new byte[side * side * 4];
        Array.Fill(pixels, (byte)200);
        return new Pixels(side, side, pixels).ToPng();
    }

    protected bool ShowFilm(string placement = "Gift") => Ads.TryShowRewardedVideo(placement, true, false, null, null);

    protected bool ShowCard() => Ads.TryShowInterstitial("AfterLevel", true, false, null);

    protected string[] TakeHeard()
    {
        string[] heard = [.. Heard];
        Heard.Clear();
        return heard;
    }
}
