namespace Quarnel.AdSystem;

/// <summary>The ad system at one moment, for makers.</summary>
public sealed record DebugContainer
{
    public required bool IsFeatureEnabled { get; init; }

    /// <summary>"remote" or "local".</summary>
    public required string ConfigType { get; init; }

    public required string ConfigVersion { get; init; }
    public required string FallbackConfigVersion { get; init; }
    public required IReadOnlyList<AdUnitState> AdUnits { get; init; }
    public required IReadOnlyList<LimitsInfo> Limits { get; init; }
    public required string PlayerPayingType { get; init; }
    public required bool IsPlayerWhale { get; init; }
    public required float? PlayerTotalMoneySpent { get; init; }
}

/// <param name="Type">"interstitial" or "rewarded_video".</param>
/// <param name="IsValid">None while nobody has tried to show it.</param>
public sealed record AdUnitState(string Id, string Type, IReadOnlyList<AdUnitResourceState> Resources, bool? IsValid, bool ShouldBeNext, int WatchCount);

/// <param name="IsDownloaded">None for a file that nobody downloads.</param>
/// <param name="RequestState">Why it is not there yet.</param>
public sealed record AdUnitResourceState(string FileName, bool IsEmbedded, bool? IsDownloaded, string RequestState);

public sealed record LimitsInfo(string Type, int CurrentDayWatched, int CurrentWeekWatched);
