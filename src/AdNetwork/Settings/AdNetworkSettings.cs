namespace Quarnel.VentrixAdNetwork.Init;

/// <summary>What the game tells its ad network. Times are seconds, of which a request takes the whole ones.</summary>
public sealed record AdNetworkSettings
{
    /// <summary>Which app of the embedded config this is. Empty: none, and there are no ads.</summary>
    public required string Platform { get; init; }

    public AdNetworkServers Servers { get; init; } = new();
    public Func<bool> IsTestModeCallback { get; init; } = static () => false;
    public Func<bool> IsDebugModeCallback { get; init; } = static () => false;

    /// <summary>How long an ad between levels must be seen.</summary>
    public float InterstitialCloseButtonShowDelay { get; init; } = 10;

    public IIpResolver? CustomIpResolver { get; init; }
    public IGeoResolver? CustomGeoResolver { get; init; }

    /// <summary>Whether the player lets advertisers know them again. None: not asked yet.</summary>
    public Func<bool?> IsAdvertisingTrackingEnabledCallback { get; init; } = static () => true;

    public float WebRequestTimeOut { get; init; } = 5;

    /// <summary>How long a player waits for an ad, however many requests it still takes.</summary>
    public float LongestWait { get; init; } = 10;

    /// <summary>For what nobody waits for.</summary>
    public float BackgroundWebRequestTimeOut { get; init; } = 30;

    /// <summary>Takes the place of the platform's advertising id.</summary>
    public Func<string>? UserIdCallback { get; init; }

    /// <summary>Takes the place of the store in the embedded config.</summary>
    public string OverrideAppStore { get; init; } = "";

    /// <summary>What a phone knows of its owner. Desktops know nothing.</summary>
    public IAndroidIds? Android { get; init; }

    /// <inheritdoc cref="Android"/>
    public IIosIds? Ios { get; init; }

    public Action<string>? CustomOpenUrlMethod { get; init; }
    public Action<System.Net.IPAddress>? OnIpResolved { get; init; }

    /// <summary>Also for builds without a platform.</summary>
    public bool AlwaysResolveIp { get; init; }

    /// <summary>Testers' builds tell everything anyway.</summary>
    public bool SendAmplitudeEvents { get; init; }

    /// <summary>Ads are fetched before they are wanted.</summary>
    public bool IsPreloadEnabled { get; init; } = true;

    public string AmplitudeApiKeyProd { get; init; } = "";
    public string AmplitudeApiKeyQa { get; init; } = "";

    public bool IsQa => Platform.Contains("QA", StringComparison.Ordinal);

    /// <summary>Where each event is worth its price.</summary>
    public static IReadOnlySet<string> WhitelistedCountriesForAmplitude { get; } = new HashSet<string> { "US", "USA" };

    // A record prints all it holds, and keys belong into no log.
    public override string ToString() => $"AdNetworkSettings of \"{Platform}\"";
}
