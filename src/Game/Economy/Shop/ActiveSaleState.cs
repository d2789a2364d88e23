/*
 * Holds one running sale with its times, purchase count and reward, and moves them to and from
 * XML. The name comes in through the constructor and is not written by Save, so whoever stores the
 * sale must keep it as the key.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>An offer that runs.</summary>
public sealed class ActiveSaleState(string name) : XmlNodeSerializable<ActiveSaleState>
{
    public string Name { get; } = name;
    public DateTime StartTime { get; set; }
    public DateTime EndTime { get; set; }
    public DateTime LastShown { get; set; }
    public int TimesPurchased { get; set; }

    /// <summary>What it offered when it began: the config may change.</summary>
    public RewardInfo? RewardInfo { get; set; }

    public ActiveSaleState Load(XmlNode node)
    {
        StartTime = node.GetAttrValue("start_time", DateTime.MinValue);
        EndTime = node.GetAttrValue("end_time", DateTime.MinValue);
        LastShown = node.GetAttrValue("last_shown", DateTime.MinValue);
        TimesPurchased = node.GetAttrValue("times_purchased", 0);
        // The reward reads from the sale's own node, so its attribute names must not clash with
        // those above. It is built even when the save holds none.
        RewardInfo = new RewardInfo().Load(node);
        return this;
    }

    public void Save(XmlElement element)
    {
        element.AddAttrValue("start_time", StartTime);
        element.AddAttrValue("end_time", EndTime);
        element.AddAttrValue("last_shown", LastShown);
        element.AddAttrValue("times_purchased", TimesPurchased);
        // A sale without a reward writes nothing for it.
        RewardInfo?.Save(element);
    }
}
