/*
 * Keeps a finished starter pack in the save; its properties are init-only except ShownAfterFinish,
 * which can be set later.
 */
namespace Tillory.Core.Controller.State;

/// <summary>A starter pack that is over. The player may see it once more.</summary>
public sealed class FinishedStarterPackState : XmlNodeSerializable<FinishedStarterPackState>
{
    [Saved("name")] public string Name { get; init; } = "";
    /// <summary>
    /// Init fixes the list itself, not its contents: ids can still be added.
    /// </summary>
    [Saved("bought_product_ids", Item = "id")] public List<string> BoughtProductIds { get; init; } = [];
    [Saved("start")] public DateTime StartTime { get; init; }
    [Saved("finish")] public DateTime FinishTime { get; init; }
    [Saved("finish_reason")] public StarterPackFinishReason FinishReason { get; init; }
    [Saved("shown")] public bool ShownAfterFinish { get; set; }
    [Saved("max_show_time")] public DateTime MaxShowAfterFinishTime { get; init; }
}
