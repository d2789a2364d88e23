/*
 * Lets a tester pick a platform, builds an ad network for it and tries its ads with buttons.
 * OnStarted makes the platform buttons from the runtime config; a click on one runs CreateNetwork,
 * which fills _network and swaps the Uninitialized node for the Initialized one. Until then Update
 * returns at once, and the ad and register handlers must not be clicked, since they use _network
 * without a check. The two mode flags are shared: the buttons flip them, the network reads them
 * through callbacks, and Update prints them.
 */
using System.Text.Json;

namespace Tillory.Gallery;

/// <summary>The ad network without the game. It asks for nothing before somebody has chosen which app this is.</summary>
public sealed class AdNetworkExampleSceneHandler : Component, IUpdate
{
    private IAdNetwork? _network;
    private bool _isTestMode = true, _isDebugMode;
    private string _state = "";

    public string InterstitialPlacementName { get; set; } = "test_interstitial_placement";
    public string RewardedPlacementName { get; set; } = "test_rewarded_placement";

    /// <summary>Seen until the network is made, and <see cref="Initialized"/> from then on.</summary>
    public required Node Uninitialized { get; set; }

    public required Node Initialized { get; set; }

    /// <summary>Copied for each platform.</summary>
    public required Template PlatformButton { get; set; }

    public required Button InterstitialButton { get; set; }
    public required Button RewardedButton { get; set; }
    public required Button RegisterIapButton { get; set; }
    public required Button RegisterDlcButton { get; set; }
    public required Button TestModeButton { get; set; }
    public required Button DebugModeButton { get; set; }
    public required Label StateText { get; set; }

    /// <summary>How the last ad ended.</summary>
    public required Label AnswerText { get; set; }

    public void Update()
    {
        if (_network == null) return;
        string state = $"IsReadyToUse = {_network.IsReadyToUse}\nIsServiceAvailable = {_network.IsServiceAvailable(force: false)}\n"
            + $"TestMode = {_isTestMode}\nDebugMode = {_isDebugMode}";
        // The text is built anew on each update, but the label is set only when something in it
        // has changed.
        if (state != _state) StateText.Text = _state = state;
    }

    protected override void OnStarted()
    {
        Initialized.Active = false;
        // A missing config is read as an empty object. Without Apps there is just the button for
        // the empty platform; with apps "a" and "b" there are three, the empty one first.
        string config = Assets.Resource<TextAsset>("VentrixAdNetwork/adNetworkRuntimeConfig")?.Text ?? "{}";
        foreach (string platform in JsonSerializer.Deserialize<RuntimeConfig>(config)!.Apps?.Keys.Prepend("") ?? [""]) AddPlatform(platform);
        // The placement name is read at the click, so a value set after the start still counts.
        InterstitialButton.Clicked += () => _network!.ShowInterstitialAd(InterstitialPlacementName, (reason, _) => AnswerText.Text = $"Ended with {reason}");
        RewardedButton.Clicked += () => _network!.ShowRewardedAd(RewardedPlacementName,
            (reason, _) => AnswerText.Text = $"Ended with {reason}: {(reason == CloseReason.Completed ? "here is your gift" : "no gift")}");
        RegisterIapButton.Clicked += () => _network!.RegisterIAP(0);
        RegisterDlcButton.Clicked += () => _network!.RegisterDLC("test_dlc");
        TestModeButton.Clicked += () => _isTestMode = !_isTestMode;
        DebugModeButton.Clicked += () => _isDebugMode = !_isDebugMode;
    }

    private void AddPlatform(string platform)
    {
        Node button = PlatformButton.Create(Uninitialized);
        // An empty platform is only labelled "None"; CreateNetwork still receives the empty
        // string.
        button.GetBelow<Label>()!.Text = platform.Length == 0 ? "None" : platform;
        button.Get<Button>()!.Clicked += () => CreateNetwork(platform);
    }

    private void CreateNetwork(string platform)
    {
        var common = new AdCommonSettings
        {
            BackgroundMuteCallback = static isMuted => Mixer.SetVolume("MusicVolume", isMuted ? Mixer.Mute : 0),
            LogFormatCallback = static (type, format, arguments) => Log.TraceFormat(LogTag.Common, type, format, arguments),
        };
        // The modes go in as callbacks over the fields, so a later click on a mode button reaches
        // the network the next time it asks, without building it anew.
        _network = AdNetworkFactory.Create(common, new AdNetworkSettings
        {
            Platform = platform,
            Servers = AdSystemInitializer.FindNetworkServers(Configs.Current),
            IsTestModeCallback = () => _isTestMode,
            IsDebugModeCallback = () => _isDebugMode,
            AlwaysResolveIp = true,
            SendAmplitudeEvents = true,
        }, new AdWindowManager(common, new AdWindowSettings()));
        // The nodes are swapped last, so if Create throws, the platform buttons stay on the
        // screen.
        Uninitialized.Active = false;
        Initialized.Active = true;
    }
}
