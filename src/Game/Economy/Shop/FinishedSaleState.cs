/*
 * Holds a sale after its end: why it ended, whether it was shown since and how long it may be. As
 * with a running sale, the name is given by the constructor and is not among the saved attributes.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>An offer that is over. The player may see it once more.</summary>
public sealed class FinishedSaleState(string name) : XmlNodeSerializable<FinishedSaleState>
{
    public string Name { get; } = name;
    public DateTime StartTime { get; set; }
    public DateTime EndTime { get; set; }
    public bool Shown { get; set; }

    /// <summary>Until when it may still be shown.</summary>
    public DateTime MaxShowTime { get; set; }

    public SaleFinishReason FinishReason { get; set; }
    public RewardInfo? RewardInfo { get; set; }

    public FinishedSaleState Load(XmlNode node)
    {
        StartTime = node.GetAttrValue("start_time", DateTime.MinValue);
        EndTime = node.GetAttrValue("end_time", DateTime.MinValue);
        Shown = node.GetAttrValue("shown", false);
        MaxShowTime = node.GetAttrValue("max_show_time", DateTime.MinValue);
        // The reason is saved as a number, so renumbering the enum would change the meaning of
        // existing saves. The cast does not check the range, and a missing attribute gives 0.
        FinishReason = (SaleFinishReason)node.GetAttrValue("finish_reason", 0);
        RewardInfo = new RewardInfo().Load(node);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("start_time", StartTime);
        element.AddAttrValue("end_time", EndTime);
        element.AddAttrValue("shown", Shown);
        element.AddAttrValue("max_show_time", MaxShowTime);
        element.AddAttrValue("finish_reason", (int)FinishReason);
        // The reward writes into the same element as the sale, so its names must differ from those
        // above.
        RewardInfo?.Save(element);
    }
}
