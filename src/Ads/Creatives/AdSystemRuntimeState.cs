namespace Quarnel.AdSystem;

/// <summary>What the ad system knows only while it runs.</summary>
internal sealed class AdSystemRuntimeState
{
    /// <summary>Whether the ad could be shown when it was last tried. One that came with the game may share its id with one from a server.</summary>
    public Dictionary<AdCommonConfig, bool> InterstitialState { get; } = [];

    /// <inheritdoc cref="InterstitialState"/>
    public Dictionary<AdCommonConfig, bool> RewardedState { get; } = [];

    /// <summary>The files of the current config, in the order in which they are wanted.</summary>
    public OrderedDictionary<string, RemoteResourceState> RemoteResourceState { get; } = [];

    /// <summary>Downloads are waiting for the network.</summary>
    public bool WaitInternetBecameReachable { get; set; }

    /// <summary>Seconds.</summary>
    public float DownloadRemoteConfigTimer { get; set; }

    public bool ShouldLoadRemoteConfig { get; set; }

    /// <summary>The config in use came from a server. That stays so when the next one fails to come.</summary>
    public bool IsRemoteConfigLoaded { get; set; }

    public HttpExchange? RemoteConfigRequest { get; set; }

    /// <summary>Something has changed: an ad that could not be shown may be worth another try.</summary>
    public void ForgetValidity()
    {
        InterstitialState.Clear();
        RewardedState.Clear();
    }
}

/// <summary>One file of the config on its way to this device.</summary>
internal sealed class RemoteResourceState(string fileName, FileKind fileKind)
{
    public string FileName => fileName;
    public FileKind FileKind => fileKind;

    /// <summary>It is there and can be shown.</summary>
    public bool Ready { get; set; }

    /// <summary>Somebody is looking at the file or downloading it.</summary>
    public bool IsBusy { get; set; }

    /// <summary>Seconds until the next attempt.</summary>
    public float DownloadTimer { get; set; }

    public HttpExchange? Request { get; set; }

    /// <summary>For makers.</summary>
    public string LatestError { get; set; } = "";
}

internal enum FileKind
{
    Image = 0,
    Video = 1,
}
