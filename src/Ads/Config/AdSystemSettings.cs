namespace Quarnel.AdSystem.Init;

/// <summary>What the ad system asks the game, and what it tells it. Whatever is left out has a sound answer.</summary>
public sealed record AdSystemSettings
{
    public Action<string, IReadOnlyDictionary<string, object?>>? AppsFlyerLogEventCallback { get; init; }

    /// <summary>Whether the player has ever paid.</summary>
    public Func<bool>? IsPlayerPayerCallback { get; init; }

    public Func<float>? TotalMoneySpentCallback { get; init; }
    public Action<string, IReadOnlyDictionary<string, object?>>? AmplitudeLogEventCallback { get; init; }
    public Action<string, string>? SetUserPropertyCallback { get; init; }

    /// <summary>Analytics hear of the ads that the system shows.</summary>
    public bool SendInternalAdWatchEvents { get; init; }

    /// <summary>Analytics hear of the ads that others show.</summary>
    public bool SendThirdPartyAdWatchEvents { get; init; }

    public bool IsRemoteAssetDownloadEnabled { get; init; }

    /// <summary>The config is asked for as soon as the system begins. Otherwise not before the network was away and is back.</summary>
    public bool DownloadRemoteConfigImmediately { get; init; } = true;

    public TimeSpan RemoteConfigFailRetryInterval { get; init; } = TimeSpan.FromMinutes(15);
    public TimeSpan RemoteConfigSuccessRetryInterval { get; init; } = TimeSpan.FromHours(1);
    public TimeSpan RemoteResourceFailRetryInterval { get; init; } = TimeSpan.FromMinutes(3);

    /// <summary>How long downloads wait when the network is back.</summary>
    public TimeSpan ConnectionRetryInterval { get; init; } = TimeSpan.FromSeconds(3);

    public bool UseETagCaching { get; init; } = true;

    /// <summary>The address of the folder with the config and its files, without a slash at its end. Empty when there is none.</summary>
    public Func<string>? RemoteUrlCallback { get; init; }

    /// <summary>Its date is the day that limits count for.</summary>
    public Func<DateTime> GameTimeCallback { get; init; } = static () => Time.Calendar.GetUtcNow().UtcDateTime;

    public Func<bool> IsFeatureEnabledCallback { get; init; } = static () => true;

    /// <summary>Takes the history for the saved game. Without it the history stays on this device.</summary>
    public Action<string>? SaveCallback { get; init; }

    /// <summary>Whether the player has the app of this id already.</summary>
    public Func<string, bool> IsAppInstalledCallback { get; init; } = static _ => false;

    public Func<bool> IsAdNetworkEnabledCallback { get; init; } = static () => false;
}
