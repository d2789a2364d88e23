namespace Tillory.Core.Controller.State;

/// <summary>An offer that is over. The player may see it once more.</summary>
public sealed class FinishedSaleState : XmlNodeSerializable<FinishedSaleState>
{
    [Loaded("name")] public string Name { get; init; } = "";
    [Saved("start_time")] public DateTime StartTime { get; set; }
    [Saved("end_time")] public DateTime EndTime { get; set; }
    [Saved("shown")] public bool Shown { get; set; }

    /// <summary>Until when it may still be shown.</summary>
    [Saved("max_show_time")] public DateTime MaxShowTime { get; set; }

    [Saved("finish_reason", AsNumber = true)] public SaleFinishReason FinishReason { get; set; }
    [Saved] public RewardInfo? RewardInfo { get; set; }
}
