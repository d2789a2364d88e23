/*
 * Keeps a list of rewards and stores them as "compensation" nodes. Load puts a new list in place,
 * so references to the old one no longer follow the state.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>What we owe the player.</summary>
public sealed class CompensationControllerState : XmlNodeSerializable<CompensationControllerState>
{
    public List<RewardInfo> Compensations { get; private set; } = [];

    public CompensationControllerState Load(XmlNode node)
    {
        Compensations = node.LoadNodeList("compensation", static _ => new RewardInfo());
        return this;
    }

    public void Save(XmlElement element) => element.SaveNodeList("compensation", Compensations);
}
