namespace Tillory.Core.Controller.State;

/// <summary>An offer that runs.</summary>
public sealed class ActiveSaleState : XmlNodeSerializable<ActiveSaleState>
{
    [Loaded("name")] public string Name { get; init; } = "";
    [Saved("start_time")] public DateTime StartTime { get; set; }
    [Saved("end_time")] public DateTime EndTime { get; set; }
    [Saved("last_shown")] public DateTime LastShown { get; set; }
    [Saved("times_purchased")] public int TimesPurchased { get; set; }

    /// <summary>What it offered when it began: the config may change.</summary>
    [Saved] public RewardInfo? RewardInfo { get; set; }

    /// <summary>Whoever has set the clock back does not keep the offer for longer.</summary>
    public void StartNoLaterThan(DateTime now)
    {
        if (StartTime <= now) return;
        EndTime -= StartTime - now;
        StartTime = now;
        if (LastShown > now) LastShown = now;
    }
}
