namespace Quarnel.AdSystem;

/// <summary>The ads of one kind that a player has watched: one by one for this day and week, and in sums for the days before.</summary>
public sealed class AdHistory
{
    /// <summary>Oldest first.</summary>
    public List<DailyHistoryEntry> CurrentDayEntries { get; init; } = [];

    /// <summary>From Monday on, today's too.</summary>
    public List<DailyHistoryEntry> CurrentWeekEntries { get; init; } = [];

    public int TotalInternalCount { get; set; }
    public int TotalInternalOfflineCount { get; set; }
    public int TotalThirdPartyCount { get; set; }

    public int InternalCurrentDayWatchCount => CurrentDayEntries.Count(static entry => !entry.IsThirdParty);
    public int InternalCurrentWeekWatchCount => CurrentWeekEntries.Count(static entry => !entry.IsThirdParty);

    /// <summary>All that were ever watched, without those watched offline.</summary>
    public int InternalWatchCount => TotalInternalCount + CurrentDayEntries.Count(static entry => entry is { IsThirdParty: false, IsOffline: false });

    public int InternalWatchOfflineCount =>
        TotalInternalOfflineCount + CurrentDayEntries.Count(static entry => entry is { IsThirdParty: false, IsOffline: true });

    public int ThirdPartyWatchCount => TotalThirdPartyCount + CurrentDayEntries.Count(static entry => entry.IsThirdParty);

    public void Add(DailyHistoryEntry entry)
    {
        CurrentDayEntries.Add(entry);
        CurrentWeekEntries.Add(entry);
    }

    public void FlushDay()
    {
        (TotalInternalCount, TotalInternalOfflineCount, TotalThirdPartyCount) = (InternalWatchCount, InternalWatchOfflineCount, ThirdPartyWatchCount);
        CurrentDayEntries.Clear();
    }

    public void FlushWeek() => CurrentWeekEntries.Clear();
}

public sealed class DailyHistoryEntry
{
    /// <summary>Empty for ads that are not our own.</summary>
    public string Id { get; init; } = "";

    public bool IsThirdParty { get; init; }
    public bool IsOffline { get; init; }
    public string Placement { get; init; } = "";
}
