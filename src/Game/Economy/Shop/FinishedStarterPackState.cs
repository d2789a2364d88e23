/*
 * Holds a starter pack after its end, with the reason, the purchases and the limit for showing it
 * again. All but the shown flag are fixed at creation, though items can still be added to the
 * product list.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>A starter pack that is over. The player may see it once more.</summary>
public sealed class FinishedStarterPackState : XmlNodeSerializable<FinishedStarterPackState>
{
    public string Name { get; init; } = "";
    public List<string> BoughtProductIds { get; init; } = [];
    public DateTime StartTime { get; init; }
    public DateTime FinishTime { get; init; }
    public StarterPackFinishReason FinishReason { get; init; }
    public bool ShownAfterFinish { get; set; }
    public DateTime MaxShowAfterFinishTime { get; init; }

    /// <summary>
    /// Returns a new object and leaves the called instance untouched, so the result must be used. A
    /// missing reason is parsed from the name of Unknown.
    /// </summary>
    public FinishedStarterPackState Load(XmlNode node) => new()
    {
        Name = node.GetAttrValue("name", ""),
        BoughtProductIds = node.LoadNodeList("bought_product_ids", "id"),
        StartTime = node.GetAttrValue("start", DateTime.MinValue),
        FinishTime = node.GetAttrValue("finish", DateTime.MinValue),
        FinishReason = BaseEnumFactory<StarterPackFinishReason>.Parse(node.GetAttrValue("finish_reason", nameof(StarterPackFinishReason.Unknown))),
        ShownAfterFinish = node.GetAttrValue("shown", false),
        MaxShowAfterFinishTime = node.GetAttrValue("max_show_time", DateTime.MinValue),
    };

    public void Save(XmlElement element)
    {
        element.AddAttrValue("name", Name);
        element.SaveNodeList("bought_product_ids", "id", BoughtProductIds);
        element.AddAttrValue("start", StartTime);
        element.AddAttrValue("finish", FinishTime);
        // The reason is saved as text, unlike the number used for finished sales. The text must
        // stay readable for the Parse call in Load, or existing saves lose their reason.
        element.AddAttrValue("finish_reason", FinishReason.ConvertToString());
        element.AddAttrValue("shown", ShownAfterFinish);
        element.AddAttrValue("max_show_time", MaxShowAfterFinishTime);
    }
}
