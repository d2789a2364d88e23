namespace QN.Analytics.Custom;

/// <summary>Where our own service is, for whom it counts, and how patient its client is.</summary>
public sealed record CustomAnalyticsSettings
{
    /// <summary>Lives as long as the program. The client and its requests run on it.</summary>
    public required Node Context { get; init; }

    public required string Store { get; init; }

    /// <summary>Without a slash at its end.</summary>
    public required string Endpoint { get; init; }

    public required string AppId { get; init; }
    public required string ApiKey { get; init; }
    public required string AppVersion { get; init; }
    public required Func<bool> IsEnabled { get; init; }
    public required LogFormatCallback LogFormatCallback { get; init; }
    public required LogExceptionCallback LogExceptionCallback { get; init; }

    /// <summary>The other service learns who the player is here.</summary>
    public bool SendCustomUserIdToAmplitude { get; init; }

    /// <summary>Of a service that answers with the caller's address. Empty: the game finds that out by itself.</summary>
    public string IpEchoAddress { get; init; } = "";

    public bool WhiteListAllEvents { get; init; }

    /// <summary>What counts when not all events do, beside how levels begin and end.</summary>
    public IReadOnlySet<string> WhiteListedEvents { get; init => field = CommonWhiteListedEvents.Union(value).ToHashSet(); } = CommonWhiteListedEvents;

    public int MaxBatchSize => 30;
    public int QueueSizeHardLimit => 2000;
    public int HardLimitTrimSize => 50;
    public TimeSpan DefaultFlushInterval => TimeSpan.FromSeconds(30);
    public int ConnectionErrorRetryCount => 10;
    public int ServerErrorRetryCount => 5;
    public int ValidationRetryCount => 2;
    public TimeSpan BaseRetryCommonDelay => TimeSpan.FromSeconds(2);
    public TimeSpan BaseRetryConnectionDelay => TimeSpan.FromSeconds(10);

    public static IReadOnlySet<string> CommonWhiteListedEvents { get; } = new HashSet<string> { "level_start", "level_won", "level_losed", "level_quit" };

    public bool CanSend => SystemInfo.MayReach(Endpoint);
}
